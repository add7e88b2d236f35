#include "game/props/party/musical_instruments_custom_action.h"

#include "engine/base/log.h"
#include "game/foundation/notification_center.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::MusicalInstruments {

using Framework::NotificationCenter;

COMPONENT(MusicalInstrumentsCustomAction, "MusicalInstruments.MusicalInstrumentsCustomAction");

void MusicalInstrumentsCustomAction::OnCreate() {
    LogError("MusicalInstruments : {} Awake", NameOf(category));
    if (Ref<SceneObject>* place = MusicalInstrumentsManager::instance().soundsOf(category)) *place = soundsTF;
    switchActiveChild->onSwitch.Add(this, [this](int) { ChangeState(!isStopped()); });
    NotificationCenter::AddObserver(NotificationName::OnPlayStageBgm, this,
                                    [this](auto...) { StopInstruments(); });
}

void MusicalInstrumentsCustomAction::ChangeState(bool isOpen) {
    if (isOpen)
        NotificationCenter::Post(NotificationName::OnPlayInstruments,
                                 Ref<MusicalInstrumentsCustomAction>(this));
    MusicalInstrumentsManager::instance().ChangeMusicalInstrumentState(category, isOpen);
}

void MusicalInstrumentsCustomAction::StopInstruments() {
    if (isStopped()) return;
    switchActiveChild->Switch();
    Need<Sandbox::SandboxObject>().Save();
}

}  // namespace game::MusicalInstruments
