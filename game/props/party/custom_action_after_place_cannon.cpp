#include "game/props/party/custom_action_after_place_cannon.h"

#include <fmt/format.h>

#include "engine/drawing/particle_system.h"
#include "engine/scene/scenes.h"
#include "engine/skeleton/skeleton_body.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sound/sound_manager.h"

namespace game {

using namespace Sandbox;

COMPONENT(CustomActionAfterPlaceCannon, "CustomActionAfterPlaceCannon");

void CustomActionAfterPlaceCannon::OnFirstFrame() {
    skeletonAnimation->Play("aniOpenIdle", true);
    if (!lightMat || !lightMeshRenderer) return;
    const Ref<Texture> picture = lightMeshRenderer->material().GetTexture("_MainTex");
    lightMeshRenderer->materials = {lightMat->Copy()};
    lightMeshRenderer->materials[0]->Set("_MainTex", picture);
}

float CustomActionAfterPlaceCannon::GetAniamtionDuration(std::string_view aniname) const {
    const auto& body = skeletonAnimation->Need<SkeletonBody>();
    const int clip = body.FindClip(aniname);
    return clip < 0 ? 0 : body.ClipLength(clip);
}

void CustomActionAfterPlaceCannon::PlaySound(std::string_view name) const {
    SoundManager::PlaySound(name, soundsTF.get());
}

Routine CustomActionAfterPlaceCannon::Play(std::string animation) const {
    skeletonAnimation->Play(animation);
    co_await Seconds(GetAniamtionDuration(animation));
}

void CustomActionAfterPlaceCannon::StartCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject& giver,
                                                               SandboxBehaviour& behaviour) {
    // What it has coughed up lies there on later days, too.
    if (behaviour.isDeserializing() && giver.variety != "CannonBall") return;
    Start(Fire(receiver, giver));
}

Routine CustomActionAfterPlaceCannon::Fire(Ref<SandboxSlot> barrel, Ref<SandboxObject> load) {
    co_await Seconds(0.3);
    co_await Play("aniClose");
    // A child may have taken it out again.
    const auto isLoaded = [&] { return load && barrel && load->belongSlot == barrel; };
    if (isLoaded()) {
        load->object().active(false);
        const bool isBall = load->variety == "CannonBall";
        if (isBall) {
            PlaySound(successSoundEventName);
            PlaySound(cannonballSoundEventName);
            PlaySound(fireworkSoundEventName);
        } else {
            PlaySound(failSoundEventName);
        }
        co_await Seconds(0.2);
        co_await Play(isBall ? "aniLaunch" : "aniNullLaunch");
        if (load && isBall) {
            const std::string name = load->object().name(), number = name.substr(name.size() - 2);
            SandboxObjectManager::ResetObjectData(*load, true, true);
            Destroy(&load->object());
            if (SceneObject* sky = Scenes::Find("FireWorkPos"))
                Function::PlayParticleOnSandObject(
                    fmt::format("Particles/Prefabs/P005Party/P005_BombFirewok0{}.prefab", number), *sky, 100,
                    5);
        } else if (load) {
            load->object().active(true);
            BlackSmoke->NeedBelow<ParticleSystem>().Play();
        }
        co_await Seconds(0.2);
    }
    co_await Play("aniOpen");
    skeletonAnimation->Play("aniOpenIdle", true);
}

}  // namespace game
