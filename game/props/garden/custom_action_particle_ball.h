// A glass ball that brings its weather into the garden, or takes it away again.
#pragma once

#include <functional>

#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

// The third part of its thing's name tells which weather: Obj_P004_002_WeatherBall. Its slot is "Ball".
class CustomActionParticleBall final : public Component {
 public:
    // For how many seconds it is away.
    float scaleInInterval = 1.5f;

    FIELDS(scaleInInterval)

    void ScaleOut(std::function<void()> callback) const;
    void Interval(std::function<void()> callback);
    void ScaleIn(std::function<void()> callback) const;

    void OnFirstFrame() override;

 private:
    void ChangeWeather();
    int number() const;

    Ref<SandboxSlot> ball_;
};

}  // namespace game::Sandbox
