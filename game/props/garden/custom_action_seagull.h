// The garden's seagull lays a ball when she is tapped.
#pragma once

#include <functional>
#include <string>

#include "engine/skeleton/skeleton_player.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

// Her slot "BallsContainer" is hidden. What lies in it comes first.
class CustomActionSeagull final : public Component {
 public:
    Ref<SkeletonPlayer> skeletonAnimation;
    // Where the balls come from, and how far from there they land, from least to most, in thousandths of a
    // unit.
    Ref<SceneObject> ballObjPoint;
    Vec2 RandmX{0, 0}, RandmY{0, 0};
    std::string soundEventName;

    FIELDS(skeletonAnimation, ballObjPoint, RandmX, RandmY, soundEventName)

    void OnClickSeagull();
    void PlayAni(std::function<void()> endCall) const;

    void OnFirstFrame() override;

 private:
    void DropBall();
    SandboxObject* NextBall() const;

    Ref<SandboxSlot> _ballsSlot;
    bool _isPlaying = false;
};

}  // namespace game::Sandbox
