// Countdowns that go on only while the game runs, also over several runs:
// OnlineTimerManager::instance()->AddTimer(TimerName::OnlineRewards, 300).
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/foundation/ordered_dictionary.h"

namespace game {

using namespace engine;

struct TimerName {
    static constexpr const char* OnlineRewards = "OnlineRewards";
};

class OnlineTimerManager final : public Component {
 public:
    struct Timer {
        // Without a comma.
        std::string name;
        // When it was added, in seconds since 1970.
        double startTime = 0;
        // How many seconds are left; less than 0 some time after the end.
        double duration = 0;
        bool isExpired = false;
    };

    // Made when it is first asked for.
    static Ref<OnlineTimerManager> instance();
    static void Initialize() { instance(); }

    // With the timer's name: once at its end, and in each frame until then.
    Event<const std::string&> onTimerExpired, onTimerUpdated;

    // Takes the place of one of the same name.
    void AddTimer(const std::string& timerName, double duration);
    // Throws when there is none.
    Timer& GetTimer(const std::string& timerName) { return *_timerDict[timerName]; }
    void RemoveTimer(const std::string& timerName);
    bool ContainsTimer(const std::string& timerName) const { return _timerDict.ContainsKey(timerName); }
    // In seconds, and never less than 0.
    double GetRemainingTime(const std::string& timerName);
    std::vector<std::string> GetTimerNameList() const;

    void OnCreate() override;
    void OnFrame() override;
    void OnFocus(bool focused) override;
    void OnQuit() override { Save(); }

 private:
    void Save() const;

    OrderedDictionary<std::string, std::shared_ptr<Timer>> _timerDict;
};

}  // namespace game
