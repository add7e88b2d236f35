/*
 * Raises two progress values one after the other and hands each to the sprite's material. When
 * both are full it switches itself off and the food stops being a giver. The values are not reset,
 * so starting it again ends in the next frame.
 */
#include "game/spare/props/party/start_bbq.h"

#include "engine/base/clock.h"
#include "game/frame/helpers/utilities.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game {

COMPONENT(StartBBQ, "StartBBQ");

void StartBBQ::OnFirstFrame() {
    sp = object().GetBelow<SpriteRenderer>();
    const auto raw = Utilities::LoadByRelativePath<Material>("Materials/OverCook/Unlit_Overcooked.mat");
    if (sp && raw) sp->materials = {raw};
}

void StartBBQ::OnFrame() {
    if (!_BeginBBQ || !sp) return;
    // With addspeed 3 and 60 frames a second this is 1/180, so each stage takes about 180 frames.
    // addspeed must be above zero.
    const float step = Clock::Delta() / addspeed;
    if (progress1 < 1) {
        progress1 += step;
        sp->material().Set("_Progress0", progress1);
    } else if (progress2 < 1) {
        progress2 += step;
        sp->material().Set("_Progress1", progress2);
    } else {
        _BeginBBQ = false;
        if (auto* food = object().Get<Sandbox::SandboxObject>()) food->configs.feed.isGiver = false;
    }
}

}  // namespace game
