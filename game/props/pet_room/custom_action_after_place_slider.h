// A slide: who is put on it glides down a curve, and lands below.
#pragma once

#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

// The slot must lie in the same space as this component: no offset, no turn between them.
class CustomActionAfterPlaceSlider final : public Component, public ICustomActionAfterPlace {
 public:
    // Along which of these one can tell how far down somebody begins.
    enum MoveCheckDuration { Horizontal, Vertical };

    MoveCheckDuration curMoveCheckDuration = Vertical;
    // Seconds from the top.
    float totalDuration = 1.5f;
    // The curve.
    Ref<SceneObject> startPoint, controlPoint, controlPoint2, endPoint;
    bool playParticle = true;

    FIELDS(curMoveCheckDuration, totalDuration, startPoint, controlPoint, controlPoint2, endPoint,
           playParticle)

    // Where one is after so much of the way, from 0 to 1.
    Vec2 Bezier3(float t) const;

    void OnFirstFrame() override { InitPoint(); }
    HEARS(StartCustomActionAfterPlace)
    HEARS(EndCustomActionAfterPlace)

 private:
    void InitPoint();
    float ProgressAt(Vec2 worldPosition) const;
    // One only goes down, or to the left.
    void MoveOn(SandboxObject& rider, float progress) const;
    void Land(SandboxObject& rider, SandboxBehaviour& ride) const;
    static std::string TweenId(const SandboxObject& rider);

    Vec2 startPos{0, 0}, controlPos{0, 0}, controlPos2{0, 0}, endPos{0, 0};
};

ENUM_NAMES(CustomActionAfterPlaceSlider::MoveCheckDuration, Horizontal, Vertical)

}  // namespace game::Sandbox
