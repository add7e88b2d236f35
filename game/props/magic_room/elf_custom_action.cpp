/*
 * Moves the elf up to endPosY with a sound, when it starts out unheld or is set on the ground.
 * Taking it up, sleep and the end of its stay on the ground stop the flight.
 */
#include "game/props/magic_room/elf_custom_action.h"

#include <algorithm>

#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(ElfCustomAction, "ElfCustomAction");

void ElfCustomAction::OnFirstFrame() {
    const SandboxSlot* slot = Need<SandboxObject>().belongSlot.get();
    // An elf without a slot flies too; in any slot but these two it stays seated.
    if (slot && slot->slotTag != SandboxSlot::SlotTag::Ground &&
        slot->slotTag != SandboxSlot::SlotTag::Platform)
        return;
    Fly(object().worldPosition().y);
}

void ElfCustomAction::StartCustomActionAfterGround(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    Fly(object().worldPosition().y);
}

void ElfCustomAction::Fly(float curY) {
    if (curY >= endPosY) return;
    tween_.Kill();
    const Ref<SceneObject> sounds = Need<SandboxObject>().soundTransform();
    SoundManager::PlaySound(flySoundEventName, sounds.get());
    // The time shrinks with the way left, but not below half: with endPosY 4 and dur 2, it takes 2
    // seconds from 0, and 1 instead of 0.5 from 3.
    const float seconds = std::max(dur * (endPosY - curY) / endPosY, dur * 0.5f);
    tween_ = MoveYTo(object(), endPosY, seconds, In::World)
                 .Ease(easeCurve)
                 .OnEnded([sounds, stop = flySoundEventName + "_Stop"] {
                     SoundManager::PlaySound(stop, sounds.get());
                 });
}

}  // namespace game::Sandbox
