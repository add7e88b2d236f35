// The light that a lamp gives to what lies around it. By night it brings the colours back.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/listed.h"
#include "engine/drawing/corners.h"
#include "engine/drawing/sprite.h"
#include "engine/geometry/collider.h"
#include "engine/scene/component.h"

namespace engine {
class Camera;
}  // namespace engine

namespace game {

using namespace engine;

// What all lamps have in common.
struct Light2DSettings {
    // The shape of lights that have none of their own.
    Ref<Sprite> glow;

    FIELDS(glow)
};

class LightObject final : public Component {
 public:
    // Where it is solid, there is light. It stands and grows with the object.
    Ref<Sprite> sprite;
    // The more solid, the brighter.
    Color color{1, 0.8f, 0.5f, 1};
    // What can be drawn over it, like a curtain: no light comes from behind that.
    std::vector<Ref<Collider>> covers;

    FIELDS(sprite, color, covers)

    static void settings(Light2DSettings settings) { settings_ = std::move(settings); }

    // What it gives now: a part of a texture in a place of the world.
    struct Light {
        Ref<Texture> texture;
        Rect uv;
        Corners corners;
        Color color;

        bool operator==(const Light&) const = default;
    };
    // All light that falls into the view of a camera, on some of the layers that it sees.
    static std::vector<Light> SeenBy(const Camera& camera, uint32_t layers);

 private:
    static inline Light2DSettings settings_;

    bool IsCovered() const;
    const Sprite* shape() const { return sprite ? sprite.get() : settings_.glow.get(); }

    Listed<LightObject> listed_{this};
};

}  // namespace game
