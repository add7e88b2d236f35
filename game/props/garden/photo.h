// A card from the instant camera. It shows the garden as it was, also next week.
#pragma once

#include <functional>
#include <string>

#include "engine/drawing/sprite_renderer.h"
#include "game/sandbox/objects/i_object_serializable.h"

namespace game::Sandbox {

using namespace engine;

class CustomActionPhoto final : public Component, public IObjectSerializable {
 public:
    // Its picture, and how large that is on the card, in pixels.
    Ref<SpriteRenderer> photoSp;
    float pWidth = 44, pHeight = 32;
    // The name of the photo's file; empty on a card that shows its own picture.
    std::string photoKey;

    FIELDS(photoSp, pWidth, pHeight, photoKey)

    // Shows a photo. When that is gone or damaged, the card keeps the picture it has.
    void Init(const std::string& key);
    void Serialize() override;
    void Deserialize() override;

    // Where the photo of that name is kept.
    static std::string FileOf(const std::string& key);
    // Reads it, as large as the function tells from the size it was taken in. Null when it can't be read.
    static Ref<Sprite> Load(const std::string& key, const std::function<float(Vec2 size)>& zoomOf);
};

}  // namespace game::Sandbox
