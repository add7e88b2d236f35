#include "game/props/garden/photo.h"

#include "game/bridge/pv_native.h"
#include "game/painting/texture_2d_io.h"
#include "game/sandbox/records/memory.h"

namespace game::Sandbox {

COMPONENT(CustomActionPhoto, "P004.CustomActionPhoto");

std::string CustomActionPhoto::FileOf(const std::string& key) {
    return PVNative::GetWritableFolderPath("P004") + "/" + key + ".png";
}

Ref<Sprite> CustomActionPhoto::Load(const std::string& key, const std::function<float(Vec2 size)>& zoomOf) {
    const Ref<Texture> photo = key.empty() ? nullptr : Texture2DIO::LoadTexture2DByIO(FileOf(key), zoomOf);
    return photo ? Sprite::Create(photo) : nullptr;
}

void CustomActionPhoto::Init(const std::string& key) {
    photoKey = key;
    float squeezed = 1;
    const Ref<Sprite> photo = Load(key, [&](Vec2 size) {
        const float zoom = pHeight / size.y;
        squeezed = pWidth / size.x / zoom;
        return zoom;
    });
    if (!photo) return;
    photoSp->sprite = photo;
    photoSp->object().localScale({squeezed, 1});
}

void CustomActionPhoto::Serialize() { Remember(*this, photoKey); }

void CustomActionPhoto::Deserialize() {
    if (const auto key = RecallFileName(*this)) Init(*key);
}

}  // namespace game::Sandbox
