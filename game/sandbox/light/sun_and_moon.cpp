/*
 * Switches between day and night, by a tap or after a set time, and moves the sun or moon across
 * the sky as the view moves. Alternate starts it all: the stars fade, the body sinks, is swapped
 * and rises, and the light intensity runs to its new value. The stored night flag changes at once,
 * while daylight follows gradually. A flag blocks further changes until the animation and a short
 * pause are over.
 */
#include "game/sandbox/light/sun_and_moon.h"

#include <algorithm>

#include <glm/common.hpp>

#include "engine/base/clock.h"
#include "engine/drawing/particle_system.h"
#include "engine/motion/sequence.h"
#include "engine/storage/preferences.h"
#include "game/sandbox/light/global_light.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/touch/sandbox_camera_controller.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(SunAndMoon, "Sandbox.SunAndMoon");

namespace {

constexpr std::string_view nightKey = "SunAndMoon_IsNight";

}  // namespace

bool SunAndMoon::isNight() { return Preferences::Int(nightKey) != 0; }

// Taken from the running animation, so halfway through a change it lies between 0 and 1, while
// isNight already names the half to come.
float SunAndMoon::daylight() { return instance_ ? std::clamp(instance_->_lightIntensity, 0.0f, 1.0f) : 1; }

void SunAndMoon::OnFirstFrame() {
    SandboxSlot& main = *Need<SandboxObject>().mainSlot();
    _mainTrans = main.object();
    _spriteTrans = _mainTrans->NeedPath("Sprite");
    if (SandboxCameraController* controller = SandboxCameraController::instance()) {
        SetPosition(controller->normalizedPosition());
        controller->onNormalizedPositionChanged.Add(this, [this](Vec2 position) { SetPosition(position); });
    }
    main.onClick().Add(this, [this] {
        if (_isPlayingAlternateAnimation) return;
        // The sound is that of the coming half, so it must be chosen before Alternate flips the
        // stored flag.
        SoundManager::PlaySound(isNight() ? "Sky_Day" : "Sky_Night", &Need<SandboxObject>().soundTransform());
        Alternate();
    });

    // Set before the light is registered, so that lightIntensity already fits the stored half of
    // the day.
    _lightIntensity = isNight() ? 0 : 1;
    if (GlobalLight* light = GlobalLight::instance()) light->AddLight(*this);
    SetSunOrMoon(!isNight());
    ShowStars(isNight() ? 1 : 0);
    ResetDayTime();
}

void SunAndMoon::OnFrame() {
    // The time is reset only when the body is up again, so this stays true on many frames during a
    // change. The check in Alternate makes those calls harmless.
    if (_dayLength > 0 && GetDayTime() > _dayLength) Alternate();
}

void SunAndMoon::Alternate() {
    if (_isPlayingAlternateAnimation) return;
    // At rest the intensity is exactly 0 or 1, so anything above 0 means day.
    const bool wasDay = _lightIntensity > 0;
    const float starsBefore = wasDay ? 0 : 1;
    Animate([=] { return starsBefore; }, [this](float alpha) { ShowStars(alpha); }, 1 - starsBefore, 2.5f)
        .Owner(this);
    // The swap runs after 1.5 seconds, when the old body is down, and the day's time starts again
    // after 3, when the new one is up.
    PlayAlternateAnimation(
        3, [=, this] { SetSunOrMoon(!wasDay); }, [this] { ResetDayTime(); });
    Animate(this, &SunAndMoon::_lightIntensity, wasDay ? 0 : 1, 3).OnStep([] {
        if (GlobalLight* light = GlobalLight::instance()) light->UpdateLightIntensity();
    });
    // Stored before the event is raised, because listeners such as Rainbow ask isNight in their
    // callbacks.
    Preferences::Set(nightKey, wasDay ? 1 : 0);
    onAlternate();
}

void SunAndMoon::PlayAlternateAnimation(float duration, std::function<void()> downedCallback,
                                        std::function<void()> uppedCallback) {
    // A quarter of a circle on each side of where they stand.
    constexpr float radius = 5, half = 3.5355339f;
    const Vec2 top(0, 0), left(-radius, -radius), right(radius, -radius);
    // The points halfway along each quarter, on a circle around (0, -5): half is 5 times the sine
    // of 45 degrees, so sinking is about (3.54, -1.46).
    const Vec2 rising(-half, half - radius), sinking(half, half - radius);

    _isPlayingAlternateAnimation = true;
    _spriteTrans->localPosition(top);
    // Down on the right, then a jump to the left while out of sight, then up to the top. The flag
    // falls half a second after the rise, so with a duration of 3 taps count again after 3.5
    // seconds.
    Sequence()
        .Append(MoveAlong(_spriteTrans, {sinking, right}, duration / 2).Ease(Ease::OutSine))
        .Call([=, this] {
            downedCallback();
            _spriteTrans->localPosition(left);
        })
        .Append(MoveAlong(_spriteTrans, {rising, top}, duration / 2).Ease(Ease::OutSine))
        .Call(std::move(uppedCallback))
        .Wait(0.5f)
        .Call([this] { _isPlayingAlternateAnimation = false; })
        .Owner(this);
}

void SunAndMoon::SetPosition(Vec2 normalizedPosition) {
    // Without both ends there is no path, and the object stays where the scene put it.
    if (!startPoint || !endPoint) return;
    // Positions beyond the world stop at the ends. With ends at x -10 and 10, a part of 0.25 gives
    // -5.
    const float part = std::clamp(normalizedPosition.x, 0.0f, 1.0f);
    _mainTrans->worldPosition(
        glm::mix(Vec2(startPoint->worldPosition()), Vec2(endPoint->worldPosition()), part));
}

void SunAndMoon::SetSunOrMoon(bool isDay) {
    _spriteTrans->NeedPath("Sun").active(isDay);
    _spriteTrans->NeedPath("Moon").active(!isDay);
}

float SunAndMoon::GetDayTime() const { return static_cast<float>(Clock::RealNow() - _lastDayTime); }

void SunAndMoon::ResetDayTime() { _lastDayTime = Clock::RealNow(); }

void SunAndMoon::ShowStars(float alpha) {
    if (!nightParticleRoot) return;
    for (ParticleSystem* stars : nightParticleRoot->GetAllBelow<ParticleSystem>(Search::InactiveToo))
        stars->startColor = {1, 1, 1, alpha};
}

}  // namespace game::Sandbox
