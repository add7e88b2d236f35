#include "game/props/garden/custom_action_after_place_flower.h"

#include "game/frame/pages/function.h"
#include "game/sound/sound_manager.h"

namespace game {

COMPONENT(CustomActionAfterPlaceFlower, "CustomActionAfterPlaceFlower");

void CustomActionAfterPlaceFlower::StartCustomActionAfterPlace(Sandbox::SandboxSlot&, Sandbox::SandboxObject&,
                                                               Sandbox::SandboxBehaviour&) {
    if (type == None) return;
    SoundManager::PlaySound(type == Pot ? "P103Planting_FlowerPot" : "P103Planting_FlowerVase", &object());
    const auto played =
        Function::PlayParticleOnSandObject(type == Pot ? "Particles/Prefabs/P103/P103_Flowerpot.prefab"
                                                       : "Particles/Prefabs/P103/P103_Vase.prefab",
                                           object(), sortingLayer);
    if (played && parPos) played->worldPosition(Vec2(parPos->worldPosition()));
}

}  // namespace game
