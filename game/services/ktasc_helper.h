// What the makers learn of how the game is played: KTASCHelper::Track("leave", {"P003", 12.5}).
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/services/analytics/helper_base.h"

namespace game {

// Also tells on which page it happened.
class KTASCEvent final : public Sablecrest::SablecrestEvent {
 public:
    // The player was put into a group whose game differs.
    static constexpr const char* SC_EVENT_CONFVERSION_UPDATE = "getGroup";

    std::string scene = "None";

    void Reset() override;

 private:
    void AddOwnMembers(Value::Record& json) const override;
};

class KTASCHelper final
    : public Sablecrest::HelperBase<KTASCHelper, Sablecrest::SablecrestMessage, KTASCEvent> {
 public:
    // What the last and the first event of a session tell beside the time.
    std::function<Values()> getBackgroundSCParams, getLoginSCParams;
    // Where the child is.
    static inline std::function<std::string()> getSCScene;

    // Pages are given by their names.
    static void Track(const std::string& eventName, const Values& parameters = {});

    void Initialize(std::function<std::string()> scene, std::function<int(const std::string&)> getSCLevel,
                    std::function<bool()> isReadyToSendSC);

    static std::string GetScSceneDisplay();
    int GetScLevel() const { return LevelOf(""); }

 private:
    std::shared_ptr<Sablecrest::SablecrestEvent> CreateEvent(const std::string& name,
                                                             const Values& values) override;
    void RefreshCachedSC() override;
    Values LoginValues() const override { return getLoginSCParams ? getLoginSCParams() : Values(); }
    Values BackgroundValues() const override {
        return getBackgroundSCParams ? getBackgroundSCParams() : Values();
    }
};

class InitSC {
 public:
    // Starts the statistics and the play clocks, once.
    static void Initialize();
    static bool isInitialized() { return _isInitialized; }

 private:
    static inline bool _isInitialized = false;
};

}  // namespace game
