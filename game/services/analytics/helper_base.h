// Tells the makers what happens in the game. A game derives its own helper:
//
//     class KTASCHelper : public HelperBase<KTASCHelper, SablecrestMessage, KTASCEvent>
//     KTASCHelper::Instance()->Track("leave", {"P003", 12.5});
//
// Events wait until the game allows sending; then all that came meanwhile goes out every two seconds, as one
// signed message. What does not arrive is kept by BrokenNetworkLog.
#pragma once

#include <chrono>
#include <functional>
#include <list>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/foundation/singletons.h"
#include "game/services/analytics/sablecrest_message.h"
#include "game/services/analytics/sc_event.h"

namespace game::Sablecrest {

// What the helpers of all games have in common.
class AnyHelper : public AnyMonoSingleton {
 public:
    using Values = std::vector<Value>;
    using Date = std::chrono::system_clock::time_point;

    static constexpr const char* SESSION_INDEX_KEY = "SessionIndex";
    static constexpr const char* SESSION_OVER_KEY = "SessionOver";
    // Whoever comes back within so many seconds still plays the same session.
    static constexpr int64_t SESSION_INTERUPTION_THRESHOLD = 60;

    // --- The beginning

    // Sending begins when the game is ready. Refused, with an error line, while the settings name no server.
    // The version may be left out, and is then made of the game's own.
    void Initialize(std::function<int(const std::string& action)> getSCLevel,
                    std::function<bool()> isReadyToSendSC,
                    std::function<std::string()> getABTestConfVersion = {});
    // Begins the first session.
    virtual void TriggerAppStartEvent() { OnPause(false); }

    bool IsInitialized() const { return isInitialized; }
    bool IsSCReady() const { return isSCReady; }
    virtual bool IsSablecrestEnabled() const { return true; }

    // --- Events

    // Sent with the next message. When too many wait already, it is dropped.
    void Track(const std::string& name, const Values& values = {});
    // Sent at once, if anything may be sent yet.
    void TrackJust(const std::string& name, const Values& values = {});
    // More may follow what is always told of an advert.
    void TrackAds(const std::string& name, int actionID, int originID, AdsFailReason failed,
                  const Values& more = {});
    void TrackPayEvent(const std::string& revenue, const std::string& currencyCode,
                       const std::string& revenueUsd, const std::string& skuId, const std::string& skuName);
    // Tells which shop a new player came from, once.
    void TrackDomesticActiveUser(const std::string& channel);

    // Those that wait, and the message that they will go with.
    const std::vector<std::shared_ptr<SablecrestEvent>>& ReuseDelaySCEvents() const {
        return _reuseDelaySCEvents;
    }
    SablecrestMessage& ReuseSCMessage() const { return *_reuseSCMessage; }

    // Which group of players this is, if their games differ; otherwise the game's version tells.
    std::function<std::string()> getABTestConfVersion;

    // --- Small helpers

    std::string GetConfVersion() const;
    // "1.2.3" is "1230".
    static std::string GetBaseConfVersion(std::string version);
    // Like "GMT+08:00".
    static std::string GetLocalTimeZone();
    static Date ConvertFromUnixTimestamp(double seconds);
    static int64_t ConvertToUnixTimestamp(Date date);
    // Are they on different days?
    static bool CheckDateChange(Date one, Date other);

    // What waited is sent as if it were told today.
    std::string ReplaceConfVersion(std::string json) const;
    std::string ReplaceDeviceID(std::string json) const;

    void Init() override;
    void Dispose() override;
    void OnFrame() override;
    void OnPause(bool paused) override;

 protected:
    explicit AnyHelper(std::unique_ptr<SablecrestMessage> message) : _reuseSCMessage(std::move(message)) {}

    // Is this the one in use?
    virtual bool IsInUse() const = 0;
    virtual std::shared_ptr<SablecrestEvent> NewEvent() const = 0;

    virtual std::shared_ptr<SablecrestEvent> CreateEvent(const std::string& name, const Values& values);
    // Ends the session, and keeps what can't be sent any more for the next start.
    void TakeLeave();
    // Brings what waited up to date, right before it is sent.
    virtual void RefreshCachedSC();
    // What the first and the last event of a session tell beside the time.
    virtual Values LoginValues() const { return {}; }
    virtual Values BackgroundValues() const { return {}; }
    int LevelOf(const std::string& action) const { return getSCLevel ? getSCLevel(action) : 0; }

    // Nothing unless the settings have the log on. No line holds the device's id or a signature.
    static void SCLog(const std::string& text);
    static void SCLogError(const std::string& text);

 private:
    bool CheckSCReady() const { return isInitialized && (!isReadyToSendSC || isReadyToSendSC()); }
    static bool IsNativeSDKInitialized();
    Routine WaitReadyToSendSC();

    // Says whether events count at all.
    bool MayTrack();
    bool IsUIDValid() const;
    void CheckEmptyUIDTrigger();
    void AddDelayEvent(const std::string& name, const Values& values);
    void LogEvent(const char* what, SablecrestEvent& event) const;
    static int64_t GetSeq();

    void TimeSend();
    // Takes the events into one message.
    std::string Pack(std::vector<std::shared_ptr<SablecrestEvent>> events);
    void Send(std::vector<std::shared_ptr<SablecrestEvent>> events);
    Routine Deliver(std::string json);
    Routine Post(std::string json, int attempt);
    Routine CheckAndResend(std::string json, int attempt);
    Routine Resend(std::string json);
    Routine SendDomesticActiveUser(std::string channel);

    Routine WatchTheClock();
    void OnTickBySecond(Date second);
    void BeginSession();
    void EndSession();
    void UpdateSessionIndex();
    void TrackSessionRecord(int64_t seconds);
    double SessionSeconds() const;

    std::function<int(const std::string&)> getSCLevel;
    std::function<bool()> isReadyToSendSC;

    float costTime = 0;
    int onApplicationPauseNum = 1;
    Date firstOnApplicationPauseTime, sessionStartTime;
    bool isSCReady = false, isInitialized = false, isSendDomesticActiveUser = false;
    const std::unique_ptr<SablecrestMessage> _reuseSCMessage;
    std::vector<std::shared_ptr<SablecrestEvent>> _reuseDelaySCEvents;
    // Messages that are on their way for the first time.
    std::list<std::string> underWay_;

    // While the host knows no id: since when, and for how long before that. After half a minute nothing is
    // sent any more.
    std::optional<double> emptyUIDSince_;
    double emptyUIDSeconds_ = 0;
    bool isEmptyUIDUser = false;
};

template <class THelper, class TMessage, class TEvent>
using HelperSingleton = MonoSingleton<THelper, AnyHelper>;

template <class THelper, class TMessage, class TEvent>
class HelperBase : public HelperSingleton<THelper, TMessage, TEvent> {
 protected:
    HelperBase() : HelperSingleton<THelper, TMessage, TEvent>(std::make_unique<TMessage>()) {}

    bool IsInUse() const override { return THelper::Instance() == this; }
    std::shared_ptr<SablecrestEvent> NewEvent() const override { return std::make_shared<TEvent>(); }

 private:
    void OnQuit() override {
        this->TakeLeave();
        HelperSingleton<THelper, TMessage, TEvent>::OnQuit();
    }
};

}  // namespace game::Sablecrest
