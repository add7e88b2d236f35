// Lets a skeleton rest while nobody can see it. Stands beside its Engine.SkeletonBody.
#pragma once

#include <vector>

#include "engine/scene/scene_object.h"
#include "engine/skeleton/skeleton_renderer.h"
#include "game/sandbox/objects/i_renderer_clipper.h"

namespace game::Sandbox {

using namespace engine;

class SkeletonRendererClipper final : public Component, public IRendererClipper {
 public:
    void OnFirstFrame() override;
    void OnDestroy() override;

    Rect GetRendererRect() const override;
    void Cull(const Rect& clipRect, bool valid) override;

 private:
    // All that show it.
    std::vector<Ref<SkeletonRenderer>> renderers_;
};

}  // namespace game::Sandbox
