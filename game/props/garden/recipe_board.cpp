#include "game/props/garden/recipe_board.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/drawing/sprite_renderer.h"
#include "game/frame/helpers/utilities.h"
#include "game/frame/pages/function.h"
#include "game/props/garden/drink_recipes.h"
#include "game/sandbox/objects/sandbox_object_maskable.h"

namespace game::P004 {

using namespace Sandbox;

COMPONENT(CustomActionDrinkLocker, "P004.CustomActionDrinkLocker");

void CustomActionDrinkLocker::OnFirstFrame() {
    _sandboxObject = Need<SandboxObject>();
    const auto onClick = [this](std::string_view slotName, auto action) {
        SandboxSlot& slot = *_sandboxObject->FindSlot(slotName);
        slot.onClick().Add(this, [&slot, action] { action(slot); });
    };
    onClick("LeftBtn", [this](SandboxSlot& slot) { ClickPageButton(slot, &DrinkPageController::LastPage); });
    onClick("RightBtn", [this](SandboxSlot& slot) { ClickPageButton(slot, &DrinkPageController::NextPage); });
    onClick("DrinkScreen", [this](SandboxSlot&) { CheckSwitchScreen(true); });
    for (const bool isDown : {false, true})
        onClick(isDown ? "ScreenRightBtn" : "ScreenLeftBtn", [this, isDown](SandboxSlot& slot) {
            Function::PlayQAction(slot.object(), {.callback = [this, isDown] { CheckSwitchScreen(isDown); }});
        });

    std::vector<std::string> keys;
    for (const auto& [key, recipe] : DrinkMixManager::drinkMixInfoDict())
        // For a single part there is no equation.
        if (recipe.parts.size() > 1) keys.push_back(key);
    _randomDrinkMixKeyList = Utilities::GetRandomListFromList(keys, static_cast<int>(keys.size()));
    CheckSwitchScreen(true);
}

void CustomActionDrinkLocker::OnFrame() {
    _time += static_cast<float>(Clock::Delta());
    if (_time > screenScrollInterval) CheckSwitchScreen(true);
}

void CustomActionDrinkLocker::ClickPageButton(SandboxSlot& button, void (DrinkPageController::*turn)()) {
    if (!_canClick || pageController->pageLock()) return;
    _canClick = false;
    Function::PlayQAction(button.object(), {.callback = [this, turn] {
                              _canClick = true;
                              (*pageController.*turn)();
                          }});
}

// --- The screen

void CustomActionDrinkLocker::CheckSwitchScreen(bool isDown) {
    if (_randomDrinkMixKeyList.empty() || sliding_.running()) return;
    sliding_ = Start(SwitchScreen(_randomDrinkMixKeyList[_randomIndex], isDown));
}

Routine CustomActionDrinkLocker::SwitchScreen(std::string drinkMixKey, bool isDown) {
    const Ref<SceneObject> equation = MakeEquation(drinkMixKey);
    const Ref<SceneObject> last = std::exchange(_lastDrinkMixGo, equation);
    const Vec2 way{0, isDown ? -1 : 1};
    constexpr float seconds = 2;
    equation->localPosition(Vec2(equation->localPosition()) - way);
    if (last) MoveBy(last, way, seconds);
    co_await MoveBy(equation, way, seconds);
    if (last) Destroy(last.get());

    _time = 0;
    const int count = static_cast<int>(_randomDrinkMixKeyList.size());
    _randomIndex = (_randomIndex + (isDown ? 1 : count - 1)) % count;
    Log("CustomActionDrinkLocker_RandomIndex:{}", _randomIndex);
}

SceneObject& CustomActionDrinkLocker::MakeEquation(const std::string& drinkMixKey) const {
    const DrinkMixInfo& recipe = DrinkMixManager::drinkMixInfoDict()[drinkMixKey];
    const auto equation = Utilities::LoadByRelativePath<Template>(
        recipe.parts.size() == 3 ? "Contents/P004Garden/Prefabs/DrinkMix_1+1+1.prefab"
                                 : "Contents/P004Garden/Prefabs/DrinkMix_1+1.prefab");
    SceneObject& made =
        *equation->Make(&_sandboxObject->FindSlot("DrinkScreen")->object().NeedPath("Screen"));
    made.GetOrAdd<SandboxObjectMaskable>()->SetMask(MaskMode::Inside, false, true);

    const auto show = [&](const SceneObject& place, const DrinkObjectInfo& thing) {
        const std::string path = thing.texturePath + ".dyn";
        Log("CustomActionDrinkLocker_DynamicTexturePath:{}", path);
        place.Need<SpriteRenderer>().sprite = Utilities::LoadByRelativePath<Sprite>(path);
        if (!place.Need<SpriteRenderer>().sprite)
            LogError("{} of recipe {} has no picture", path, drinkMixKey);
    };
    auto part = recipe.parts.begin();
    for (int i = 0; i < made.childCount(); i++)
        if (made.child(i)->name() == "Part" && part != recipe.parts.end()) show(*made.child(i), *part++);
    show(made.NeedBelow("Product"), recipe.product);
    return made;
}

}  // namespace game::P004
