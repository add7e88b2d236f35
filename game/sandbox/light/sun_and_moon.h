// Lets day and night come by turns: every minute, or when the child taps the sun or the moon.
#pragma once

#include <functional>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "game/sandbox/light/i_global_light_part.h"

namespace game::Sandbox {

using namespace engine;

class SunAndMoon final : public Component, public IGlobalLightPart {
 public:
    // That of the current scene; null when it has none.
    static SunAndMoon* instance() { return instance_.get(); }
    // What it will be when the change under way is over. Holds on all pages, and tomorrow.
    static bool isNight();
    // How much of the day there is right now: 1 at noon, 0 at night. Without a sun it is always day.
    static float daylight();

    // Between them they cross the sky while the view moves over the world.
    Ref<SceneObject> startPoint, endPoint;
    // The stars lie below it.
    Ref<SceneObject> nightParticleRoot;
    // Seconds from one change to the next; 0 leaves it to the child.
    float _dayLength = 60;

    FIELDS(startPoint, endPoint, nightParticleRoot, _dayLength)

    float dayLength() const { return _dayLength; }
    float lightIntensity() const override { return _lightIntensity; }
    bool isSunAndMoon() const override { return true; }
    bool isPlayingAlternateAnimation() const { return _isPlayingAlternateAnimation; }
    // It begins to become day or night.
    Event<> onAlternate;

    // Begins the other half of the day, unless a change is under way.
    void Alternate();
    // Lets what stands in the sky go down, and come up again.
    void PlayAlternateAnimation(float duration, std::function<void()> downedCallback,
                                std::function<void()> uppedCallback);
    // From 0 at the left end of the world to 1 at the right one.
    void SetPosition(Vec2 normalizedPosition);
    void SetSunOrMoon(bool isDay);
    // Seconds since the last change.
    float GetDayTime() const;
    void ResetDayTime();

    void OnCreate() override { instance_ = this; }
    void OnFirstFrame() override;
    void OnFrame() override;

 private:
    void ShowStars(float alpha);

    static inline Ref<SunAndMoon> instance_;

    // Where both stand, and what goes down.
    Ref<SceneObject> _mainTrans, _spriteTrans;
    float _lightIntensity = 1;
    bool _isPlayingAlternateAnimation = false;
    double _lastDayTime = 0;
};

}  // namespace game::Sandbox
