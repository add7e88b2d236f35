#include "game/props/pet_room/pet_bowl.h"

#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/memory.h"
#include "game/sandbox/records/sandbox_object_manager.h"

namespace game::Sandbox {

COMPONENT(PetBowl, "PetBowl");

SandboxSlot& PetBowl::container() const { return object().NeedPath("Container").Need<SandboxSlot>(); }

void PetBowl::CreateLiquid() {
    if (Fill()) Save(*this);
}

bool PetBowl::Fill() {
    if (container().isFull()) return false;
    SandboxObject* water = SandboxObjectManager::CreateObject(
        "Contents/P006PetRoom/Prefabs/PetFood/PFood_P006_Water.prefab", &SandboxWorld::instance()->object());
    if (!water) return false;
    curStatus_ = Liquid;
    container().AddObject(*water);
    water->localScale({1, 1});
    water->localPosition({0, 0});
    water->localEulerAngles(0);
    return true;
}

void PetBowl::UpdateStatus() {
    if (curStatus_ == Liquid) Fill();
}

void PetBowl::Serialize() { Remember(*this, int{curStatus_}); }

void PetBowl::Deserialize() {
    const int status = Recall<int>(*this).value_or(Empty);
    curStatus_ = status == Liquid ? Liquid : Empty;
    UpdateStatus();
}

}  // namespace game::Sandbox
