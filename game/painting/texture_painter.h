// Turns the way of a finger into prints of a brush or of pictures. It draws nothing itself, and knows no more
// of the canvas than its size. All places are in its pixels, from the bottom left.
#pragma once

#include <algorithm>
#include <memory>
#include <optional>
#include <vector>

#include <glm/geometric.hpp>

#include "engine/drawing/corners.h"
#include "game/painting/pen.h"

namespace game {

struct Print {
    Ref<Texture> picture;
    Corners place;
    Color color;
    // Does it stay within the region that was touched?
    bool inRegion = true;
    // Does it also tell where the canvas sparkles, and where no more?
    bool marksSparkles = true;
};

class TexturePainter {
 public:
    // Null for none. With magic, a hidden picture comes out whole, also when it is larger than the canvas.
    static std::unique_ptr<TexturePainter> Create(PaintTypes type, bool magic = false);
    virtual ~TexturePainter() = default;

    // What it paints with from now on. With other colours, it begins with the first of them.
    void Take(const Pen& pen);

    Vec2 canvasSize{0, 0};
    // How long the current frame takes. A colour drifts on by that with each print.
    float frameTime = 1 / 60.0f;

    // The finger comes down.
    std::vector<Print> ClickDraw(Vec2 point);
    // It moves or rests; the first time, the stroke only begins. Prints that nobody would see are left out,
    // unless they are asked for.
    std::vector<Print> Drawing(Vec2 point, bool drawOutside = false);
    // It is lifted.
    void EndDraw() { previous_.reset(); }

    // What comes out under the brush, and how much of it the canvas shows: 1 is all, 2 twice that.
    struct Source {
        Ref<Texture> texture;
        Vec2 part{1, 1};
    };
    virtual Source source() const { return {}; }

 protected:
    // --- What the kinds differ in

    virtual void Tap(Vec2 point) { Stamp(point); }
    // From where the finger was to where it is.
    virtual void Segment(Vec2 from, Vec2 to);
    // The next print's.
    virtual Color NextColor() { return color_; }
    virtual void OnNewColors() {}

    // --- What they are made of

    // Null when the pen has no picture of that number.
    Texture* texture(size_t index) const;
    // As large as the pen prints it.
    Vec2 SizeOf(const Texture& texture) const { return texture.size() * pen_.brushScale; }
    // From one print of a brush to the next.
    float StepOf(const Texture& brush) const {
        return pen_.drawLerpDamp * std::min(SizeOf(brush).x, SizeOf(brush).y);
    }
    // Calls back for each print of a brush on the way, but for the one at its end.
    template <class Visit>
    void EachStep(const Texture& brush, Vec2 from, Vec2 to, Visit visit) const;

    // Prints the brush.
    void Stamp(Vec2 point);
    bool IsSeen(Vec2 middle, Vec2 size) const;
    // The angle is in degrees.
    Print& Put(Texture& picture, Vec2 middle, Vec2 size, Color color, float angle = 0);

    Pen pen_;
    Color color_;
    // Does what it prints stay within the region that was touched?
    bool staysInRegion_ = true;

 private:
    std::optional<Vec2> previous_;
    std::vector<Print> prints_;
    bool drawOutside_ = false;
};

template <class Visit>
void TexturePainter::EachStep(const Texture& brush, Vec2 from, Vec2 to, Visit visit) const {
    const float length = glm::distance(from, to);
    for (float at = 0; at < length; at += StepOf(brush)) visit(from + (to - from) * (at / length));
}

}  // namespace game
