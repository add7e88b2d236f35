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
    // Which of them are round at all: top right, top left, bottom left, bottom right. 0 is a sharp one.
    Vec4 Corners{1, 1, 1, 1};
    // Does the texture keep its shape, and leave the rest of the rectangle free?
    bool keepsShape = false;

    MORE_FIELDS(RawImage, Radius, TriangleNum, Corners, keepsShape)

 protected:
    // How much of its own size it is drawn with, around its pivot.
    virtual Vec2 stretch() const { return {1, 1}; }

 private:
    void Paint(Painter& painter, Color color) final;
    // The part of the rectangle that the texture fills.
    Rect area() const;
};

}  // namespace game
