#include "game/services/ktasc_helper.h"

#include <utility>

#include "engine/base/log.h"
#include "game/foundation/coroutine_manager.h"
#include "game/foundation/data_page.h"
#include "game/services/sc_utils.h"

namespace game {

COMPONENT(KTASCHelper, "KTASCHelper");

void KTASCEvent::AddOwnMembers(Value::Record& json) const {
    const Ref<KTASCHelper> helper = KTASCHelper::Instance();
    if (action == SC_EVENT_CONFVERSION_UPDATE && helper && helper->getABTestConfVersion)
        json.emplace_back("$props", Value::Record{{"group_conf_version", helper->getABTestConfVersion()}});
    json.emplace_back("scene", scene);
}

void KTASCEvent::Reset() {
    SablecrestEvent::Reset();
    scene = "None";
}

void KTASCHelper::Track(const std::string& eventName, const Values& parameters) {
    if (const Ref<KTASCHelper> helper = Instance()) return helper->AnyHelper::Track(eventName, parameters);
    SCLog("[Sablecrest]SC未正确初始化，请在游戏启动调用SablecrestHelper.Init，此次操作将不做统计");
}

void KTASCHelper::Initialize(std::function<std::string()> scene,
                             std::function<int(const std::string&)> getSCLevel,
                             std::function<bool()> isReadyToSendSC) {
    if (!scene) SCLogError("[Sablecrest]请传入getMapMethod");
    getSCScene = std::move(scene);
    AnyHelper::Initialize(std::move(getSCLevel), std::move(isReadyToSendSC));
}

std::string KTASCHelper::GetScSceneDisplay() {
    const std::string scene = getSCScene ? getSCScene() : "";
    return scene.empty() ? "None" : scene;
}

std::shared_ptr<Sablecrest::SablecrestEvent> KTASCHelper::CreateEvent(const std::string& name,
                                                                      const Values& values) {
    auto event = AnyHelper::CreateEvent(name, values);
    static_cast<KTASCEvent&>(*event).scene = GetScSceneDisplay();
    return event;
}

// Nobody knew the page when the first events came.
void KTASCHelper::RefreshCachedSC() {
    AnyHelper::RefreshCachedSC();
    for (const auto& event : ReuseDelaySCEvents()) {
        static_cast<KTASCEvent&>(*event).scene = GetScSceneDisplay();
        event->level = GetScLevel();
    }
}

static Routine StartServices() {
    if (const Ref<KTASCHelper> helper = KTASCHelper::Instance()) {
        helper->Initialize([] { return NameOf(DataPage::instance().currentPage()); },
                           [](const std::string&) { return 0; }, [] { return true; });
        helper->TriggerAppStartEvent();
    }
    co_await NextFrame();
    SCUtils::Instance();
}

void InitSC::Initialize() {
    if (std::exchange(_isInitialized, true)) return;
    Log("SCInit");
    CoroutineManager::Instance().DoAction(StartServices());
}

}  // namespace game
