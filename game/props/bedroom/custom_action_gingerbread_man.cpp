#include "game/props/bedroom/custom_action_gingerbread_man.h"

#include <fmt/format.h>

#include "game/characters/people/deployers_generator.h"
#include "game/characters/people/reach.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/behaviours/feeding.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(CustomActionGingerbreadMan, "CustomActionGingerbreadMan");

void CustomActionGingerbreadMan::OnFirstFrame() {
    Need<SandboxObject>().mainSlot()->onClick().Add(this, [this] { OnClick(); });
}

void CustomActionGingerbreadMan::OnClick() const {
    if (isEating) return;
    SoundManager::PlaySound("P003BedRoom_Gingerbread_Man", &object());
    anim->SetTrigger("aniClick");
}

// --- Holding things

void CustomActionGingerbreadMan::EnterCustomActionHold(SandboxSlot& receiver, SandboxObject&,
                                                       SandboxBehaviour&) {
    Reach(*anim, receiver, true);
}

void CustomActionGingerbreadMan::StartCustomActionHold(SandboxSlot&, SandboxObject& giver,
                                                       SandboxBehaviour&) {
    if (!Need<SandboxObject>().isLoaded()) return;
    if (auto* person = Characters::DeployersGenerator::Of(giver); person && giver.variety == "Adult")
        person->isFromList = false;
    SoundManager::PlaySound("Common_Take", soundsTF.get());
}

void CustomActionGingerbreadMan::EndCustomActionHold(SandboxSlot& receiver, SandboxObject&,
                                                     SandboxBehaviour& behaviour) {
    // What was only near the hand may leave after it has taken something else.
    if (behaviour.lastStatus() == BehaviourStatus::Started || receiver.objectCount() == 0)
        Reach(*anim, receiver, false);
}

// --- Eating

void CustomActionGingerbreadMan::StartCustomActionFeed(SandboxSlot&, SandboxObject&,
                                                       SandboxBehaviour& behaviour) {
    if (SandboxObject* food = Feeding::TakeFood(behaviour, isEating))
        SandboxWorld::instance()->Start(Eat(food));
}

Routine CustomActionGingerbreadMan::Eat(Ref<SandboxObject> food) {
    isEating = true;
    food->object().active(false);
    anim->SetTrigger("aniEat");
    SoundManager::PlaySound(Feeding::SoundOf(*food), &object());
    PlayAtMouth(Feeding::ParticleOf(*food));
    co_await Seconds(2);
    if (leaving()) co_return;
    PlayAtMouth("NpcEatHappy");
    SoundManager::PlaySound("Particle_DressUp", soundsTF.get());
    isEating = false;
    if (food) Feeding::Consume(*food);
}

void CustomActionGingerbreadMan::PlayAtMouth(std::string_view effect) const {
    const auto played = Function::PlayParticleOnSandObject(
        fmt::format("Particles/Prefabs/Common/Npc/{}.prefab", effect), object(), 999);
    if (played) played->localPosition(Vec2(mouthTF->localPosition()));
}

}  // namespace game::Sandbox
