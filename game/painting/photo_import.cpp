#include "game/painting/photo_import.h"

#include <algorithm>
#include <utility>

#include <glm/common.hpp>

#include "engine/base/background.h"
#include "engine/base/log.h"
#include "engine/drawing/camera.h"
#include "engine/network/web_request.h"
#include "engine/screen/large_jpeg.h"
#include "game/bridge/pv_native.h"
#include "game/painting/canvas_setting.h"
#include "game/painting/orvik_util.h"
#include "game/painting/paster.h"
#include "game/painting/texture_2d_io.h"

namespace game {

COMPONENT(PhotoImport, "PhotoImport");

namespace {

// How the host calls a photo that was chosen.
constexpr int photoTag = 100;

// What is drawn smaller becomes grainy, unless it was made smaller before.
Ref<Texture> ZoomedBy(const Ref<Texture>& photo, float scale) {
    return scale < 1 ? Texture::Create(photo->Read().Shrunk(scale))
                     : Texture2DIO::ZoomTexture2D(photo, scale);
}

// How much larger a picture can be to fill the room.
float ScaleInto(Vec2 room, Vec2 size) { return std::min(room.x / size.x, room.y / size.y); }

}  // namespace

// --- Choosing

void PhotoImport::OnImport() {
    LogError("-------------OnImport-----------");
    PVNative::Instance().ShowARCamera(
        photoTag, "", false, false, false, false,
        [self = Ref<PhotoImport>(this)](int tag, const std::string& photo) {
            if (!self) return;
            LogError("-------------callbackTag:{}", tag);
            if (tag == photoTag) {
                self->Start(self->OnImportFromAlbum(photo));
            } else {
                self->onEnd();
            }
        },
        false, "OPEN_ALBUM,0");
}

Routine PhotoImport::OnImportFromAlbum(std::string address) {
    LogError("-----------OnImportFromAlbum-------------");
    const WebRequest request({.url = IsAddress(address) ? address : "file://" + address});
    co_await request;
    const Vec2 size = room().size() * pixelsPerUnit;
    WorkOut<Picture> reading([bytes = request.body(), size] {
        Picture photo = Picture::Decode(SmallerJpeg(bytes, size), Picture::anyLength);
        const float scale = ScaleInto(size, {photo.width, photo.height});
        return scale < 1 ? photo.Shrunk(scale) : photo;
    });
    co_await reading;
    try {
        const Ref<Texture> chosen = Texture::Create(reading.Take());
        // One that still lies there is stamped.
        ClearPaster();
        photo_ = chosen;
    } catch (const std::exception& error) {
        LogError("获取系统相册图片失败 {} {}", request.error(), error.what());
        onEnd();
        co_return;
    }
    ShowPaster();
}

// --- Over the dress

Rect PhotoImport::room() const {
    const auto find = [this](std::string_view name) {
        const auto& parts = PaintersTs->parts;
        const auto found =
            std::ranges::find(parts, name, [](const auto& part) { return part->object().name(); });
        return (found == parts.end() ? parts.front() : *found)->board->worldBounds();
    };
    const Rect skirt = find("skirt");
    return {skirt.min, {skirt.max.x, find("body").max.y}};
}

void PhotoImport::ShowPaster() {
    const Rect place = room();
    photo_ = ZoomedBy(photo_, ScaleInto(place.size() * pixelsPerUnit, photo_->size()));
    SceneObject* made =
        OrvikUtil::InstantiateDump("Contents/p008_Doodling/Prefabs/Paster.prefab", Pasters.get());
    made->worldPosition(place.center());
    curPaster = made->Need<Paster>();
    Rect free = Need<CanvasSetting>().room();
    free.min.x += 1.8f;  // the buttons of the page
    curPaster->Init(Sprite::Create(photo_), 1.5f, 0.5f, free);
    OrvikUtil::AddOnceParticle("Particles/Prefabs/P008Coloring/P008_ImportPic.prefab", made);

    // Two fingers are for the photo now, and so are its buttons.
    PaintersTs->canZoom = false;
    PaintersTs->buttons = {curPaster->yes, curPaster->close};
    curPaster->onClose.Add(this, [this](bool draw) {
        PaintersTs->buttons.clear();
        if (draw) DoPaster();
        onEnd();
    });
    curPaster->onGone.Add(this, [this, gone = curPaster] { PaintersTs->canZoom |= gone == curPaster; });
}

void PhotoImport::ClearPaster() const {
    if (curPaster) curPaster->DestroyPaster(true);
}

void PhotoImport::DoPaster() const {
    // As large on the dress as the child sees it over that.
    const Ref<Texture> stamp = ZoomedBy(photo_, curPaster->curScale() / PaintersTs->object().worldScale().x);
    const Vec2 place = Camera::Main()->ToScreen(curPaster->object().worldPosition());
    for (const Ref<PainterCanvas>& part : PaintersTs->parts) part->painterManager->ClickDraw(place, stamp);
    onStamp();
}

}  // namespace game
