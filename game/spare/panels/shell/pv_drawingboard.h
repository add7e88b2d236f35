// A board of any shape on which a finger draws.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/drawing/material.h"
#include "engine/drawing/render_texture.h"
#include "engine/scene/component.h"

namespace game::Shell {

using namespace engine;

// Sits beside a MeshRenderer, whose mesh tells where each point of the drawing lies.
class PVDrawingboard final : public Component {
 public:
    // Of the drawing, in pixels.
    int TextureWith = 256, TextureHeigth = 256;
    // "Textures/none_texture" of the package, if nothing else is said.
    Ref<Texture> PaintBrush;
    std::string PaintShader = "PVShader/Draw Texture";
    Color ClearColor{1, 1, 1, 0};
    // From one print to the next, in pixels; and how many steps a line over the screen has.
    int Linegap = 8;
    // Strokes stay inside this circle around the middle, or else inside that part of the drawing.
    bool IsCircleLimit = false;
    float CircleLimitRadius = 1;
    Vec2 LimitRange{0.9f, 0.9f};
    // Does a print that hangs over an edge come in again at the opposite one?
    bool IsSeamless = false;
    // The drawing counts as that many tiles, squared, to tell how much of it is covered.
    int FillTileNum = 10;

    FIELDS(TextureWith, TextureHeigth, PaintBrush, PaintShader, ClearColor, Linegap, IsCircleLimit,
           CircleLimitRadius, LimitRange, IsSeamless, FillTileNum)

    // Prints the brush at a point of the screen, or of the world. False when the board isn't there.
    bool DrawPoint(Vec2 screenPos, Color color, Vec2 scale);
    bool DrawPointInWorld(Vec2 world, Color color, Vec2 scale);
    void DrawLine(Vec2 screenStartPos, Vec2 screenEndPos, Color color, Vec2 scale);
    void Clear();
    // Is at least this part of the tiles covered?
    bool IsFinishDraw(float passingRate) const;
    void SetPaintBrushShader(const std::string& name);

    // The same for any texture: a print, a row of prints, one colour all over. Pixels count from the bottom
    // left.
    void RenderToTexture(RenderTexture& dest, const Texture& src, Vec2 posInPixel, Color color,
                         Vec2 scale) const;
    void RenderToTexture(RenderTexture& dest, const Texture& src, Vec2 posInPixelStart, Vec2 posInPixelEnd,
                         Color color, Vec2 scale) const;
    void ClearTexture(RenderTexture& texture, Color color) const;

    void OnCreate() override;
    void OnDestroy() override;

 private:
    // Where a point of the world lies in the drawing: 0 0 is its bottom left, 1 1 its top right.
    std::optional<Vec2> FindOnMesh(Vec2 world) const;
    Vec2 Limit(Vec2 uv) const;
    void MarkTile(Vec2 uv);

    Ref<RenderTexture> mRenderTexture;
    Ref<Texture> mNoneTexture;
    Ref<Material> mPaintMat, cover_;
    // Which tiles are covered, and how many.
    std::vector<bool> mFillSign;
    int mCurFillCount = 0;
};

}  // namespace game::Shell
