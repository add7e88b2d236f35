#include "game/painting/texture_painter_manager.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/drawing/material.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/settings.h"
#include "game/painting/texture_2d_io.h"

namespace game {

COMPONENT(TexturePainterManager, "TexturePainterManager");

namespace {

// How painted glitter sparkles.
struct SpineParticleSetting final : Asset {
    float pLight = 1, pPhase = 0, pFrequency = 1;
    FIELDS(pLight, pPhase, pFrequency)
};
SETTINGS(SpineParticleSetting);

constexpr Color canvasColor{1, 1, 1, 1};
// In the second picture of a canvas: here it sparkles, and here it doesn't.
constexpr Color maskC{1, 0, 0, 1}, dMaskC{0, 0, 0, 1};

// What prints are made with that go anywhere. Null when nothing comes out under them.
Ref<Material> MakeInk(Vec2 canvasSize, const TexturePainter::Source& source) {
    if (!source.texture) return nullptr;
    source.texture->wrap(Wrap::Repeat);
    Ref<Material> ink = Material::Create("Painter/HiddenPicture");
    ink->Set("_CanvasSize", Vec4(canvasSize, 0, 0));
    ink->Set("_SourceTex", source.texture);
    ink->Set("_SourceTexSize", Vec4(source.part, 0, 0));
    return ink;
}

// What was drawn on clear ground is too dark where it is half clear. The ground is needed no more.
Picture TakeOffClearGround(RenderTexture& drawn) {
    Picture picture = drawn.Read();
    drawn.Release();
    for (Color32& pixel : picture.pixels) {
        if (pixel.a == 0 || pixel.a == 255) continue;
        const auto full = [&](int part) { return static_cast<uint8_t>(std::min(part * 255 / pixel.a, 255)); };
        pixel = {full(pixel.r), full(pixel.g), full(pixel.b), pixel.a};
    }
    return picture;
}

}  // namespace

void TexturePainterManager::OnCreate() {
    renderer_ = object().GetOrAdd<SpriteRenderer>();
    renderer_->materials = {Material::Create("Painter/Canvas")};
    Material& look = renderer_->material();
    if (const auto spark = Resources::Load<Texture>("ParticleTexture/Auto")) {
        spark->wrap(Wrap::Repeat);
        look.Set("_ParticleTex", spark);
    }
    if (const auto setting = Resources::Load<SpineParticleSetting>("SpineParticleSetting")) {
        look.Set("_ParticlePhase", setting->pPhase);
        look.Set("_ParticleFrequency", setting->pFrequency);
        look.Set("_ParticleLight", setting->pLight);
    } else {
        LogError("Resources 资源目录中无法找到 配置文件 -> SpineParticleSetting");
    }
}

void TexturePainterManager::OnFrame() {
    if (sparkles_) renderer_->material().Set("_Seconds", static_cast<float>(Clock::Now()));
}

void TexturePainterManager::OnDestroy() { ReleaseCanvas(); }

// --- The canvas

void TexturePainterManager::ReleaseCanvas() {
    for (const auto& texture : {rt_, pMRt_})
        if (texture) texture->Release();
}

void TexturePainterManager::canvasSize(Vec2 size) {
    size = glm::trunc(size);
    if (size == canvasSize()) return;
    ReleaseCanvas();
    for (auto* texture : {&rt_, &pMRt_})
        *texture = RenderTexture::Create(static_cast<int>(size.x), static_cast<int>(size.y));
    renderer_->sprite = Sprite::Create(rt_);
    Material& look = renderer_->material();
    look.Set("_ParticleMaskTex", pMRt_);
    if (const Ref<Texture> spark = look.GetTexture("_ParticleTex"))
        look.Set("_ParticleTexScale", Vec4(size / spark->size(), 0, 0));
    ClearCanvas();
}

void TexturePainterManager::maskTex(const Ref<Texture>& mask) {
    // Colours of regions must not be mixed.
    mask->filter(Filter::Point);
    maskTex_ = mask;
    mask_ = mask->Read();
    renderer_->material().Set("_MaskTex", mask);
    canvasSize(mask->size());
}

void TexturePainterManager::SetRtFromTex(const Ref<Texture>& tex, const Ref<Texture>& maskTex) {
    if (!tex) return;
    rt_->Copy(*tex);
    if (!maskTex) return;
    pMRt_->Copy(*maskTex);
    sparkles_ = std::ranges::any_of(maskTex->Read().pixels, [](Color32 pixel) { return pixel.r > 0; });
}

void TexturePainterManager::ClearCanvas() {
    rt_->Clear(canvasColor);
    pMRt_->Clear(dMaskC);
    sparkles_ = false;
}

// --- Strokes

void TexturePainterManager::Take(const Pen& pen) {
    if (!painter_ || pen.type != type_) painter_ = TexturePainter::Create(pen.type, magicPainter);
    type_ = pen.type;
    pen_ = pen;
    if (painter_) painter_->Take(pen);
}

bool TexturePainterManager::ColorTest(Vec2 screenPos, const Camera* camera) {
    if (!painter_ || pen_.penTexs.empty() || !pen_.penTexs.front()) return false;
    const Color32 region = RegionAt(screenPos, camera);
    if (region.a == 0) return false;
    referenceColor_ = {region.r / 255.0f, region.g / 255.0f, region.b / 255.0f, region.a / 255.0f};
    return true;
}

Color32 TexturePainterManager::RegionAt(Vec2 screenPos, const Camera* camera) const {
    const Vec2 pixel = glm::floor(ToCanvas(screenPos, camera));
    if (pixel.x < 0 || pixel.y < 0 || pixel.x >= mask_.width || pixel.y >= mask_.height) return {};
    const Color32 region = mask_.At(static_cast<int>(pixel.x), static_cast<int>(pixel.y));
    constexpr int nearlyClear = 25;
    return region.a > nearlyClear ? region : Color32();
}

void TexturePainterManager::ClickDraw(Vec2 screenPos, const Camera* camera) {
    if (!painter_) return;
    painter_->canvasSize = canvasSize();
    painter_->frameTime = Clock::Delta();
    Put(painter_->ClickDraw(ToCanvas(screenPos, camera)), painter_->source());
}

void TexturePainterManager::Drawing(Vec2 screenPos, const Camera* camera, bool drawOutside) {
    if (!painter_) return;
    painter_->frameTime = Clock::Delta();
    Put(painter_->Drawing(ToCanvas(screenPos, camera), drawOutside), painter_->source());
}

void TexturePainterManager::EndDraw() {
    if (painter_) painter_->EndDraw();
}

void TexturePainterManager::ClickDraw(Vec2 screenPos, const Ref<Texture>& tex, const Camera* camera) {
    const Vec2 middle = ToCanvas(screenPos, camera), half = tex->size() / 2.0f;
    const Corners place = CornersOf({middle - half, middle + half}, {});
    Put({{.picture = tex, .place = place, .inRegion = false, .marksSparkles = false}}, {});
}

Vec2 TexturePainterManager::ToCanvas(Vec2 screenPos, const Camera* camera) const {
    if (!camera) camera = Camera::Main();
    return object().ToLocal(camera->ToWorld(screenPos)) * pixelsPerUnit + canvasSize() / 2.0f;
}

void TexturePainterManager::Put(const std::vector<Print>& prints, const TexturePainter::Source& source) {
    if (prints.empty()) return;
    // One for prints that go anywhere, and one for those that stay in the region.
    const auto inks = [&](const TexturePainter::Source& under) {
        const Ref<Material> free = MakeInk(canvasSize(), under),
                            kept = free ? free->Copy() : Material::Create("Painter/Pen");
        kept->Set("_MaskTex", maskTex_);
        kept->Set("_ReferenceColor", referenceColor_);
        kept->Set("_IgnoreReferenceColor", static_cast<float>(ignoreReferenceColor));
        return std::array{free, kept};
    };
    const std::array paint = inks(source);
    for (const Print& print : prints)
        rt_->Draw(print.place, *print.picture, print.color, paint[print.inRegion].get());

    if (!pen_.drawParticle && !sparkles_) return;
    const std::array marks = inks({});
    for (const Print& print : prints) {
        if (!print.marksSparkles) continue;
        pMRt_->Draw(print.place, *print.picture, pen_.drawParticle ? maskC : dMaskC,
                    marks[print.inRegion].get());
        sparkles_ |= pen_.drawParticle;
    }
}

Ref<Texture> TexturePainterManager::DrawSample(const Pen& pen, int width, int height) {
    const Ref<RenderTexture> canvas = RenderTexture::Create(width, height);
    canvas->Clear({0, 0, 0, 0});
    const std::unique_ptr<TexturePainter> painter = TexturePainter::Create(pen.type);
    if (!painter) return nullptr;
    painter->canvasSize = canvas->size();
    painter->Take(pen);
    // Of a picture that is larger than the sample, all is shown.
    TexturePainter::Source source = painter->source();
    source.part = glm::max(source.part, Vec2(1));
    const Ref<Material> ink = MakeInk(canvas->size(), source);
    const auto put = [&](const std::vector<Print>& prints) {
        for (const Print& print : prints) canvas->Draw(print.place, *print.picture, print.color, ink.get());
    };

    // A wave from left to right, as a quick hand draws it.
    constexpr int frames = 24;
    const auto wave = [&](float part) {
        return canvas->size() * Vec2(0.18f + 0.64f * part, 0.5f + 0.22f * std::sin(part * 9 - 0.5f));
    };
    if (pen.type == PaintTypes::StickerPainter) {
        put(painter->ClickDraw(canvas->size() / 2.0f));
        return Texture::Create(TakeOffClearGround(*canvas));
    }
    // Some show their other colours only when the hand is lifted.
    using enum PaintTypes;
    const bool changesWithTaps = pen.type == SCLine || pen.type == SCSpray || pen.type == SCGlowLine;
    const int framesToTap = changesWithTaps ? frames / 3 : frames + 1;
    for (int frame = 0; frame <= frames; frame++) {
        const Vec2 point = wave(static_cast<float>(frame) / frames);
        if (frame % framesToTap == 0) put(painter->ClickDraw(point));
        put(painter->Drawing(point));
    }
    return Texture::Create(TakeOffClearGround(*canvas));
}

// --- Undo

void TexturePainterManager::PushRecording() {
    snapshots_.push_back({rt_->Read(), sparkles_ ? pMRt_->Read() : Picture()});
    if (recordingMaxNum > 0 && snapshots_.size() > static_cast<size_t>(recordingMaxNum))
        snapshots_.pop_front();
}

void TexturePainterManager::PopUndoRecording() {
    if (snapshots_.size() < 2) return;
    snapshots_.pop_back();
    const CacheNode& before = snapshots_.back();
    rt_->Write(before.main);
    sparkles_ = !before.mask.pixels.empty();
    if (sparkles_) {
        pMRt_->Write(before.mask);
    } else {
        pMRt_->Clear(dMaskC);
    }
}

void TexturePainterManager::RemoveLastRecording() {
    if (snapshots_.empty()) return LogError(" RemoveLastRecording -------------- 删到空的了 列表数据出错啦 ");
    if (snapshots_.size() > 1) snapshots_.pop_front();
}

// --- Files

void TexturePainterManager::LoadAtlas(const std::string& folder) {
    const std::string path = folder + object().name();
    SetRtFromTex(Texture2DIO::LoadTexture2DByIO(path + ".png"),
                 Texture2DIO::LoadTexture2DByIO(path + "_mask.png"));
}

void TexturePainterManager::CompleteTextures(DressPictures& pictures) const {
    const std::string& name = object().name();
    pictures[name + ".png"] = rt_->Read();
    // The child may be painting: what is known need not be read.
    pictures[name + "_mask.png"] = sparkles_ ? pMRt_->Read() : Picture(rt_->width(), rt_->height(), dMaskC);
    pictures[name + "_icon.png"] = ClipCanvas();
}

Picture TexturePainterManager::ClipCanvas() const {
    const Ref<RenderTexture> dress = RenderTexture::Create(rt_->width(), rt_->height());
    const Ref<Material> cut = Material::Create("Painter/Canvas");
    cut->Set("_MaskTex", maskTex_);
    const Rect all{{0, 0}, dress->size()};
    dress->Draw(all, *rt_, {}, cut.get());
    if (lineTex) dress->Draw(all, *lineTex);
    return TakeOffClearGround(*dress);
}

}  // namespace game
