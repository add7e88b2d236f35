/*
 * Measures play time with three marks on a steady clock: for the small game, for the page, and for
 * the total. Settling adds the time since a mark to its counter and moves the mark to now;
 * starting anew moves the marks without counting. Pauses and adverts settle when they begin and
 * start anew when they end. Page and small game times stay in memory, while the total is added to
 * the preferences. Apart from the clocks, a routine asks a server whether the game is offered here
 * and quits it if not.
 */
#include "game/services/sc_utils.h"

#include <algorithm>
#include <cmath>

#include <fmt/core.h>

#include "engine/app/app.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/network/web_request.h"
#include "engine/storage/preferences.h"
#include "game/bridge/pv_native.h"
#include "game/bridge/server_addresses.h"
#include "game/foundation/setting_asset.h"

namespace game {

COMPONENT(SCUtils, "SCUtils");

// Steady, whatever happens to the date.
static double TakeTimeSince(double& mark) {
    // Read once, so that the end of one stretch is exactly the start of the next. With the mark at
    // 100 and now at 112.5, it returns 12.5 and leaves the mark at 112.5.
    const double now = Clock::RealNow();
    return now - std::exchange(mark, now);
}

std::chrono::system_clock::time_point SCUtils::dataTimeNow() { return Clock::Date(); }

void SCUtils::Init() {
    // The marks begin at 0; without this the first settling would count everything since the zero
    // of the clock.
    StartAnew();
    PVNative& native = PVNative::Instance();
    native.OnInterstitialStart.Add(this, [this](const std::string&) { SettleAll(); });
    native.OnInterstitialClose.Add(this, [this](const std::string&) { StartAnew(); });
    native.OnRewardedVideoStart.Add(this,
                                    [this](const std::string&, int, const std::string&) { SettleAll(); });
    native.OnRewardedVideoClose.Add(this,
                                    [this](const std::string&, int, const std::string&) { StartAnew(); });
}

void SCUtils::OnPause(bool paused) {
    if (paused)
        SettleAll();
    else
        StartAnew();
}

void SCUtils::OnQuit() {
    // In the background OnPause has settled already and the marks have not moved since, so
    // settling again would add the time away. The other two counters are not saved, so they need
    // nothing here.
    if (!App::isInBackground()) SettleTotalPlayTime();
    MonoSingleton::OnQuit();
}

void SCUtils::SettleAll() {
    SettleMiniGamePlayTime();
    SettlePagePlayTime();
    SettleTotalPlayTime();
}

void SCUtils::StartAnew() {
    // One reading for all three, so they start at the same moment. What was not settled before is
    // dropped.
    m_SessionMiniGameStartTime = m_SessionPageStartTime = m_SessionTotalStartTime = Clock::RealNow();
}

// --- Pages

void SCUtils::StartPage(const std::string& page, const std::string& lastPage) {
    m_CurrentPage = page;
    // The mark stays where it is, so the open stretch falls to the next page that is settled,
    // unless a reset comes first.
    if (lastPage.empty()) return;
    auto entry = std::ranges::find(m_PagePlayTimeDict, lastPage, &std::pair<std::string, double>::first);
    // Inserting can move the list in memory, so the iterator has to be taken anew.
    if (entry == m_PagePlayTimeDict.end()) entry = m_PagePlayTimeDict.insert(entry, {lastPage, 0});
    entry->second += TakeTimeSince(m_SessionPageStartTime);
}

void SCUtils::ResetPagePlayTime() {
    m_PagePlayTimeDict.clear();
    m_SessionPageStartTime = Clock::RealNow();
}

double SCUtils::GetPagePlayTime(const std::string& page) const {
    // Looks at settled time only. For the page that is open, call SettlePagePlayTime first, or its
    // running stretch is missing.
    const auto entry = std::ranges::find(m_PagePlayTimeDict, page, &std::pair<std::string, double>::first);
    return entry == m_PagePlayTimeDict.end() ? 0 : entry->second;
}

std::string SCUtils::GetPagePlayTimeDictString() const {
    std::string text = "{";
    // Rounds down in the text only: 12.9 is written as 12, but the list keeps the fraction.
    // Without pages the text is "{}".
    for (const auto& [page, seconds] : m_PagePlayTimeDict)
        text += fmt::format("{}:{},", page, std::floor(seconds));
    return text + "}";
}

// --- The small game

void SCUtils::StartMiniGame(const std::string& name) {
    m_MiniGameName = name;
    // What the game before had is gone from here on, so read miniGamePlayTime first. An empty name
    // does not stop the clock; the next start clears what it gathers.
    m_MiniGamePlayTime = 0;
    m_SessionMiniGameStartTime = Clock::RealNow();
}

void SCUtils::SettleMiniGamePlayTime() { m_MiniGamePlayTime += TakeTimeSince(m_SessionMiniGameStartTime); }

// --- All time

static std::string TotalTimeKey() {
    // The name of the game is part of the key, so another name begins another total. Without
    // settings the key has no prefix.
    const auto settings = SettingReader::ScriptableObject();
    return (settings ? settings->GameName : "") + "SCUtilsTotalTime";
}

void SCUtils::SettleTotalPlayTime() {
    // The mark moves even when the fraction is cut off: 12.9 adds 12, and the 0.9 is not carried
    // over. Settling often therefore counts less.
    const int seconds = static_cast<int>(TakeTimeSince(m_SessionTotalStartTime));
    const std::string key = TotalTimeKey();
    if (seconds > 0) Preferences::Set(key, Preferences::Int(key) + seconds);
}

float SCUtils::TotalPlayTime() {
    SettleTotalPlayTime();
    return static_cast<float>(Preferences::Int(TotalTimeKey()));
}

// --- Where the game is not offered

Routine SCUtils::CheckMainlandIP4GooglePlay() {
    const std::string address = Server(ServerAddresses::Instance().regionCheck, "/cn");
    if (PVNative::Instance().GetChannelName() != "GOOGLE_PLAY" || address.empty()) co_return;
    // An answer is kept, so a later start does not ask again; after a 2 it goes straight to the
    // dialog.
    while (IsMainlandIPChecked == 0) {
        const WebRequest request({.url = address, .timeout = 10, .most = 64 * 1024});
        co_await request;
        if (request.error().empty()) {
            Log("Mainland IP Checker Success : {}", request.body());
            // Exactly "2" means not offered. Any other body, even an empty one, counts as
            // elsewhere and ends the loop.
            IsMainlandIPChecked = request.body() == "2" ? 2 : 1;
        } else {
            Log("Mainland IP Checker Failed : {}", request.error());
            // The wait doubles with each failure: 30, 60, 120, 240 seconds. The count belongs to
            // the object, so another start goes on from there.
            co_await Seconds(30 * std::exp2(MainlandIPCheckTimes++));
        }
    }
    if (IsMainlandIPChecked != 2) co_return;
    Log("CheckMainlandIP4_Quit1");
    // Tells the player that the game is not available in mainland China. The game runs on until
    // the callback comes, and quits there.
    PVNative::Instance().CallAction_Void_Callback(PAVEN::PVNativeAction::ACTION_VOID_CALLBACK_DIALOG_OK, -1,
                                                  "错误|本应用暂不支持在中国大陆地区使用",
                                                  [](int, const std::string&) {
                                                      Log("CheckMainlandIP4_Quit2");
                                                      PVNative::Instance().QuitApplication();
                                                  });
}

}  // namespace game
