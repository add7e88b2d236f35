#include "game/props/pets/custom_action_animal.h"

#include "game/props/pets/creature.h"

namespace game::Sandbox {

COMPONENT(CustomActionAnimal, "CustomActionAnimal");

void CustomActionAnimal::StartCustomActionAfterGround(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    state().ChangeState(AnimalState::GroundIn);
}

void CustomActionAnimal::StartCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    state().ChangeState(AnimalState::Drop);
}

void CustomActionAnimal::EndCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    if (state().PetCurrentState() == AnimalState::Drop) state().ChangeState(AnimalState::Idle);
}

void CustomActionAnimal::StartCustomActionSleep(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    state().ChangeState(AnimalState::Sleep);
    isSleeping() = true;
}

void CustomActionAnimal::EndCustomActionSleep(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    isSleeping() = false;
}

void CustomActionAnimal::StartCustomActionShit(SandboxSlot& receiver, SandboxObject&,
                                               SandboxBehaviour& behaviour) {
    if (behaviour.isDeserializing()) return;
    const bool isFish = object().name().find("Fish") != std::string::npos;
    Creature::Poop(isFish ? "Contents/P006PetRoom/Prefabs/FishShit.prefab"
                          : "Contents/P006PetRoom/Prefabs/PetShit.prefab",
                   isFish ? "Shit010" : "shit001", receiver.sandboxObject()->object(),
                   object().worldPosition());
}

// --- Drinking and eating

void CustomActionAnimal::EnterCustomActionFeed(SandboxSlot&, SandboxObject& giver, SandboxBehaviour&) {
    if (isSleeping() || !giver.configs.feed.isLiquid) return;
    state().animator().Play("aniEat");
    if (giver.variety == "LiquidCup") drinking_.Begin(giver, animal(), soundsTF());
}

void CustomActionAnimal::EndCustomActionFeed(SandboxSlot&, SandboxObject& giver, SandboxBehaviour&) {
    if (isSleeping() || !giver.configs.feed.isLiquid) return;
    if (giver.variety == "LiquidCup") drinking_.End(giver, animal(), soundsTF());
    state().EndDrink();
}

void CustomActionAnimal::StartCustomActionFeed(SandboxSlot&, SandboxObject&, SandboxBehaviour& behaviour) {
    SandboxObject* food = Feeding::TakeFood(behaviour, isSleeping());
    if (!food) return;
    Creature::Taste(animal(), *food);
    Feeding::Consume(*food);
}

// --- In the fish tank

void CustomActionAnimal::StartCustomActionAfterPlaceFishtank(SandboxSlot&, SandboxObject&,
                                                             SandboxBehaviour&) {
    animal().mainSlot()->object().NeedBelow("PetBubblesInWater").active(true);
}
void CustomActionAnimal::EndCustomActionAfterPlaceFishtank(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    animal().mainSlot()->object().NeedBelow("PetBubblesInWater").active(false);
}

}  // namespace game::Sandbox
