/*
 * Turns two keys into events that hide and show the interface. UAVideoHelper asks the keys in each
 * frame and calls UAVideoUISystem, which sends the event through its architecture. Agents listen
 * on the architecture they name themselves, so they hear it only if that is the same one.
 */
#include "game/panels/ua_video_helper.h"

#include "engine/base/log.h"
#include "engine/input/keys.h"
#include "game/foundation/kept.h"

namespace game {

COMPONENT(UAVideoHelper, "UAVideoHelper");

void UAVideoHelper::OnFirstFrame() { Scenes::Keep(&object()); }

void UAVideoHelper::OnFrame() {
    // Before the first page there is nothing to hide.
    UAVideoUISystem* system = UAVideoUISystem::Instance();
    if (!isEnable || !system) return;
    // With both keys held, the show event is sent last. A key held over several frames sends its
    // event again in each, so listeners must bear repeats.
    if (Keys::Held("f1")) system->HideUI();
    if (Keys::Held("f2")) system->ShowUI();
}

void UAVideoUISystem::Init() {
    instance = this;
    helperScript = FindOrKeep<UAVideoHelper>("UAVideoHelper");
}

void UAVideoUISystem::HideUI() {
    Log("隐藏UI");
    architecture().SendEvent<UAVideoHelperEvents::CallHideUIEvent>();
}

void UAVideoUISystem::ShowUI() {
    Log("显示UI");
    architecture().SendEvent<UAVideoHelperEvents::CallShowUIEvent>();
}

// Needs a system whose Init has run, since Instance is null until then and is not checked here.
void UAVideoHelperAgent::OnFirstFrame() {
    Architecture& architecture = GetArchitecture();
    UAVideoUISystem::Instance()->Register(this);
    architecture.On<HideUI>().Add(this, [this](const HideUI& event) { OnCallHideUI(event); });
    architecture.On<ShowUI>().Add(this, [this](const ShowUI& event) { OnCallShowUI(event); });
}

void UAVideoHelperAgent::OnDestroy() {
    Architecture& architecture = GetArchitecture();
    UAVideoUISystem::Instance()->Unregister(this);
    // The handlers hold this agent's address, so they have to go before the agent does.
    architecture.On<HideUI>().Remove(this);
    architecture.On<ShowUI>().Remove(this);
}

}  // namespace game
