// A canvas that a child can paint on: with colours, an eraser, patterns, or so that a picture comes out.
#pragma once

#include <string>
#include <vector>

#include "engine/drawing/camera.h"
#include "engine/drawing/material.h"
#include "engine/drawing/mesh_renderer.h"

namespace game {

using namespace engine;

// What is painted since the mode, the colour or the picture last changed lies in a layer of its own over the
// rest.
class Paint final : public Component {
 public:
    // Scratch shows the picture wherever it is painted; ScratchCover also takes away what was there.
    enum class Mode { Color, Erase, Scratch, ScratchCover, Pattern };

    // Does the first finger paint by itself?
    bool debugDraw = false;
    Mode mode = Mode::Color;
    // Through which the child looks at it; the main camera, if nothing else is said.
    Ref<Camera> drawCamera;
    // In pixels.
    int canvasWidth = 512, canvasHeight = 512;
    // Does it become as large as a picture that it is filled with?
    bool canvasSizeFollowClearTexture = true;

    // "Textures/Brush" of the package, if nothing else is said.
    Ref<Texture> brushTexture;
    Color brushColor{0, 0, 0, 1};
    float brushScale = 1;
    // From one print of the brush to the next, in pixels.
    uint32_t drawSpacing = 1;
    // The picture that comes out.
    Ref<Texture> scratchTexture;
    // What is printed by turns, or by chance.
    std::vector<Ref<Texture>> patternTextures;
    bool randomizePatternTexures = false;

    Color startCanvasColor;
    bool startClearWithScratchTexture = true;

    FIELDS(debugDraw, mode, drawCamera, canvasWidth, canvasHeight, canvasSizeFollowClearTexture, brushTexture,
           brushColor, brushScale, drawSpacing, scratchTexture, patternTextures, randomizePatternTexures,
           startCanvasColor, startClearWithScratchTexture)

    // Where it stands among all that is drawn.
    const std::string& sortingLayerName() const { return renderer_->sortingLayer(); }
    void sortingLayerName(const std::string& name) { renderer_->sortingLayer(name); }
    int sortingOrder() const { return renderer_->order(); }
    void sortingOrder(int order) { renderer_->order(order); }

    // A black brush becomes white where a picture comes out, which it would darken.
    void SetMode(Mode newMode);

    // Paints on to a point, from where the stroke was.
    void Draw(Vec2 worldPosition);
    void DrawByScreenPosition(Vec2 screenPosition) { Draw(drawCamera->ToWorld(screenPosition)); }
    // Makes the newest strokes a part of the rest.
    void RenderTempToCanvas();

    // Begin anew: as at the start, with one colour, in another size, or with a picture.
    void Initialize();
    void Clear(Color color = s_ClearColor);
    void ClearWithNewSize(int width, int height, Color color);
    void ClearWithTexture(const Texture& texture, Color color);

    Ref<RenderTexture> GetCanvasRenderTexture() const { return canvas_; }

    void OnCreate() override;
    void OnFrame() override;
    void OnDestroy() override { Release(); }

 private:
    static constexpr Color s_ClearColor{1, 1, 1, 0};

    Vec2 size() const { return {canvasWidth, canvasHeight}; }
    // Takes the stroke on to a point, and answers where the brush prints on the way.
    std::vector<Vec2> Advance(Vec2 point);
    void Print(RenderTexture& target, const Texture* texture, float scale, Color color, Vec2 point,
               const Material* material = nullptr) const;
    // Keeps the strokes so far when what they were painted with has changed.
    void FollowSettings();
    void Release();

    Ref<MeshRenderer> renderer_;
    // The newest strokes, the prints that they are made of, and all the rest.
    Ref<RenderTexture> temp_, draw_, canvas_;
    Ref<Material> erase_, scratch_, merge_, replace_;

    std::vector<Vec2> stroke_;
    // How long the stroke is since the last print.
    float remainder_ = 0;
    int pattern_ = -1;

    Mode lastMode_ = Mode::Color;
    Color lastBrushColor_;
    Ref<Texture> lastScratchTexture_;
};

ENUM_NAMES(Paint::Mode, Color, Erase, Scratch, ScratchCover, Pattern)

}  // namespace game
