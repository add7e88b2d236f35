// Puts other pictures on the slots of the SkeletonBody beside it: clothes and faces of people, furs of pets.
// They stay when the body gets another skeleton.
//
//     spineChange.ChangeTexture("faD", Utilities::LoadByRelativePath<Sprite>("….dyn"));
//     spineChange.TryGetMaterialBySlotName("faD")->Set("_Hue", 30);
#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/drawing/material.h"
#include "engine/drawing/sprite.h"
#include "engine/scene/component.h"
#include "engine/skeleton/skin.h"

namespace engine {
class Skeleton;
class SkeletonBody;
}  // namespace engine

namespace game::Characters {

using namespace engine;

class SpineAttachmentSwitchEx final : public Component {
 public:
    // Is there a skeleton? A damaged file has none.
    bool isInitCompleted() const;
    Skeleton& GetSkeleton() const;

    // None gives the slot back what the skeleton has there. Slots that the skeleton lacks are passed over.
    void ChangeTexture(std::string_view slotName, Ref<Sprite> picture);
    // What was put there last; null when that is nothing.
    const Sprite* TextureOf(std::string_view slotName) const;

    // This body's own, for colours. Slots of the hair share one. Null while the slot shows what the skeleton
    // has.
    Material* TryGetMaterialBySlotName(std::string_view slotName);
    // Draws whatever the skeleton itself has: the skin.
    Material& sourceMaterialInstance() const { return *skinMaterial_; }

    void OnCreate() override;

 private:
    // Dresses a new skeleton like the one before.
    void ReloadAllSlotDyn();
    void Show(std::string_view slotName, const Ref<Sprite>& picture);

    Ref<SkeletonBody> body_;
    // What the skeleton wears by itself, and with the pictures that were changed.
    std::shared_ptr<const Skin> ownSkin_;
    std::shared_ptr<Skin> customSkin_;
    // What was not changed draws with the one, and pictures without a colour of their own with the other.
    Ref<Material> skinMaterial_, plainMaterial_ = Material::Create();
    // By slot; those of the hair stand together.
    std::map<std::string, Ref<Sprite>, std::less<>> slotDynDict_;
    std::map<std::string, Ref<Material>, std::less<>> slotDict_;
};

}  // namespace game::Characters
