// A part of the dress as it is painted: its colours, and where they sparkle. It puts what a pen prints onto
// both, and keeps what they were before each stroke.
//
//     manager.Take(pen);
//     if (manager.ColorTest(finger)) {
//         manager.ClickDraw(finger);
//         manager.Drawing(finger);  // and again in each frame, until manager.EndDraw()
//     }
//
// Its object is named as its files are: "Skirt".
#pragma once

#include <deque>
#include <memory>
#include <string>

#include "engine/drawing/camera.h"
#include "engine/drawing/render_texture.h"
#include "engine/drawing/sprite_renderer.h"
#include "game/painting/dress_pictures.h"
#include "game/painting/texture_painter.h"

namespace game {

class TexturePainterManager final : public Component {
 public:
    // Where paint stays: in the region of the mask that was touched, in the whole part, or on the canvas.
    enum class IgnoreReferenceColorType { Off, IgnoreColor, IgnoreAll };
    IgnoreReferenceColorType ignoreReferenceColor = IgnoreReferenceColorType::Off;

    // How many snapshots are kept: one more than strokes can be undone. 0 keeps them all.
    int recordingMaxNum = 11;

    // Do hidden pictures come out whole, also when they are larger than the canvas?
    bool magicPainter = false;

    FIELDS(recordingMaxNum, magicPainter)

    // Where it stands among all that is drawn.
    const std::string& sortingLayerName() const { return renderer_->sortingLayer(); }
    void sortingLayerName(const std::string& name) { renderer_->sortingLayer(name); }
    int sortingOrder() const { return renderer_->order(); }
    void sortingOrder(int order) { renderer_->order(order); }

    // --- The canvas

    // In pixels. One of another size is new and white.
    Vec2 canvasSize() const { return rt_ ? rt_->size() : Vec2(0); }
    void canvasSize(Vec2 size);
    // The part's shape. Regions that are painted by themselves differ in their colours.
    const Ref<Texture>& maskTex() const { return maskTex_; }
    void maskTex(const Ref<Texture>& mask);
    // What is drawn over it when the dress is done.
    Ref<Texture> lineTex;

    // The painting, and where it sparkles.
    const Ref<RenderTexture>& rt() const { return rt_; }
    const Ref<RenderTexture>& pMRt() const { return pMRt_; }
    // Puts pictures in their place. Nothing happens without the first; without the second, what sparkles
    // stays.
    void SetRtFromTex(const Ref<Texture>& tex, const Ref<Texture>& maskTex);
    void ClearCanvas();

    // --- Strokes, by points of the screen. The main camera sees them, unless another one is given

    // What is painted with from now on.
    void Take(const Pen& pen);
    // Is there cloth?
    bool Covers(Vec2 screenPos) const { return RegionAt(screenPos, nullptr).a > 0; }
    // Is there anything to paint? The paint stays in the region of this point then.
    bool ColorTest(Vec2 screenPos, const Camera* camera = nullptr);
    void ClickDraw(Vec2 screenPos, const Camera* camera = nullptr);
    void Drawing(Vec2 screenPos, const Camera* camera = nullptr, bool drawOutside = false);
    void EndDraw();
    // Stamps a photo as large as it is.
    void ClickDraw(Vec2 screenPos, const Ref<Texture>& tex, const Camera* camera = nullptr);

    // What a pen paints, on clear ground, for those who choose one.
    static Ref<Texture> DrawSample(const Pen& pen, int width, int height);

    // --- Undo

    // Keeps what it shows now: at the beginning, and after each stroke.
    void PushRecording();
    // Goes back to what it was before; the first snapshot stays.
    void PopUndoRecording();
    // Forgets the oldest snapshot: it can't be gone back to any more.
    void RemoveLastRecording();
    // The number of the snapshot that it shows; -1 before the first.
    int cursor() const { return static_cast<int>(snapshots_.size()) - 1; }

    // --- Files

    // Shows what was painted before, if anything lies in the dress's folder.
    void LoadAtlas(const std::string& folder);
    // Adds what the folder is to hold of it: the painting, where it sparkles, and what is worn.
    void CompleteTextures(DressPictures& pictures) const;
    // What is worn: the painting in the part's shape, under its lines.
    Picture ClipCanvas() const;

    void OnCreate() override;
    void OnFrame() override;
    void OnDestroy() override;

 private:
    // One from before a stroke. Without the second picture, nothing sparkled.
    struct CacheNode {
        Picture main, mask;
    };

    // Frees the GPU's memory at once.
    void ReleaseCanvas();
    // A point of the screen on the canvas.
    Vec2 ToCanvas(Vec2 screenPos, const Camera* camera) const;
    // The mask's colour there, which is clear where the part ends.
    Color32 RegionAt(Vec2 screenPos, const Camera* camera) const;
    void Put(const std::vector<Print>& prints, const TexturePainter::Source& source);

    Ref<SpriteRenderer> renderer_;
    Ref<RenderTexture> rt_, pMRt_;
    Ref<Texture> maskTex_;
    // The same in memory: a touch asks it for its colour.
    Picture mask_;
    Color referenceColor_;

    Pen pen_;
    PaintTypes type_ = PaintTypes::None;
    std::unique_ptr<TexturePainter> painter_;
    // Does anything sparkle?
    bool sparkles_ = false;

    std::deque<CacheNode> snapshots_;
};

}  // namespace game
