#include "game/props/party/dolphin_move.h"

#include "engine/motion/sequence.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(DolphinMove, "DolphinMove");

void DolphinMove::OnFirstFrame() {
    Sequence().Wait(IdleTime).Call([this] { Jump(); }).Loop(Endless).Id("P005DolphinMove").Owner(*this);
}

void DolphinMove::Jump() {
    SoundManager::PlaySound("P005Party_Dive_Dolphin", &object());
    DolphinSpine->Play("aniJump");
    DolphinSpine->Queue("aniIdle", true);
}

}  // namespace game::Sandbox
