// Puts its object on a bone, each frame: a hat, a flag, something that is held. Its scale stays its own.
#pragma once

#include <string>

#include "engine/scene/component.h"

namespace engine {

class SkeletonBody;

class BoneFollower final : public Component {
 public:
    // The one whose bone it is; the nearest above when that is empty.
    Ref<SkeletonBody> body;
    std::string bone;

    MORE_FIELDS(Component, body, bone)

    void OnLateFrame() override;

 private:
    // The skeleton in which the bone was looked for in vain.
    uint32_t missedIn_ = 0;
};

}  // namespace engine
