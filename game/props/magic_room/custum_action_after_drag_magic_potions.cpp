#include "game/props/magic_room/custum_action_after_drag_magic_potions.h"

#include "game/characters/people/deployers_generator.h"
#include "game/characters/people/npc_manager.h"
#include "game/props/magic_room/paint_skin.h"
#include "game/sandbox/touch/track_interact.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

using namespace Characters;

COMPONENT(CustumActionAfterDragMagicPotions, "CustumActionAfterDragMagicPotions");

namespace {

// The face of a frog is the first one, that of a pig the second.
void ShowFace(const SceneObject& person, std::string_view face, bool shown) {
    person.NeedBelow("MagicPotionParticle2").NeedPath(face).active(shown);
}

// Flies or hearts around the face, instead of those from another potion.
void PlayAroundFace(const SceneObject& person, std::string_view effect) {
    constexpr float seconds = 180;
    SceneObject& place = person.NeedBelow("MagicPotionParticle");
    for (int i = 0; i < place.childCount(); i++) Destroy(place.child(i));
    PlayPar(effect, place, seconds);
}

}  // namespace

void CustumActionAfterDragMagicPotions::StartCustomActionDrag(SandboxSlot&, SandboxObject&,
                                                              SandboxBehaviour&) {
    bottleCapGO->active(false);
    _receivers.clear();
}

void CustumActionAfterDragMagicPotions::EndCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    bottleCapGO->active(true);
}

void CustumActionAfterDragMagicPotions::EnterCustomActionContact(SandboxSlot& receiver, SandboxObject& giver,
                                                                 SandboxBehaviour&) {
    const SandboxObject& who = *receiver.sandboxObject();
    if (who.variety == "Pet") {
        TrackInteract(giver, who.path);
        PlayPar("MagicBuling", who.mainSlot()->object().NeedPath("ItemsOnBody/effects"));
    } else if (const DeployersGenerator* person = HeadOf(receiver)) {
        if (_receivers.insert(who.object().name()).second) TrackInteract(giver, who.path);
        WorkOn(*person);
    }
}

void CustumActionAfterDragMagicPotions::WorkOn(const DeployersGenerator& person) const {
    const SandboxObject& who = *person.sandboxObject();
    const SceneObject& body = who.object();
    SkeletonChange& skeleton = person.Need<NpcManager>().sc;
    const auto becomeUgly = [&](std::string_view face, std::string_view effect, const std::string& sound) {
        SoundManager::PlaySound(sound, &who.soundTransform());
        ShowFace(body, face, true);
        PlayAroundFace(body, effect);
    };
    const auto becomeBeautiful = [&](std::string_view effect) {
        SoundManager::PlaySound(magictransformSoundEventName, &who.soundTransform());
        for (const char* face : {"Sprite1", "Sprite2"}) ShowFace(body, face, false);
        PlayAroundFace(body, effect);
    };

    const std::string_view potion = object().name();
    if (potion == "MagicPotions_P007_001") becomeUgly("Sprite1", "BeUgly001", flySoundEventName);
    if (potion == "MagicPotions_P007_002") becomeUgly("Sprite2", "BeUgly002", disfigureSoundEventName);
    if (potion == "MagicPotions_P007_003") skeleton.ChangeAdult(true, true);
    if (potion == "MagicPotions_P007_004") becomeBeautiful("BeBeautiful001");
    if (potion == "MagicPotions_P007_005") becomeBeautiful("BeBeautiful002");
    if (potion == "MagicPotions_P007_006") skeleton.ChangeMermaid(true, true);
    if (potion == "MagicPotions_P007_007") skeleton.ChangeAdult(false, true);
    if (potion == "MagicPotions_P007_008") skeleton.ChangeMermaid(false, true);
}

}  // namespace game::Sandbox
