// A part of the dress on the painting page: the cloth, what is painted on it, and the lines over both.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/sprite_renderer.h"
#include "game/painting/texture_painter_manager.h"

namespace game {

// Its object is named as the part is in the tables and the drawings: "skirt".
class PainterCanvas final : public Component {
 public:
    // The layers on which the cloth, the painting and the mark of the game lie: each can be captured alone.
    static constexpr int BoardLayer = 8, TargetLayer = 9, WaterMarkLayer = 10;

    Ref<SpriteRenderer> board, line;
    Ref<TexturePainterManager> painterManager;
    // In Chinese, and in all other languages. There may be none.
    std::vector<Ref<SpriteRenderer>> WaterMark;
    FIELDS(board, line, painterManager, WaterMark)

    // Shows the part of a style, with what was painted on it before and lies in that folder. A style that
    // lacks the part hides it, and the answer is no.
    bool Init(const std::string& style, const std::string& folder);

    // Where the part lies on the whole drawing, and how large that is, in pixels. Who wears it needs them.
    Vec2 averageOffset{0, 0}, averageOriginSize{0, 0};

    // A picture of the part as the main camera shows it, of that many pixels of the canvas, or all; with the
    // layers of a mask, or with all three. Null when there is none.
    Ref<Texture> Capture(Vec2 size, int layer, bool addWaterMark, bool isTransparent);
    // Shows or hides the mark of the game in the lower right corner.
    void SetWaterMark(bool show) const;

    // Where the drawings lie: "Contents/linePic/skirt/002_skirt.dyn".
    static std::string GetBoardPath(const std::string& style, const std::string& part);
    static std::string GetTxPath(const std::string& style, const std::string& part);
    static std::string GetMaskPath(const std::string& style, const std::string& part);
};

}  // namespace game
