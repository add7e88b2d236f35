#include "game/characters/look/spine_attachment_switch_ex.h"

#include <algorithm>
#include <utility>

#include "engine/base/log.h"
#include "engine/scene/scene_object.h"
#include "engine/skeleton/skeleton_body.h"
#include "game/characters/look/cloth_manager.h"

namespace game::Characters {

COMPONENT(SpineAttachmentSwitchEx, "Characters.SpineAttachmentSwitchEx");

namespace {

// Whose material a slot draws with: a dye is for all of the hair.
std::string_view OwnerOfMaterial(std::string_view slotName) {
    return std::ranges::find(ClothManager::faSlots, slotName) != ClothManager::faSlots.end() ? "hair"
                                                                                             : slotName;
}

}  // namespace

void SpineAttachmentSwitchEx::OnCreate() {
    body_ = Need<SkeletonBody>();
    body_->onRebuilt.Add(this, [this] { ReloadAllSlotDyn(); });
    ReloadAllSlotDyn();
}

bool SpineAttachmentSwitchEx::isInitCompleted() const { return body_ && body_->valid(); }
Skeleton& SpineAttachmentSwitchEx::GetSkeleton() const { return body_->skeleton(); }

void SpineAttachmentSwitchEx::ReloadAllSlotDyn() {
    if (!isInitCompleted()) return;
    Skeleton& skeleton = GetSkeleton();
    if (!skinMaterial_) {
        const Ref<Material>& drawn = skeleton.data()->material;
        skinMaterial_ = drawn ? drawn->Copy() : Material::Create();
    }
    ownSkin_ = skeleton.skin();
    customSkin_ = std::make_shared<Skin>(*ownSkin_);
    skeleton.skin(customSkin_);
    for (Skeleton::Slot& slot : skeleton.slots()) slot.material = skinMaterial_;
    for (const auto& [slot, picture] : slotDynDict_) Show(slot, picture);
}

// --- Pictures

void SpineAttachmentSwitchEx::ChangeTexture(std::string_view slotName, Ref<Sprite> picture) {
    if (!isInitCompleted()) return LogError("{}: skeleton null", object().path());
    const auto before = slotDynDict_.find(slotName);
    if (before == slotDynDict_.end()) {
        if (!picture) picture = ClothManager::FindPicture("UI/Cloth/none");
        slotDynDict_.emplace(slotName, picture);
    } else if (picture) {
        before->second = picture;
    } else {
        slotDynDict_.erase(before);
    }
    Show(slotName, picture);
}

void SpineAttachmentSwitchEx::Show(std::string_view slotName, const Ref<Sprite>& picture) {
    Skeleton& skeleton = GetSkeleton();
    Skeleton::Slot* slot = skeleton.FindSlot(slotName);
    if (!slot) return;
    const SkeletonData& data = *skeleton.data();
    const std::string& shown = data.slots[slot->index].attachment;
    const auto& own = ownSkin_->Find(slot->index, shown);
    const auto& replaced = own ? own : data.skins.front()->Find(slot->index, shown);
    if (!replaced) return LogWarning("Not attachment found for slot: {}", slotName);
    customSkin_->Put(slot->index, shown, picture ? replaced->With(picture) : replaced);

    const auto material = slotDict_.find(OwnerOfMaterial(slotName));
    slot->material = !picture                      ? skinMaterial_
                     : material == slotDict_.end() ? plainMaterial_
                                                   : material->second;
}

const Sprite* SpineAttachmentSwitchEx::TextureOf(std::string_view slotName) const {
    const auto found = slotDynDict_.find(slotName);
    return found == slotDynDict_.end() ? nullptr : found->second.get();
}

// --- Materials

Material* SpineAttachmentSwitchEx::TryGetMaterialBySlotName(std::string_view slotName) {
    if (!TextureOf(slotName)) return nullptr;
    const std::string_view owner = OwnerOfMaterial(slotName);
    auto found = slotDict_.find(owner);
    if (found == slotDict_.end()) found = slotDict_.emplace(owner, Material::Create()).first;
    if (Skeleton::Slot* slot = GetSkeleton().FindSlot(slotName)) slot->material = found->second;
    return found->second.get();
}

}  // namespace game::Characters
