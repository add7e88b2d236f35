// The eye of a scene: what is drawn, and where a point of the screen lies in the world.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/listed.h"
#include "engine/base/math.h"
#include "engine/drawing/render_texture.h"
#include "engine/scene/component.h"
#include "engine/scene/layers.h"

namespace engine {

class Camera final : public Component {
 public:
    // Half the height of what it sees, in world units. The width follows the screen, or the target.
    float size = 5.4f;
    // The layers that it sees, a bit for each; 0 shows nothing.
    uint32_t layers = ~0u;
    // Those of them on which fingers feel colliders through it.
    uint32_t touchLayers = ~(1u << static_cast<int>(Layer::IgnoreRaycast));
    // A camera with a greater depth draws later, over the others.
    float depth = 0;
    // Painted over the whole view first. A clear one leaves what the cameras before it drew.
    Color background{0, 0, 0, 0};
    // Where it draws instead of on the screen.
    Ref<RenderTexture> target;

    FIELDS(size, layers, touchLayers, depth, background)

    // What lies nearer than this z is behind the camera: it is neither seen nor felt.
    static constexpr float nearest = -150;

    // The part of the world that it sees.
    Rect view() const;
    // Points of the screen, or of the target, in pixels from the bottom left.
    Vec2 ToWorld(Vec2 screen) const;
    Vec2 ToScreen(Vec2 world) const;
    bool Sees(const SceneObject& object) const;
    // Can a finger feel the object's colliders through it?
    bool Touches(const SceneObject& object) const;

    // Draws once, now, even while it is off.
    void Draw();
    // The same into a texture, which is cleared first, and only with those layers. Its own settings stay.
    void DrawInto(RenderTexture& picture, uint32_t only);

    // The one that is on and whose object has the tag "MainCamera"; null when there is none.
    static Camera* Main();
    // Those that are on, in the order in which they draw.
    static std::vector<Camera*> all();
    // Draws what they see, and what lies over them all. Called once a frame.
    static void DrawAll();

 private:
    // Of what it draws into, in pixels.
    Vec2 pictureSize() const;
    void DrawSorted() const;

    Listed<Camera> listed_{this};
};

}  // namespace engine
