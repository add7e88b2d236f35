// Shapes a thing after its picture, so that nobody has to measure: it stands on the picture's lower edge,
// fingers feel all of it, and they and hands hold it by its middle.
#pragma once

#include <optional>

#include "engine/drawing/sprite_renderer.h"
#include "engine/scene/component.h"

namespace game::Sandbox {

using namespace engine;

class SandboxSlot;

// Stands on the thing's root, beside its SandboxObject. All that is drawn lies below "Main".
class BodyShape final : public Component {
 public:
    // What it looks like; who changes it calls Fit. Without it, the pictures that are below "Main" already.
    Ref<Sprite> picture;
    // How large it is drawn.
    float size = 1;
    // How much of its height is left where it lies: clothes fold themselves.
    float lying = 1;
    // How much smaller all of it is there. Whoever shows it so sets it.
    float lyingScale = 1;
    // Does it stand on its place? What pets wear hangs there by its middle, and its pictures stay where they
    // are.
    bool stands = true;
    // The one of its pictures by which fingers take it; curlers that are worn show on somebody's head.
    // Without it, any of them.
    Ref<SpriteRenderer> felt;

    FIELDS(picture, size, lying, stands, felt)

    void OnCreate() override {
        Fit();
        if (felt) FeelOnly(*felt);
    }

    // Shows the picture and measures again, when the thing has got another, or others below "Main".
    void Fit();
    // Does it lie there, folded and smaller? Then fingers feel only what is left of it.
    void Fold(bool folded);
    bool isFolded() const { return isFolded_; }
    // Its foot is drawn there, seen from "Main", and fingers feel it there: who wears it shows it elsewhere.
    void FeelAt(Vec2 foot);
    // Where it is drawn in the world. Nothing for what only a skeleton draws, which has a shape of its own.
    std::optional<Rect> bounds() const;
    // On a rail, clothes hang flat: how much lower than they would stand there. Nothing in any other slot.
    std::optional<float> HangsLower(const SandboxSlot& slot) const;
    // How far its pictures were moved for it, seen from "Main".
    Vec2 shift() const { return shift_; }

 private:
    void FeelOnly(const SpriteRenderer& shown);
    Vec2 shownSize() const;

    Vec2 shift_{0, 0}, extent_{0, 0}, foot_{0, 0};
    bool isFolded_ = false;
};

}  // namespace game::Sandbox
