// Gives a character a copy of its material, so that what changes there changes nobody else.
#pragma once

#include "engine/skeleton/skeleton_body.h"

namespace game {

using namespace engine;

class InstantiatePrimaryMaterial final : public Component {
 public:
    Ref<SkeletonBody> skeletonRenderer;

    FIELDS(skeletonRenderer)

    void OnFirstFrame() override;
};

}  // namespace game
