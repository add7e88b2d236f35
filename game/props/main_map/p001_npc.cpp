/*
 * Takes the giver role in drag, hold, sit and sleep away from people on the map, and lets the one
 * named Npc108 bob: waves are laid one unit above its place, then a routine steps the bobbing once
 * a frame.
 */
#include "game/props/main_map/p001_npc.h"

#include "game/sandbox/behaviours/sandbox_behaviour_swimming.h"

namespace game {

COMPONENT(P001Npc, "P001Npc");

void P001Npc::OnCreate() {
    // The base lifts the masks below this object, so an override has to call it.
    P001Spine::OnCreate();
    // Everybody only stands about here.
    auto& configs = Need<Sandbox::SandboxObject>().configs;
    configs.drag.isGiver = configs.hold.isGiver = configs.sit.isGiver = configs.sleep.isGiver = false;
}

void P001Npc::OnFirstFrame() {
    if (object().name() != "Npc108") return;
    auto& swimmer = Need<Sandbox::SandboxObject>();
    PlaySwimmingAnimation(swimmer, swimmer.localPosition() + Vec2(0, 1));
}

void P001Npc::PlaySwimmingAnimation(Sandbox::SandboxObject& giver, Vec2 targetLocalPosition) {
    Sandbox::SandboxBehaviourSwimming::MakeWaves(giver, targetLocalPosition);
    bobbing_.Add(giver);
    Start(UpDownAnimation());
}

Routine P001Npc::UpDownAnimation() {
    for (;;) {
        bobbing_.Step(Need<Sandbox::SandboxObject>(), false);
        co_await NextFrame();
    }
}

}  // namespace game
