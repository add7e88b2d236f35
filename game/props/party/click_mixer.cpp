#include "game/props/party/click_mixer.h"

#include "engine/scene/scenes.h"
#include "game/foundation/notification_center.h"
#include "game/sandbox/records/memory.h"

namespace game {

using namespace Sandbox;

COMPONENT(ClickMixer, "ClickMixer");

void ClickMixer::OnFirstFrame() {
    for (int i = 0; i < static_cast<int>(Buttons.size()); i++) {
        Buttons[i]->Need<SandboxSlot>().onClick().Add(this, [this, i] {
            if (i == CurrentIndex) return;
            SwitchStage(i);
            Framework::NotificationCenter::Post(NotificationName::OnStageChanged, i);
            Save(*this);
        });
    }
    _ChangeStage = Scenes::Find("Stage_P005")->Need<ChangeStage>();
    Down->onClick().Add(this, [this] {
        auto& bars = _ChangeStage->object().NeedBelow<AudioMapDataHandler>();
        bars.BeginPlay = !bars.BeginPlay;
        record->Play(bars.BeginPlay ? "Turns" : "Still");
    });
    SwitchStage(CurrentIndex);
}

void ClickMixer::SwitchStage(int index) {
    if (!std::exchange(CanClick, false)) return;
    for (int i = 0; i < static_cast<int>(Buttons.size()); i++) {
        Buttons[i]->child(0)->active(i == index);
        Buttons[i]->child(1)->active(i != index);
    }
    CurrentIndex = index;
    _ChangeStage->ChangeStageData(index + 1);
    CanClick = true;
}

std::string ClickMixer::key() const {
    return Need<SandboxObject>().mainSlot()->object().name() + "_ClickMixer";
}

void ClickMixer::Serialize() { Extensions::UpdateExtraData(RecordOf(object()), key(), CurrentIndex); }

void ClickMixer::Deserialize() {
    const int kept = Extensions::GetExtraData<int>(RecordOf(object()), key()).value_or(CurrentIndex);
    if (kept != CurrentIndex && kept >= 0 && kept < std::ssize(Buttons)) SwitchStage(kept);
}

}  // namespace game
