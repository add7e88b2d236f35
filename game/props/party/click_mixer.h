// The party's mixer: a button for each look of the stage, and a turntable that switches the music bars on and
// off.
#pragma once

#include <vector>

#include "engine/animation/animator.h"
#include "game/props/party/audio_map_data_handler.h"
#include "game/props/party/change_stage.h"

namespace game {

class ClickMixer final : public Component, public Sandbox::IObjectSerializable {
 public:
    // Each has a slot, and two looks: chosen, and not.
    std::vector<Ref<SceneObject>> Buttons;
    // Its record, which turns while the music shows on the stage. A tap on it changes that.
    Ref<Sandbox::SandboxSlot> Down;
    Ref<Animator> record;

    // The stage that is chosen, from 0 on.
    int CurrentIndex = 0;

    FIELDS(Buttons, Down, record)

    void SwitchStage(int index);

    void OnFirstFrame() override;
    void Serialize() override;
    void Deserialize() override;

 private:
    std::string key() const;

    Ref<ChangeStage> _ChangeStage;
    bool CanClick = true;
};

}  // namespace game
