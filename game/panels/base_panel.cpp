#include "game/panels/base_panel.h"

#include <string>
#include <utility>

#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/scene/scenes.h"
#include "engine/ui/canvas.h"
#include "engine/ui/ui_rect.h"
#include "game/foundation/event_trigger_listener.h"
#include "game/sound/sound_library.h"

namespace game {

Canvas* BasePanel::AnyCanvas() {
    Canvas* top = nullptr;
    for (Canvas* each : Scenes::FindAll<Canvas>()) {
        const bool isOfPage = each->object().scene() == Scenes::active() && !each->outer();
        // Of the same order, the later one lies above.
        if (isOfPage && each->touchable && (!top || each->order() >= top->order())) top = each;
    }
    return top;
}

void BasePanel::Close(float t, Ref<Curve> curve) { Start(Leave(mOrigin, t, std::move(curve))); }

Routine BasePanel::Begin() {
    if (closeBtn) CloseOnTap("CommonUI_Close", 0.2f, {});
    co_await NextFrame();
}

Routine BasePanel::DoBtnActions() { co_await NextFrame(); }

void BasePanel::CloseOnTap(std::string_view sound, float t, Ref<Curve> curve) {
    auto& tap = PAVEN::MODULE::EventTriggerListener::Get(*closeBtn).OnTarnClick;
    tap.Clear();
    tap.Add(this, [this, sound = std::string(sound), t, curve] {
        PlaySound(sound);
        KillTweens(closeBtn);
        ShakeScale(closeBtn, {1.1f, 1.1f}, 0.3f, 2, 0);
        Close(t, curve);
    });
}

Routine BasePanel::Open(Ref<SceneObject> target, float t, Ref<Curve> curve) {
    constexpr Vec2 middle(0, 20);
    ChangeMask(true, false);
    container->localScale({0, 0});
    if (target) {
        object().worldPosition(Vec2(target->worldPosition()));
        Animate(UiRect::Of(object()), &UiRect::position, &UiRect::position, middle, 0.5f);
    }
    co_await NextFrame();
    OnOpened();
    PlaySound("CommonUI_Popup");
    co_await ScaleTo(container, {1, 1}, t).Ease(Ease::OutBack).Ease(curve);
    co_await DoBtnActions();
    OnOpenReady();
    ChangeMask(false, false);
}

Routine BasePanel::Leave(Ref<SceneObject> target, float t, Ref<Curve> curve) {
    PlaySound("CommonUI_Popup");
    if (t > 0) {
        ChangeMask(true, false);
        if (target) MoveTo(container, Vec2(target->worldPosition()), t, In::World);
        co_await ScaleTo(container, {0, 0}, t).Ease(curve);
    }
    // Another tap may have closed it in the same frame.
    if (std::exchange(isClosed_, true)) co_return;
    OnClosed();
    Destroy(&object());
}

void BasePanel::ChangeMask(bool isOpen, bool isShowLoading) {
    maskLayer->active(isOpen);
    if (maskLoadingLayer) maskLoadingLayer->active(isShowLoading);
}

void BasePanel::PlaySound(std::string_view clipName) {
    PVLibraryTarnSound::SoundManager::ExecuteEvent(clipName);
}

}  // namespace game
