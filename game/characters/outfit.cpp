#include "game/characters/outfit.h"

#include <memory>

#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "engine/scene/scene_object.h"
#include "engine/skeleton/skeleton_body.h"
#include "game/frame/helpers/utilities.h"

namespace game::Characters {

namespace {

const std::string folder = "Spines/Npc/images/";

// "dress/skirtZ/cloth001_sit_skirtZ" for "dress/skirtZ/cloth001_skirtZ".
std::string Seated(std::string picture) { return picture.insert(picture.rfind('_'), "_sit"); }

}  // namespace

COMPONENT(Outfit, "Characters.Outfit");

void Outfit::OnCreate() {
    Skeleton& skeleton = Need<SkeletonBody>().skeleton();
    // Its file is damaged: there is nobody to dress.
    if (!skeleton.data()) return enabled(false);
    const Ref<Material> colored = skeleton.data()->material->Copy();
    colored->Set("_ResultColor", skin);
    for (Skeleton::Slot& slot : skeleton.slots()) slot.material = colored;
    PutOn();
}

void Outfit::OnFrame() {
    const bool sits = Need<Animator>().GetBool("isSitting");
    if (sits == sitting_) return;
    sitting_ = sits;
    PutOn();
}

void Outfit::PutOn() {
    Skeleton& skeleton = Need<SkeletonBody>().skeleton();
    const auto worn = std::make_shared<Skin>(*skeleton.skin());
    const Ref<Material> plain = Material::Create();
    for (const std::string& name : pictures) {
        Ref<Sprite> picture =
            sitting_ ? Utilities::LoadByRelativePath<Sprite>(folder + Seated(name)) : nullptr;
        if (!picture) picture = Utilities::LoadByRelativePath<Sprite>(folder + name);
        Skeleton::Slot* slot = skeleton.FindSlot(name.substr(name.rfind('_') + 1));
        const auto old = slot ? worn->Find(slot->index, slot->name) : nullptr;
        if (!picture || !old) {
            LogError("{} can't wear \"{}\"", object().path(), name);
            continue;
        }
        worn->Put(slot->index, slot->name, old->With(picture));
        // The face is skin, too.
        if (slot->name != "face") slot->material = plain;
    }
    skeleton.skin(worn);
}

}  // namespace game::Characters
