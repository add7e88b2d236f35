/*
 * Turns a touched point into a place in the drawing and prints the brush there. DrawPoint goes
 * from screen to world, FindOnMesh from world to uv, Limit pulls the uv into the allowed area, and
 * RenderToTexture prints at the matching pixel. MarkTile then notes the tile, which IsFinishDraw
 * counts. OnCreate has to run before all of this, as it makes the texture and the materials.
 */
#include "game/spare/panels/shell/pv_drawingboard.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/drawing/camera.h"
#include "engine/drawing/mesh_renderer.h"
#include "engine/scene/scene_object.h"

namespace game::Shell {

COMPONENT(PVDrawingboard, "PVDrawingboard");

void PVDrawingboard::OnCreate() {
    mNoneTexture = Resources::Load<Texture>("Textures/none_texture");
    if (!PaintBrush) PaintBrush = mNoneTexture;
    SetPaintBrushShader(PaintShader);
    cover_ = Material::Create("PVShader/CoverDest");
    cover_->Set("_BlendSrc", 1);
    cover_->Set("_BlendDst", 0);
    mRenderTexture = RenderTexture::Create(TextureWith, TextureHeigth);
    Need<MeshRenderer>().material().Set("_MainTex", mRenderTexture);
    // Comes last, because it draws with mRenderTexture, mNoneTexture and cover_.
    Clear();
}

void PVDrawingboard::OnDestroy() {
    if (mRenderTexture) mRenderTexture->Release();
}

// Prints made before stay as they are; only later ones use the new material.
void PVDrawingboard::SetPaintBrushShader(const std::string& name) { mPaintMat = Material::Create(name); }

void PVDrawingboard::Clear() {
    ClearTexture(*mRenderTexture, ClearColor);
    // The tiles get their number here, while MarkTile uses FillTileNum as it is at that moment.
    // Call Clear after changing it, or the index may miss the array.
    mFillSign.assign(static_cast<size_t>(FillTileNum * FillTileNum), false);
    mCurFillCount = 0;
}

// --- Where the finger is

std::optional<Vec2> PVDrawingboard::FindOnMesh(Vec2 world) const {
    const Ref<Mesh> mesh = Need<MeshRenderer>().mesh;
    // The indices of the vertices are used for the uvs too, so there must be at least as many of
    // those.
    if (!mesh || mesh->uvs.size() < mesh->vertices.size()) return {};
    const Vec2 point = object().ToLocal(world);
    for (const auto& part : mesh->parts) {
        for (size_t i = 0; i + 2 < part.size(); i += 3) {
            const uint16_t a = part[i], b = part[i + 1], c = part[i + 2];
            // How far it is from `a` towards each of the others; 1 is there.
            const Affine corner{mesh->vertices[b] - mesh->vertices[a], mesh->vertices[c] - mesh->vertices[a],
                                mesh->vertices[a]};
            // With a at (0, 0), b at (2, 0) and c at (0, 2), the point (0.5, 1) gives (0.25, 0.5).
            // Neither part is negative and the sum 0.75 is not above 1, so it lies inside, and the
            // same shares then mix the three uvs.
            const Vec2 way = corner.Inverse().Apply(point);
            if (corner.flat() || way.x < 0 || way.y < 0 || way.x + way.y > 1) continue;
            return mesh->uvs[a] + (mesh->uvs[b] - mesh->uvs[a]) * way.x +
                   (mesh->uvs[c] - mesh->uvs[a]) * way.y;
        }
    }
    return {};
}

Vec2 PVDrawingboard::Limit(Vec2 uv) const {
    constexpr Vec2 middle{0.5f, 0.5f};
    if (IsCircleLimit) {
        const float away = glm::distance(uv, middle);
        // Outside the circle, the point moves straight towards the middle until it is on the rim:
        // with radius 0.4, (1, 0.5) is 0.5 away and becomes (0.9, 0.5).
        return away <= CircleLimitRadius ? uv : middle + (uv - middle) * (CircleLimitRadius / away);
    }
    // A range of 0.9 leaves a margin of 0.05 on each side, so uv stays between 0.06 and 0.94.
    const Vec2 margin = (1.0f - LimitRange) / 2.0f;
    return glm::clamp(uv, margin + 0.01f, 0.99f - margin);
}

// --- Strokes

bool PVDrawingboard::DrawPoint(Vec2 screenPos, Color color, Vec2 scale) {
    const Camera* camera = Camera::Main();
    return camera && DrawPointInWorld(camera->ToWorld(screenPos), color, scale);
}

bool PVDrawingboard::DrawPointInWorld(Vec2 world, Color color, Vec2 scale) {
    const std::optional<Vec2> found = FindOnMesh(world);
    if (!found || !PaintBrush || !object().activeInScene()) return false;
    const Vec2 uv = Limit(*found), size = mRenderTexture->size();
    // Seamless means nine prints, each shifted by a whole drawing. On a width of 256, a print at
    // 250 that reaches 260 is repeated at -6, where it covers the first 4 pixels.
    const int around = IsSeamless ? 1 : 0;
    for (int x = -around; x <= around; x++)
        for (int y = -around; y <= around; y++)
            RenderToTexture(*mRenderTexture, *PaintBrush, (uv + Vec2(x, y)) * size, color, scale);
    // Only the tile under the middle of the print counts, however large the brush is.
    MarkTile(uv);
    return true;
}

void PVDrawingboard::DrawLine(Vec2 screenStartPos, Vec2 screenEndPos, Color color, Vec2 scale) {
    // A gap of 8 gives nine points, both ends included. A gap of 0 draws nothing and never reaches
    // the division.
    for (int i = 0; i <= Linegap && Linegap > 0; i++) {
        const float part = static_cast<float>(i) / static_cast<float>(Linegap);
        DrawPoint(glm::mix(screenStartPos, screenEndPos, part), color, scale);
    }
}

void PVDrawingboard::MarkTile(Vec2 uv) {
    const auto place = [&](float part) {
        // A part of exactly 1 would give tile 10 of 10, so it is held at 9.
        return std::clamp(static_cast<int>(std::floor(part * static_cast<float>(FillTileNum))), 0,
                          FillTileNum - 1);
    };
    // Tiles are numbered row by row: with ten to a side, (0.35, 0.72) is column 3 of row 7, so
    // tile 73.
    const auto tile = static_cast<size_t>(place(uv.y) * FillTileNum + place(uv.x));
    // Drawing over a covered tile again must not raise the count.
    if (!mFillSign[tile]) mCurFillCount++;
    mFillSign[tile] = true;
}

bool PVDrawingboard::IsFinishDraw(float passingRate) const {
    return static_cast<float>(mCurFillCount) / static_cast<float>(mFillSign.size()) >= passingRate;
}

// --- Any texture

void PVDrawingboard::RenderToTexture(RenderTexture& dest, const Texture& src, Vec2 posInPixel, Color color,
                                     Vec2 scale) const {
    // A brush of 64 pixels at scale 0.5 reaches 16 pixels to each side of the point.
    const Vec2 half = scale * src.size() / 2.0f;
    dest.Draw(Rect{posInPixel - half, posInPixel + half}, src, color, mPaintMat.get());
}

void PVDrawingboard::RenderToTexture(RenderTexture& dest, const Texture& src, Vec2 posInPixelStart,
                                     Vec2 posInPixelEnd, Color color, Vec2 scale) const {
    const Vec2 way = posInPixelEnd - posInPixelStart;
    const float length = glm::length(way);
    // Start and end in the same place would otherwise divide by zero.
    const Vec2 direction = length < 1e-5f ? Vec2(0) : way / length;
    // Without a gap there is only the first one.
    const int prints = Linegap < 1 ? 0 : static_cast<int>(length) / Linegap;
    for (int i = 0; i <= prints; i++)
        RenderToTexture(dest, src, posInPixelStart + direction * static_cast<float>(i * Linegap), color,
                        scale);
}

void PVDrawingboard::ClearTexture(RenderTexture& texture, Color color) const {
    if (mNoneTexture) texture.Draw(Rect{{0, 0}, texture.size()}, *mNoneTexture, color, cover_.get());
}

}  // namespace game::Shell
