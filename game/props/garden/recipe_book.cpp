#include "game/props/garden/recipe_book.h"

#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "game/sandbox/objects/sandbox_object_maskable.h"

namespace game::P004 {

COMPONENT(DrinkPageItem, "P004.DrinkPageItem");
COMPONENT(DrinkPageController, "P004.DrinkPageController");

namespace {

constexpr Vec2 outOfSight{-1000, 0};

}  // namespace

void DrinkPageItem::InitPage(int pageIndex) {
    _pageIndex = pageIndex;
    text->text = std::to_string(pageIndex);
    text->object().active(false);
}

void DrinkPageController::OnCreate() {
    for (const Ref<Template>& each : drinkPagePrefabs) {
        SceneObject* page = each->Make(&object());
        page->localPosition(_drinkPages.empty() ? Vec2(0, 0) : outOfSight);
        page->GetOrAdd<Sandbox::SandboxObjectMaskable>()->SetMask(MaskMode::Inside, false, true);
        _drinkPages.emplace_back(page->Need<DrinkPageItem>());
        _drinkPages.back()->InitPage(static_cast<int>(_drinkPages.size()));
    }
}

void DrinkPageController::Turn(int step) {
    if (pageLock() || pageCount() < 2) return;
    const Ref<SceneObject> oldPage = GetDrinkPage()->object();
    _curPageIndex = (_curPageIndex - 1 + step + pageCount()) % pageCount() + 1;
    turning_ = Start(Slide(oldPage, GetDrinkPage()->object(), pageWidth * static_cast<float>(-step)));
}

Routine DrinkPageController::Slide(Ref<SceneObject> oldPage, Ref<SceneObject> newPage, float way) {
    constexpr float seconds = 0.25f;
    newPage->localPosition({-way, 0});
    MoveXTo(oldPage, way, seconds).Ease(Ease::Linear);
    co_await MoveXTo(newPage, 0, seconds).Ease(Ease::Linear);
    oldPage->localPosition(outOfSight);
}

}  // namespace game::P004
