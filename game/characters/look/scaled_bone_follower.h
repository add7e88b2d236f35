// Keeps its object on a bone of a skeleton that is drawn at another size: a hat, a held cup, a mouth.
#pragma once

#include <string>

#include "engine/base/math.h"
#include "engine/scene/component.h"

namespace engine {
class SkeletonBody;
}

namespace game::Characters {

using namespace engine;

class ScaledBoneFollower final : public Component {
 public:
    // The skeleton, and its bone.
    Ref<SkeletonBody> SkeletonRenderer;
    std::string boneName;

    // How large the skeleton is drawn, and how far the bone is moved before that.
    Vec2 tarnLocalScale{1, 1}, tarnOffset{0, 0};
    bool followBoneRotation = true;
    // Is the object as large as the skeleton, too? It has its own scale otherwise.
    bool scaleWithGOScale = false;

    FIELDS(SkeletonRenderer, boneName, tarnLocalScale, tarnOffset, followBoneRotation, scaleWithGOScale)

    void OnLateFrame() override;

 private:
    // The skeleton in which the bone was looked for in vain.
    uint32_t missedIn_ = 0;
};

}  // namespace game::Characters
