/*
 * Turns the way of a finger into evenly spaced prints of a brush on render textures. Draw changes
 * a world position into canvas pixels, Advance picks the points, and Print puts the brush there.
 * Colour and scratch prints gather in draw_, from which temp_ is made; patterns go straight to
 * temp_, and the eraser works on canvas_ itself. The mesh's material holds both canvas_ and temp_.
 * When a setting changes, FollowSettings has temp_ merged into canvas_ before painting goes on.
 */
#include "game/spare/foundation/paint.h"

#include <algorithm>
#include <cmath>

#include <glm/geometric.hpp>

#include "engine/base/random.h"
#include "engine/input/fingers.h"
#include "engine/scene/scene_object.h"

namespace game {

COMPONENT(Paint, "Paint");

namespace {

Ref<Material> MakeMaterial(const char* shader, int source, int below) {
    Ref<Material> material = Material::Create(shader);
    material->Set("_BlendSrc", static_cast<float>(source));
    material->Set("_BlendDst", static_cast<float>(below));
    return material;
}

}  // namespace

void Paint::OnCreate() {
    renderer_ = object().GetOrAdd<MeshRenderer>();
    renderer_->materials = {Material::Create("Paint/Canvas")};
    erase_ = MakeMaterial("", 0, 1);
    scratch_ = MakeMaterial("Paint/Scratch", 1, 0);
    merge_ = MakeMaterial("Paint/Canvas", 1, 0);
    replace_ = MakeMaterial("", 1, 0);
    if (!drawCamera) drawCamera = Camera::Main();
    if (!brushTexture) brushTexture = Resources::Load<Texture>("Textures/Brush");
    lastMode_ = mode;
    SetMode(mode);
    // Remembered after SetMode, which may change the brush colour; otherwise the first
    // FollowSettings would take that for a new setting.
    lastBrushColor_ = brushColor;
    lastScratchTexture_ = scratchTexture;
    Initialize();
}

void Paint::OnFrame() {
    if (!Fingers::all().empty()) {
        const Finger& first = Fingers::all().front();
        // A stroke ends both when the finger comes down and when it goes up, so no line joins two
        // touches.
        if (first.down || first.up) {
            stroke_.clear();
            remainder_ = 0;
        }
        if (debugDraw && !first.up) DrawByScreenPosition(first.position);
    }
    FollowSettings();
}

void Paint::SetMode(Mode newMode) {
    // The old mode is kept here so that the next FollowSettings notices the difference and merges
    // the strokes. FollowSettings then calls this with the present mode, which makes the two equal
    // again.
    lastMode_ = mode;
    mode = newMode;
    const bool scratches = mode == Mode::Scratch || mode == Mode::ScratchCover;
    if (scratches && brushColor == Color{0, 0, 0, 1}) brushColor = {};
}

void Paint::FollowSettings() {
    if (mode == lastMode_ && brushColor == lastBrushColor_ && scratchTexture == lastScratchTexture_) return;
    RenderTempToCanvas();
    SetMode(mode);
    lastBrushColor_ = brushColor;
    lastScratchTexture_ = scratchTexture;
}

// --- Strokes

void Paint::Draw(Vec2 worldPosition) {
    FollowSettings();
    // The object's origin is the middle of the canvas: at 512 by 512, local (0, 0) becomes pixel
    // (256, 256).
    for (const Vec2 point : Advance(object().ToLocal(worldPosition) * pixelsPerUnit + size() / 2.0f)) {
        // ScratchCover prints twice at the same point: here it erases from canvas_, and further
        // down it adds to draw_ like Scratch.
        if (mode == Mode::ScratchCover)
            Print(*canvas_, brushTexture.get(), brushScale, {}, point, erase_.get());
        if (mode == Mode::Erase) {
            Print(*canvas_, brushTexture.get(), brushScale, brushColor, point, erase_.get());
        } else if (mode != Mode::Pattern) {
            Print(*draw_, brushTexture.get(), brushScale, brushColor, point);
        } else if (!patternTextures.empty() && Rect{{0, 0}, size()}.Contains(point)) {
            const int count = static_cast<int>(patternTextures.size());
            // Starts from -1, so three patterns come as 0, 1, 2, 0. The remainder also keeps the
            // index within a list that has become shorter. A point off the canvas uses up no turn.
            pattern_ = randomizePatternTexures ? Random::Int(0, count) : (pattern_ + 1) % count;
            Print(*temp_, patternTextures[static_cast<size_t>(pattern_)].get(), 1, brushColor, point);
        }
    }
    // These two modes add nothing to draw_, so there is nothing to carry over; pattern prints
    // already lie in temp_.
    if (mode == Mode::Erase || mode == Mode::Pattern) return;
    scratch_->Set("_ScratchTex", mode == Mode::Color ? nullptr : scratchTexture);
    scratch_->Set("_BrushColor", brushColor);
    temp_->Copy(*draw_, scratch_.get());
}

std::vector<Vec2> Paint::Advance(Vec2 point) {
    // A finger that rests adds nothing; the same point again would make the way zero, by which the
    // loop below divides.
    if (!stroke_.empty() && stroke_.back() == point) return {};
    stroke_.push_back(point);
    if (stroke_.size() == 1) return {point};

    const Vec2 from = stroke_[stroke_.size() - 2];
    // A spacing of 0 counts as 1, as the loop below would otherwise never get on.
    const float way = glm::distance(from, point), spacing = static_cast<float>(std::max(drawSpacing, 1u));
    std::vector<Vec2> prints;
    // With a spacing of 4, a way from x = 0 to 10 prints at 4 and 8 and leaves a remainder of 2.
    // Going on to 15 then prints at 12 and leaves 3. If the spacing was made smaller in between,
    // the first step can be negative, and is held at the start of the way.
    for (float at = spacing - remainder_; at <= way; at += spacing)
        prints.push_back(from + (point - from) * std::max(at / way, 0.0f));
    remainder_ = std::fmod(way + remainder_, spacing);
    return prints;
}

void Paint::Print(RenderTexture& target, const Texture* texture, float scale, Color color, Vec2 point,
                  const Material* material) const {
    // The middle of the print decides: when it lies off the canvas, the whole print is left out,
    // even if its edge would reach in.
    if (!texture || !Rect{{0, 0}, size()}.Contains(point)) return;
    const Vec2 half = texture->size() * scale / 2.0f;
    target.Draw(Rect{point - half, point + half}, *texture, color, material);
}

void Paint::RenderTempToCanvas() {
    merge_->Set("_TempTex", temp_);
    // The canvas is read for the merge, so draw_ serves as the target in between. Its own prints
    // are no longer needed, since temp_ was made from them.
    draw_->Copy(*canvas_, merge_.get());
    canvas_->Copy(*draw_);
    temp_->Clear(s_ClearColor);
    draw_->Clear(s_ClearColor);
}

// --- Beginning anew

void Paint::Initialize() {
    ClearWithNewSize(canvasWidth, canvasHeight, startCanvasColor);
    if (startClearWithScratchTexture && scratchTexture) ClearWithTexture(*scratchTexture, startCanvasColor);
}

void Paint::Clear(Color color) {
    canvas_->Clear(color);
    temp_->Clear(s_ClearColor);
    draw_->Clear(s_ClearColor);
}

void Paint::ClearWithNewSize(int width, int height, Color color) {
    canvasWidth = width;
    canvasHeight = height;
    // The old textures go before their references are overwritten. At the first call there are
    // none yet, which Release allows for.
    Release();
    for (auto* texture : {&temp_, &draw_, &canvas_}) *texture = RenderTexture::Create(width, height);

    // The mesh reaches equally far to all sides of the object's origin, which Draw counts on when
    // it adds half the size.
    const Vec2 corner = Vec2(width / 2, height / 2) / pixelsPerUnit;
    renderer_->mesh = Mesh::Create();
    renderer_->mesh->vertices = {-corner, {-corner.x, corner.y}, corner, {corner.x, -corner.y}};
    renderer_->mesh->uvs = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
    renderer_->mesh->parts = {{0, 1, 2, 2, 3, 0}};
    // Needed after each change of size, because the material would otherwise keep the released
    // textures.
    renderer_->material().Set("_MainTex", canvas_);
    renderer_->material().Set("_TempTex", temp_);
    Clear(color);
}

void Paint::ClearWithTexture(const Texture& texture, Color color) {
    if (canvasSizeFollowClearTexture && texture.size() != size())
        ClearWithNewSize(texture.width(), texture.height(), s_ClearColor);
    // Without a change of size, the picture is stretched over the whole canvas.
    canvas_->Draw({{0, 0}, size()}, texture, color, replace_.get());
}

void Paint::Release() {
    for (const auto& texture : {temp_, draw_, canvas_})
        if (texture) texture->Release();
}

}  // namespace game
