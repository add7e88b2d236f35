#include "game/painting/painter_canvas.h"

#include <glm/common.hpp>

#include "game/bridge/pv_capture_helper.h"
#include "game/bridge/qn_channel_utils.h"
#include "game/data/config_table.h"
#include "game/data/dynamic_texture.h"
#include "game/frame/helpers/utilities.h"
#include "game/painting/texture_2d_io.h"

namespace game {

COMPONENT(PainterCanvas, "PainterCanvas");

using PVLibraryTarnDynamicTexture::DynamicTexture;

namespace {

// How far the mark of the game stays from the corner.
constexpr float logoOffset = 24 / pixelsPerUnit;

std::string PathOf(const std::string& style, const std::string& part, const std::string& name) {
    const auto row = DoodlingTemplateByte::Instance()->Tem(style);
    return row->linePicPath + "/" + part + "/" + style + "_" + name + ".dyn";
}

}  // namespace

std::string PainterCanvas::GetBoardPath(const std::string& style, const std::string& part) {
    return PathOf(style, part, part);
}
std::string PainterCanvas::GetTxPath(const std::string& style, const std::string& part) {
    return PathOf(style, part, part + "xx");
}
std::string PainterCanvas::GetMaskPath(const std::string& style, const std::string& part) {
    return PathOf(style, part, "TS" + part);
}

bool PainterCanvas::Init(const std::string& style, const std::string& folder) {
    const std::string& part = object().name();
    const std::string boardPath = GetBoardPath(style, part);
    const auto cloth = Utilities::LoadByRelativePath<DynamicTexture>(boardPath),
               mask = Utilities::LoadByRelativePath<DynamicTexture>(GetMaskPath(style, part)),
               lines = Utilities::LoadByRelativePath<DynamicTexture>(GetTxPath(style, part));
    if (!cloth || !mask || !lines) {
        Log("GetBoardPath : {}", boardPath);
        object().active(false);
        return false;
    }

    const auto show = [](SpriteRenderer& renderer, const DynamicTexture& picture, int layer) {
        renderer.sprite = Sprite::Create(picture.texture);
        renderer.object().localPosition(picture.offset / pixelsPerUnit);
        renderer.object().layer(layer);
    };
    show(*board, *cloth, BoardLayer);
    show(*line, *lines, TargetLayer);
    painterManager->object().localPosition(mask->offset / pixelsPerUnit);
    painterManager->object().layer(TargetLayer);
    painterManager->maskTex(mask->texture);
    painterManager->canvasSize(mask->currentSize());
    painterManager->lineTex = lines->texture;
    painterManager->LoadAtlas(folder);
    painterManager->PushRecording();

    averageOffset = (cloth->offset + mask->offset + lines->offset) / 3.0f;
    averageOriginSize = (cloth->originSize() + mask->originSize() + lines->originSize()) / 3.0f;
    return true;
}

// --- Pictures of it

Ref<Texture> PainterCanvas::Capture(Vec2 size, int layer, bool addWaterMark, bool isTransparent) {
    if (size == Vec2(0)) size = painterManager->canvasSize();
    if (layer == 0) layer = 1 << BoardLayer | 1 << TargetLayer | 1 << WaterMarkLayer;
    if (addWaterMark) SetWaterMark(true);
    PVCaptureHelper::CaptureScreen(isTransparent, layer);
    if (addWaterMark) SetWaterMark(false);
    const auto screen = PVCaptureHelper::GetLastRenderTexture();
    if (!screen) return nullptr;

    const SceneObject& cloth = board->object();
    const Camera& camera = *Camera::Main();
    const Vec2 middle = camera.ToScreen(cloth.worldPosition());
    const Vec2 corner = camera.ToScreen(cloth.ToWorld(size / pixelsPerUnit / 2.0f));
    // What would lie beyond the left or the lower edge of the screen is left out, as much on both sides.
    const Vec2 half = glm::min(corner - middle, middle);
    return Texture2DIO::ClipRenderTextureToTexture2D(
        screen, {glm::floor(middle - half), glm::floor(middle + half)}, isTransparent);
}

void PainterCanvas::SetWaterMark(bool show) const {
    if (WaterMark.empty()) return;
    const bool isChinese = PAVEN::QNChannelUtils::GetLanguageByChannel() == PVLanguage::Chinese;
    const SpriteRenderer& mark = *WaterMark.at(isChinese ? 0 : 1);
    if (show) {
        const Vec2 half =
            (painterManager->canvasSize() - mark.sprite->fullSize * mark.object().localScale()) /
            pixelsPerUnit / 2.0f;
        const Vec2 middle = board->object().localPosition();
        mark.object().localPosition(middle + Vec2(half.x - logoOffset, logoOffset - half.y));
    }
    mark.object().active(show);
}

}  // namespace game
