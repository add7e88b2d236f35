/*
 * Makes a popup from its template, lets its view grow, and later shrinks it and destroys the
 * popup. prefab decides what may happen: Show goes on only while it is null, Hide only while it is
 * not. The canvas group blocks touches only from the end of the one animation to the start of
 * Hide.
 */
#include "game/frame/views/aotui_popup_base.h"

#include <utility>

#include "engine/base/log.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas_group.h"

namespace game {

void AOTUIPopup::Show(Callback callback) {
    if (prefab) return;
    const auto found = Resources::Load<Template>(GetPrefabPath());
    if (!found) return LogError("There is no popup {}", GetPrefabPath());
    prefab = found->Make(GetParentTransform());
    if (!prefab) return;

    canvasGroup_ = prefab->GetOrAdd<CanvasGroup>();
    OnInit();
    // Must come before the animation, since an override may call back at once and set it to true.
    canvasGroup_->blocksTouches = false;
    PlayShowAnimation([this, callback = std::move(callback)] {
        canvasGroup_->blocksTouches = true;
        if (callback) callback();
    });
}

void AOTUIPopup::Hide(Callback callback) {
    if (!prefab) return;
    OnDeinit();
    canvasGroup_->blocksTouches = false;
    PlayHideAnimation([this, callback = std::move(callback)] {
        // prefab is null before the callback runs, so the callback may call Show again.
        Destroy(std::exchange(prefab, nullptr));
        if (callback) callback();
    });
}

static void ScaleView(const SceneObject& popup, float from, float to, Ease ease,
                      const AOTUIPopup::Callback& callback) {
    constexpr float seconds = 0.3f;
    const Ref<SceneObject> view = popup.NeedPath("View");
    KillTweens(view);
    // Hide during a Show that is still growing therefore starts from 1, not from the scale
    // reached.
    view->localScale(Vec2(from));
    ScaleTo(view, Vec2(to), seconds).Ease(ease).Id(view).OnComplete(callback);
}

// Nothing can be turned back once its scale is 0.
static constexpr float almostNothing = 0.0001f;

void AOTUIPopup::PlayShowAnimation(Callback callback) {
    ScaleView(*prefab, almostNothing, 1, Ease::OutBack, callback);
}

void AOTUIPopup::PlayHideAnimation(Callback callback) {
    ScaleView(*prefab, 1, almostNothing, Ease::InBack, callback);
}

}  // namespace game
