// The eye of a scene: what is drawn, and where a point of the screen lies in the world.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

namespace engine {

class Camera final : public Component {
 public:
    // Half the height of what it sees, in world units. The width follows the screen.
    float size = 5.4f;
    // The layers that it sees, a bit for each; 0 shows nothing.
    uint32_t layers = ~0u;
    // A camera with a greater depth draws later, over the others.
    float depth = 0;
    // Painted over the whole view first. A clear one leaves what the cameras before it drew.
    Color background{0, 0, 0, 0};

    FIELDS(size, layers, depth, background)

    // The part of the world that fills the screen.
    Rect view() const;
    Vec2 ToWorld(Vec2 screen) const;
    Vec2 ToScreen(Vec2 world) const;
    bool Sees(const SceneObject& object) const;

    // Those that are on, in the order in which they draw.
    static std::vector<Camera*> all();
    // Draws what they see. Called once a frame.
    static void DrawAll();
};

}  // namespace engine
