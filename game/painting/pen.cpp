#include "game/painting/pen.h"

#include <cmath>
#include <map>

#include "engine/base/text_parts.h"
#include "game/data/config_table.h"
#include "game/foundation/extensions.h"
#include "game/frame/helpers/utilities.h"

namespace game {

namespace {

// The parts of "A|B" that are not empty.
std::vector<std::string> PartsOf(std::string_view list) {
    std::vector<std::string> parts = Split(list, "|");
    std::erase(parts, "");
    return parts;
}

// "1.5,2"; those that are left out are 0.
std::vector<float> NumbersOf(std::string_view text, size_t count) {
    std::vector<float> numbers;
    if (!text.empty()) numbers = PAVEN::Extensions::ToFloatArray(text, ',');
    numbers.resize(count);
    return numbers;
}

}  // namespace

void Pen::Take(const rows::PenTemplate& row) {
    // Kinds of this group print pictures that are turned.
    constexpr int turnedGroup = 5;
    const auto kind = PenTypeTemplateByte::Instance()->Tem(row.penTypeId);
    type = kind ? PaintTypeOf(kind->Name) : PaintTypes::None;
    imgRotate = kind && kind->showGroup == turnedGroup;

    penColors.clear();
    for (const std::string& color : PartsOf(row.penColors)) {
        const std::vector<float> rgba = NumbersOf(color, 4);
        penColors.push_back({rgba[0] / 255, rgba[1] / 255, rgba[2] / 255, rgba[3] / 255});
    }
    penTexs.clear();
    for (const std::string& name : PartsOf(row.penTexturesName))
        penTexs.push_back(Utilities::LoadByRelativePath<Texture>(row.penTexturesDic + name));
    if (!row.sourceTexPath.empty()) sourceTex = Utilities::LoadByRelativePath<Texture>(row.sourceTexPath);

    drawParticle = row.drawParticle;
    drawLerpDamp = row.drawLerpDamp;
    changeRate = row.changeRate;
    const std::vector<float> range = NumbersOf(row.discrete, 2);
    discrete = {range[0], range[1]};
    brushMinScale = row.brushMinScale;
    brushMaxScale = row.brushMaxScale;
    ScaleBy(0.5f);
}

void Pen::ScaleBy(float slider) { brushScale = std::lerp(brushMinScale, brushMaxScale, slider); }

PaintTypes PaintTypeOf(std::string_view name) {
    using enum PaintTypes;
    static const std::map<std::string_view, PaintTypes> types{
        {"pen_01", Line},
        {"pen_02", Line},
        {"pen_03", GlitterLine},
        {"pen_04", Spray},
        {"pen_05", SequenceImage},
        {"pen_07", Scribble},
        {"pen_08", GlowLine},
        {"pen_10", SCSpray},
        {"pen_11", SCGlowLine},
        {"pen_12", ImageLine},
        {"pen_13", RelatedImageLine},
        {"pen_14", URImageLine},
        {"pen_15", DLImageLine},
        {"pen_16", DottedImageLine},
        {"pen_19", Bucket},
        {"pen_20", StickerPainter},
        {"eraser", Line},
        {"photo", Line},
    };
    const auto found = types.find(name);
    return found == types.end() ? None : found->second;
}

}  // namespace game
