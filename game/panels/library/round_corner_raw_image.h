// A whole texture with round corners.
#pragma once

#include "engine/ui/raw_image.h"

namespace game {

using namespace engine;

class RoundCornerRawImage : public RawImage {
 public:
    static constexpr int MinTriangleNum = 1, MaxTriangleNum = 20;

    // How round the corners are, and how many triangles make one of them smooth.
    float Radius = 10;
    int TriangleNum = 10;

    MORE_FIELDS(RawImage, Radius, TriangleNum)

 protected:
    // How much of its own size it is drawn with, around its pivot.
    virtual Vec2 stretch() const { return {1, 1}; }

 private:
    void Paint(Painter& painter, Color color) final;
};

}  // namespace game
