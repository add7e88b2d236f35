#include "game/sandbox/objects/sprite_renderer_clipper.h"

#include "engine/drawing/sprite_renderer.h"
#include "game/frame/helpers/utilities.h"
#include "game/sandbox/objects/renderer_clipper_manager.h"

namespace game::Sandbox {

COMPONENT(SpriteRendererClipper, "Sandbox.SpriteRendererClipper");

void SpriteRendererClipper::OnFirstFrame() { RendererClipperManager::AddClipper(*this); }

void SpriteRendererClipper::OnDestroy() { RendererClipperManager::RemoveClipper(*this); }

Rect SpriteRendererClipper::GetRendererRect() const {
    const Vec2 corner = Vec2(object().worldPosition()) + rendererOffset;
    return {corner, corner + rendererRect};
}

void SpriteRendererClipper::Cull(const Rect&, bool valid) {
    Need<SpriteRenderer>().sprite = valid ? Utilities::LoadByRelativePath<Sprite>(spritePath) : Ref<Sprite>();
}

}  // namespace game::Sandbox
