#include "game/props/garden/drink_machine.h"

#include <algorithm>
#include <memory>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "game/frame/pages/function.h"
#include "game/props/garden/drink_recipes.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/behaviours/sandbox_behaviour_place.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sound/sound_manager.h"

namespace game::P004 {

using namespace Sandbox;

COMPONENT(CustomActionDrinkMachine, "P004.CustomActionDrinkMachine");

void CustomActionDrinkMachine::OnFirstFrame() {
    _sandboxObject = Need<SandboxObject>();
    _containerSlot = _sandboxObject->FindSlot("Container");
    _sandboxObject->FindSlot("Button")->onClick().Add(this, [this] { ClickButton(); });
    door_ = object().NeedBelow("Door").Need<SwitchActiveChild>();
    door_->onSwitch.Add(this, [this](int) { SwitchDoor(); });
}

// --- What starts it

void CustomActionDrinkMachine::ClickButton() {
    Log("CustomActionDrinkMachine_ClickButton");
    if (!doorIs("Open")) {
        door_->Switch();
        _sandboxObject->Save();
    } else if (_containerSlot->objectCount() > 0) {
        Run(Compound());
    }
}

void CustomActionDrinkMachine::SwitchDoor() {
    const bool isShut = doorIs("Close");
    if (isShut && _containerSlot->objectCount() > 0) {
        // From here on the skeleton shuts its mouth.
        door_->Switch();
        Run(Compound());
    } else if (isShut) {
        // Nothing goes through shut lips.
        _containerSlot->interactiveLockers.insert(this);
    } else {
        _containerSlot->interactiveLockers.erase(this);
    }
}

void CustomActionDrinkMachine::StartCustomActionAfterPlace(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    if (const std::string recipe = Compound(); !recipe.empty()) Run(recipe);
}

bool CustomActionDrinkMachine::doorIs(std::string_view look) const {
    return door_->object().child(door_->currentIndex)->name() == look;
}

std::string CustomActionDrinkMachine::Compound() const {
    const std::vector<SandboxObject*> inside = _containerSlot->objects();
    const auto isThere = [&](const DrinkObjectInfo& part) {
        return std::ranges::find(inside, part.prefabPath, &SandboxObject::path) != inside.end();
    };
    std::string finishedFoodKey;
    for (const auto& [key, recipe] : DrinkMixManager::drinkMixInfoDict()) {
        const auto matchCount = std::ranges::count_if(recipe.parts, isThere);
        Log("MatchCount:{}", matchCount);
        if (matchCount != std::ssize(recipe.parts)) continue;
        finishedFoodKey = key;
        break;
    }
    Log("FinishedFoodKey:{}", finishedFoodKey);
    return finishedFoodKey;
}

// --- What it does

void CustomActionDrinkMachine::Run(const std::string& finishedFoodKey) {
    Restart(run_, MachineRun(finishedFoodKey));
}

Routine CustomActionDrinkMachine::MachineRun(std::string finishedFoodKey) {
    _sandboxObject->interactiveLockers.insert(this);
    co_await PlayAnimation("aniClose");

    SoundManager::PlaySound(runningSoundEventName, soundsTF.get());
    SoundManager::PlaySound(doorOpenDelaySoundEventName, soundsTF.get());
    const RoutineHandle chewing = Start(PlayAnimation("aniStart"));
    Process(finishedFoodKey);
    co_await chewing;

    const bool failed = finishedFoodKey.empty();
    SoundManager::PlaySound(failed ? failSoundEventName : successSoundEventName, soundsTF.get());
    const RoutineHandle opening = Start(PlayAnimation(failed ? "aniFailOpen" : "aniSuccessOpen"));
    co_await Seconds(0.4);
    constexpr int beforeAllElse = 10000;
    Function::PlayParticleOnSandObject(failed ? "Particles/Prefabs/P004Garden/P004_DrinkMachineB.prefab"
                                              : "Particles/Prefabs/P004Garden/P004_DrinkMachineG.prefab",
                                       object().NeedBelow("ParticlePoint"), beforeAllElse);
    co_await opening;
    _sandboxObject->interactiveLockers.erase(this);
}

Routine CustomActionDrinkMachine::PlayAnimation(std::string name) {
    const auto isOver = std::make_shared<bool>(false);
    animation->Play(name).onEnd.Add(this, [isOver] { *isOver = true; });
    co_await Until([isOver] { return *isOver; });
}

void CustomActionDrinkMachine::Process(const std::string& finishedFoodKey) {
    for (SandboxObject* each : _containerSlot->objects()) {
        _containerSlot->RemoveObject(*each, nullptr);
        SandboxObjectManager::ResetObjectData(*each, true, true);
        Destroy(&each->object());
    }

    const std::string drink =
        finishedFoodKey.empty()
            ? fmt::format("Contents/P004Garden/Prefabs/DrinkFinal/Food_P004_DarkFood00{}.prefab",
                          Random::Int(1, 4))
            : DrinkMixManager::drinkMixInfoDict()[finishedFoodKey].product.prefabPath;
    SandboxObject* product = SandboxObjectManager::CreateObject(drink, &SandboxWorld::instance()->object());
    if (!product) return;
    SandboxObjectManager::MarkObjectCreatedType(*product, CreatedType::New);
    product->objectSerializeInfo().LocalPosition = Vec2(0, 0);
    auto* lying = SandboxBehaviourManager::GetBehaviour<SandboxBehaviourPlace>(*_containerSlot, *product);
    if (!lying) return;
    lying->DeserializeStart();
    SandboxObjectManager::SerializeObjectAndBehaviour(*product, true, false);
}

}  // namespace game::P004
