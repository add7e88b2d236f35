#include "game/props/pets/custom_action_pet.h"

#include "game/frame/pages/function.h"
#include "game/props/pets/creature.h"
#include "game/props/pets/pet_food_item.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/extensions.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/services/ktasc_helper.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(CustomActionPet, "CustomActionPet");

void CustomActionPet::ChangeState(PetState::State state) const {
    if (PetState* doing = base().petState()) doing->ChangeState(state);
}

// --- In the hand of the child, and back on its feet

void CustomActionPet::StartCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    ChangeState(PetState::Drop);
}

void CustomActionPet::EndCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    const PetState* doing = base().petState();
    if (doing && doing->PetCurrentState() == PetState::Drop) ChangeState(PetState::Idle);
    const SandboxBehaviour* before = pet().lastBehaviour.get();
    if (before && before->type().name == "Sandbox.SandboxBehaviourScrollList")
        KTASCHelper::Track("pick",
                           {1, Extensions::TemplateName(pet().objectSerializeInfo()), base().grade() + 1});
}

void CustomActionPet::StartCustomActionAfterGround(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    ChangeState(PetState::GroundIn);
    Function::PlayParticleOnSandObject("Particles/Prefabs/Common/Npc/ObjectOn.prefab", object());
}

// --- In bed, and on the toilet

void CustomActionPet::StartCustomActionSleep(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    if (base().isHatched()) ChangeState(PetState::Sleep);
}

void CustomActionPet::StartCustomActionShit(SandboxSlot& receiver, SandboxObject&,
                                            SandboxBehaviour& behaviour) {
    if (behaviour.isDeserializing() || !base().isHatched()) return;
    ChangeState(PetState::Shit);
    SandboxWorld::instance()->Start(Poop(receiver.sandboxObject()->object()));
}

Routine CustomActionPet::Poop(Ref<SceneObject> toilet) {
    co_await Seconds(0.3);
    if (leaving() || !toilet) co_return;
    SoundManager::PlaySound("P006PetRoom_Poop", &soundsTF());
    if (const rows::PetInfoTemplate* info = base().PetInfo())
        Creature::Poop("Contents/P006PetRoom/Prefabs/PetShit.prefab", info->poopShit, *toilet,
                       object().worldPosition());
}

// --- Eating

void CustomActionPet::StartCustomActionFeed(SandboxSlot&, SandboxObject&, SandboxBehaviour& behaviour) {
    SandboxObject* food = Feeding::TakeFood(behaviour);
    if (!food || !base().petState()) return;
    Creature::Taste(pet(), *food);
    SandboxObjectManager::ResetObjectData(*food, true, true);
    base().petState()->OnFoodEnter(*food);
}

// --- Drinking

void CustomActionPet::EnterCustomActionFeed(SandboxSlot&, SandboxObject& giver, SandboxBehaviour&) {
    if (!giver.configs.feed.isLiquid) return;
    const float fullness = Drinking::FullnessOf(giver);
    drinking_.Begin(giver, pet(), soundsTF());
    if (Animator* animator = base().PetAnimator()) animator->Play("aniEat");
    if (const auto* item = giver.object().Get<PetFoodItem>())
        base().DoRealEat(static_cast<int>(fullness * static_cast<float>(item->exp)));
}

void CustomActionPet::EndCustomActionFeed(SandboxSlot&, SandboxObject& giver, SandboxBehaviour&) {
    if (!giver.configs.feed.isLiquid) return;
    if (giver.variety == "LiquidCup") drinking_.End(giver, pet(), soundsTF());
    KillTweens(base().drinkId());
    base().petExpUI->ShowUI(false);
    if (PetState* doing = base().petState()) doing->EndDrink();
}

// --- In the fish tank

void CustomActionPet::ShowBubbles(bool shown) const {
    const rows::PetInfoTemplate* info = base().PetInfo();
    if (!base().isHatched() || !info) return;
    SceneObject& body = pet().mainSlot()->object();
    if (info->petSize == "0") body.NeedBelow("PetBubblesInWater001").active(shown);
    if (info->petSize == "1") body.NeedBelow("PetBubblesInWater002").active(shown);
}
void CustomActionPet::StartCustomActionAfterPlaceFishtank(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    ShowBubbles(true);
}
void CustomActionPet::EndCustomActionAfterPlaceFishtank(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    ShowBubbles(false);
}

}  // namespace game::Sandbox
