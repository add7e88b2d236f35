// What the child paints with: a pen of the table, with its pictures.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/drawing/texture.h"
#include "game/data/table_rows.h"

namespace game {

using namespace engine;

// Which painter a pen has.
enum class PaintTypes {
    None,
    Line,
    GlitterLine,
    Scribble,
    SequenceImage,
    Bucket,
    Spray,
    GlowLine,
    Eraser,
    MoreLine,
    SCLine,
    SCSpray,
    SCGlowLine,
    ImageLine,
    RelatedImageLine,
    URImageLine,
    DLImageLine,
    DottedImageLine,
    StickerPainter
};

struct Pen {
    PaintTypes type = PaintTypes::Line;
    // It drifts from one to the next, or takes another with each tap. Without any it is white.
    std::vector<Color> penColors;
    // The brush, or all the pictures that it prints. One that could not be loaded is null.
    std::vector<Ref<Texture>> penTexs;
    // What comes out under some brushes, in place of a colour.
    Ref<Texture> sourceTex;
    // Does what it paints sparkle?
    bool drawParticle = false;
    // Pixels of the canvas for each pixel of the brush, and what they are at both ends of the slider.
    float brushScale = 1, brushMinScale = 1, brushMaxScale = 1;
    // From one print to the next, in parts of the brush's smaller side.
    float drawLerpDamp = 0.02f;
    // Colours a second, or pixels from one picture to the next.
    float changeRate = 1;
    // How far pictures lie beside the line: any distance between the two.
    Vec2 discrete{0, 0};
    // Are pictures a little turned, each in another way?
    bool imgRotate = false;

    // Takes over a row of the table, at the middle of the slider. One without a source leaves the last one.
    void Take(const rows::PenTemplate& row);
    // Takes the size for a place of the slider, from 0 to 1.
    void ScaleBy(float slider);
};

// By what the table of types calls it: "pen_01". None for a name that it does not know.
PaintTypes PaintTypeOf(std::string_view name);

}  // namespace game
