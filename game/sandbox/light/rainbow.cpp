/*
 * Shows a rainbow while the last weather it heard of is the right one and it isn't night. News of
 * the weather and of day and night both end in UpdateView, which calls SetVisible when the answer
 * has changed. Movement goes through SetProgress, which sets the material and mirrors the main
 * slot.
 */
#include "game/sandbox/light/rainbow.h"

#include <any>

#include "engine/motion/sequence.h"
#include "game/foundation/notification_center.h"
#include "game/sandbox/light/sun_and_moon.h"

namespace game::Sandbox {

COMPONENT(Rainbow, "Sandbox.Rainbow");

void Rainbow::OnFirstFrame() {
    _sandboxObject = Need<SandboxObject>();
    _meshRenderer = _sandboxObject->mainSlot()->object().NeedBelow<MeshRenderer>(Search::InactiveToo);
    // SunAndMoon stores the new half of the day before it raises onAlternate, so isNight already
    // gives the new answer when UpdateView asks.
    if (SunAndMoon* sun = SunAndMoon::instance()) sun->onAlternate.Add(this, [this] { UpdateView(); });
    Framework::NotificationCenter::AddObserver(NotificationName::OnWeatherChanged, this,
                                               [this](Object*, const std::any& userInfo) {
                                                   _weatherIndex = std::any_cast<int>(userInfo);
                                                   UpdateView();
                                               });
    // The progress is 0 already, so this leaves the scale alone and just sets the material to -1.
    SetProgress(0);
}

void Rainbow::UpdateView() {
    constexpr int rainbowWeather = 4;
    const bool visible = _weatherIndex == rainbowWeather && !SunAndMoon::isNight();
    // Without this, hearing of the same weather again would restart the show.
    if (visible == _visible) return;
    _visible = visible;
    SetVisible(visible);
}

void Rainbow::SetVisible(bool visible) {
    // The running show has to end first, or it would go on beside the new animation.
    _tween2.Kill();
    if (!visible) {
        SetProgressWithAnimation(0, 3);
        return;
    }
    _tween2 = Sequence()
                  .Append(SetProgressWithAnimation(1, 3))
                  .Wait(5)
                  .Append(SetProgressWithAnimation(0, 3))
                  .Wait(5)
                  .Loop(Endless)
                  .Owner(this);
}

Tween Rainbow::SetProgressWithAnimation(float progress, float duration) {
    // Two animations at once would both write the progress, so the earlier one ends here.
    _tween.Kill();
    _tween =
        Animate([this] { return _progress; }, [this](float value) { SetProgress(value); }, progress, duration)
            .Owner(this);
    return _tween;
}

void Rainbow::SetProgress(float progress) {
    SandboxSlot& main = *_sandboxObject->mainSlot();
    const Vec2 scale = main.initialLocalScale();
    // The direction comes from comparing with the old progress, so this must happen before that is
    // overwritten. An equal value keeps the present direction.
    if (progress != _progress) main.localScale({progress > _progress ? scale.x : -scale.x, scale.y});
    _progress = progress;
    // Stretches 0 to 1 into -1 to 1: a progress of 0.25 gives -0.5.
    _meshRenderer->material().Set("_Progress", 2 * progress - 1);
}

}  // namespace game::Sandbox
