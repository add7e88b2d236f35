// Lets go of a large picture while nobody can see it. Stands beside its Engine.SpriteRenderer.
#pragma once

#include <string>

#include "engine/scene/scene_object.h"
#include "game/sandbox/objects/i_renderer_clipper.h"

namespace game::Sandbox {

using namespace engine;

class SpriteRendererClipper final : public Component, public IRendererClipper {
 public:
    std::string spritePath;
    // How large the picture is, and where its bottom left corner lies, seen from the object.
    Vec2 rendererRect{0, 0}, rendererOffset{0, 0};

    FIELDS(spritePath, rendererRect, rendererOffset)

    void OnFirstFrame() override;
    void OnDestroy() override;

    Rect GetRendererRect() const override;
    void Cull(const Rect& clipRect, bool valid) override;
};

}  // namespace game::Sandbox
