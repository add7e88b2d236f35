// An instrument of the party's band. It is heard while its look plays; its look "Stop" sleeps.
#pragma once

#include "game/props/common/switch_active_child.h"
#include "game/props/party/musical_instruments_manager.h"

namespace game::MusicalInstruments {

class MusicalInstrumentsCustomAction final : public Component {
 public:
    Ref<Sandbox::SwitchActiveChild> switchActiveChild;
    MusicalInstrument category = MusicalInstrument::piano;
    // Where its track is heard.
    Ref<SceneObject> soundsTF;

    FIELDS(switchActiveChild, category, soundsTF)

    void ChangeState(bool isOpen);
    // The stage's music begins.
    void StopInstruments();

    void OnCreate() override;

 private:
    bool isStopped() const { return switchActiveChild->object().FindChild("Stop")->active(); }
};

}  // namespace game::MusicalInstruments
