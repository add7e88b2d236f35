#include "game/props/pets/creature.h"

#include <fmt/format.h>

#include "game/frame/pages/function.h"
#include "game/props/pets/custom_action_after_place_pet_toilet.h"
#include "game/props/pets/pet_shit.h"
#include "game/sandbox/behaviours/feeding.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

void Creature::Poop(std::string_view path, const std::string& kind, const SceneObject& toilet,
                    Vec2 creature) {
    SandboxObject* poo = SandboxObjectManager::CreateObject(path, &SandboxWorld::instance()->object());
    if (!poo) return;
    const Vec2 place = toilet.Need<CustomActionAfterPlacePetToilet>().GetRandomShitPos(creature);
    poo->localScale({1, 1});
    poo->object().worldPosition(place);
    poo->Need<PetShit>().PoopShit(kind);
    SandboxBehaviour::PutDown(*poo, place);
    SandboxObjectManager::MarkObjectCreatedType(*poo, CreatedType::New);
}

namespace {

void PlayAtMouth(SceneObject& creature, std::string_view effect) {
    constexpr int inFront = 999;
    const Ref<SceneObject> played = Function::PlayParticleOnSandObject(
        fmt::format("Particles/Prefabs/Common/{}.prefab", effect), creature, inFront);
    if (played) played->worldPosition(Vec2(creature.NeedBelow("Mouth").worldPosition()));
}

Routine Enjoy(Ref<SandboxObject> eater, bool isBadFood) {
    co_await Seconds(2);
    if (!eater) co_return;
    PlayAtMouth(eater->object(), isBadFood ? "Pet/PetEatUnHappy" : "Npc/NpcEatHappy");
    SoundManager::PlaySound(isBadFood ? "P004Garden_BadFood" : "Particle_DressUp", &eater->soundTransform());
}

}  // namespace

void Creature::Taste(SandboxObject& eater, const SandboxObject& food) {
    SoundManager::PlaySound(Feeding::SoundOf(food), &eater.soundTransform());
    PlayAtMouth(eater.object(), "Npc/" + Feeding::ParticleOf(food));
    SandboxWorld::instance()->Start(Enjoy(eater, food.configs.feed.isBadFood));
}

}  // namespace game::Sandbox
