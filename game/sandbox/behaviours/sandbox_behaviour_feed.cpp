#include "game/sandbox/behaviours/sandbox_behaviour_feed.h"

#include "game/sandbox/behaviours/sight.h"
#include "game/sandbox/objects/interfaces.h"

namespace game::Sandbox {

BEHAVIOUR(SandBoxBehaviorFeed);

bool SandBoxBehaviorFeed::Filt() const {
    const auto& food = giver().configs.feed;
    if (receiver().slotTag != SandboxSlot::SlotTag::Mouth || !food.isGiver) return false;
    const SandboxObject& eater = receiverObject();
    const bool isAnimal = eater.variety == "Pet" || eater.variety == "Animal",
               likesIt = isAnimal ? food.pEat : Sight::IsHuman(eater) && food.manEat;
    if (!likesIt || giver().variety != "Snack") return likesIt;
    const IPacked* snack = giver().object().Get<IPacked>();
    return snack && snack->isOpen();
}

bool SandBoxBehaviorFeed::IsEnabled() const {
    if (receiver().isFull()) return false;
    const IPet* pet = receiverObject().object().Get<IPet>();
    return !pet || pet->CanEat();
}

bool SandBoxBehaviorFeed::Overlap() const {
    const SandboxSlot &food = *giver().mainSlot(), &eater = *receiver().main();
    // Small hands need not find the mouth: all of the body will do. What is held above the head, so that only
    // its foot is over that, is not for eating.
    return food.Covers(receiver().object().worldPosition()) ||
           (eater.Covers(food.object().worldPosition()) && eater.Covers(food.middle()));
}

}  // namespace game::Sandbox
