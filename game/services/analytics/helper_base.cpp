/*
 * Turns events of the game into signed JSON messages and posts them to the statistics server.
 * Track gathers events that OnFrame sends off together after each sendGapTime, while TrackJust
 * sends its event at once; until isSCReady both only fill the same list. Pack writes the events
 * through the one shared _reuseSCMessage, Deliver remembers the text while it is under way, and
 * Post tries it. What Post cannot deliver goes to BrokenNetworkLog, which later hands it back
 * through Resend. The session methods send their events on pause, on return and at midnight, and
 * keep the session's end and index in Preferences.
 */
#include "game/services/analytics/helper_base.h"

#include <algorithm>
#include <cmath>
#include <ctime>

#include <fmt/chrono.h>

#include "engine/app/app.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/base/text_parts.h"
#include "engine/base/utf8.h"
#include "engine/network/escape.h"
#include "engine/network/web_request.h"
#include "engine/storage/preferences.h"
#include "game/bridge/discreet.h"
#include "game/bridge/pv_native.h"
#include "game/bridge/release.h"
#include "game/bridge/server_addresses.h"
#include "game/foundation/crypt_utils.h"
#include "game/services/analytics/broken_network_log.h"
#include "game/services/analytics/sablecrest_setting_asset.h"

namespace game::Sablecrest {

namespace {

std::tm Local(AnyHelper::Date date) { return fmt::localtime(std::chrono::system_clock::to_time_t(date)); }

// The MD5 of the text with the appKey behind it, in lower case. It must be made from exactly what
// is sent, so Post signs only after the replacements for old messages have been done.
std::string Sign(const std::string& text) {
    return Lower(PAVEN::CryptUtils::Md5(text + SablecrestSettingAsset::InUse().appKey));
}

std::string Text(const Value& value) {
    if (value.isNothing()) return "";
    if (value.isBool()) return value.asBool() ? "True" : "False";
    if (value.isWhole()) return fmt::to_string(value.asWhole());
    return value.isNumber() ? fmt::to_string(value.asNumber()) : value.asText();
}

std::vector<Value> Joined(std::vector<Value> first, std::vector<Value> rest) {
    std::ranges::move(rest, std::back_inserter(first));
    return first;
}

// Post only chooses its log line by this; with none of the three is the message sent again.
enum class Verdict { None, Taken, Refused };

// An empty answer or {"errorCode":0} is Taken, {"errorCode":5} is Refused, and so is anything that
// is no record or cannot be read. A record without an errorCode gives None, which logs nothing.
Verdict VerdictOf(const std::string& answer) {
    if (answer.empty()) return Verdict::Taken;
    try {
        const Value parsed = ReadJson(answer);
        if (!parsed.isRecord()) return Verdict::Refused;
        const Value& code = parsed["errorCode"];
        if (code.isNothing()) return Verdict::None;
        return code == Value(0) ? Verdict::Taken : Verdict::Refused;
    } catch (const std::exception&) {
        return Verdict::Refused;
    }
}

// Gives each member of that name another value, if its old one fits.
template <class Fits>
std::string ReplaceMember(std::string json, std::string_view name, const std::string& value,
                          const Fits& fits) {
    // The search is for plain text such as "$uid":" with no blank after the colon, so it finds the
    // member at any depth, but only in JSON written without such blanks.
    const std::string before = fmt::format("\"{}\":\"", name);
    for (size_t at = json.find(before); at != json.npos; at = json.find(before, at)) {
        at += before.size();
        const size_t end = json.find('"', at);
        // By now the position is behind the opening quote, so the search moves on even when this
        // value is left alone.
        if (end == json.npos || !fits(std::string_view(json).substr(at, end - at))) continue;
        json.replace(at, end - at, value);
    }
    return json;
}

}  // namespace

// --- The beginning

void AnyHelper::Init() {
    if (!IsInUse()) return LogError("[Sablecrest]执行了多次SCHelper的初始化，请检查代码");
    firstOnApplicationPauseTime = sessionStartTime = Clock::Date();
    _reuseSCMessage->Initialize();
    BrokenNetworkLog::Initialize(
        object(), [this](std::string json) { return Resend(std::move(json)); }, [this] { return isSCReady; },
        {[this](std::string json) { return ReplaceConfVersion(std::move(json)); },
         [this](std::string json) { return ReplaceDeviceID(std::move(json)); }});
    Start(WatchTheClock());

    if (Preferences::Int("_SC_INSTALL") != 0) return;
    Preferences::Set("_SC_INSTALL", 1);
    PVNative& native = PVNative::Instance();
    // Fills tzname, which the install event reads on the next line.
    tzset();
    TrackJust(SCEvent::SC_EVENT_INSTALL,
              {native.GetQuillstatStyleDeviceType(), native.GetDeviceOSFullname(), 0, tzname[0]});
    if (!SablecrestSettingAsset::InUse().overrideSendDomesticActiveUser)
        TrackDomesticActiveUser(native.GetChannelName());
}

void AnyHelper::Dispose() {
    // Starts the count for a missing id afresh and lifts the ban, so events are taken again.
    emptyUIDSince_.reset();
    emptyUIDSeconds_ = 0;
    isEmptyUIDUser = false;
}

void AnyHelper::Initialize(std::function<int(const std::string&)> level, std::function<bool()> isReady,
                           std::function<std::string()> confVersion) {
    if (!SablecrestSettingAsset::Instance()) return;
    const SablecrestSettingAsset& settings = SablecrestSettingAsset::InUse();
    if (settings.appID.empty()) SCLogError("[Sablecrest]没有设置appID，不允许执行初始化");
    if (settings.appKey.empty()) SCLogError("[Sablecrest]没有设置appKey，不允许执行初始化");
    const bool hasServer = !settings.SablecrestUrl().empty();
    if (!hasServer) SCLogError("[Sablecrest]没有设置服务器地址，不允许执行初始化");
    // Comes after all the checks, so that every missing setting has been logged before it gives
    // up. A second call after a successful one changes nothing.
    if (settings.appID.empty() || settings.appKey.empty() || !hasServer || isInitialized) return;
    isInitialized = true;
    getSCLevel = std::move(level);
    isReadyToSendSC = std::move(isReady);
    if (confVersion) getABTestConfVersion = std::move(confVersion);
    if (!getSCLevel) SCLogError("[Sablecrest]请传入getSCLevelMethod");
    Start(WaitReadyToSendSC());
}

bool AnyHelper::IsNativeSDKInitialized() {
    return PVNative::Instance().CallAction_Retstr(PAVEN::PVNativeAction::_ACTION_RETSTR_MAX_SDK_INITED, "") ==
           "1";
}

Routine AnyHelper::WaitReadyToSendSC() {
    while (!CheckSCReady() || !IsNativeSDKInitialized()) co_await Seconds(1);
    // The waiting events are brought up to date before the flag lets TimeSend and Post go on.
    RefreshCachedSC();
    isSCReady = true;
}

void AnyHelper::RefreshCachedSC() {
    SCLog(fmt::format("[Sablecrest]准备发送缓存SC，SC计数：{}", _reuseDelaySCEvents.size()));
    _reuseSCMessage->SetUID();
    // These events took the version that was known when they were made; they leave with the one
    // that holds now.
    for (const auto& event : _reuseDelaySCEvents) event->confVersion = GetConfVersion();
}

// --- The id of the device

bool AnyHelper::IsUIDValid() const {
    // An id made only of zeros and dashes, such as "0000-0000", counts as missing, just like an
    // empty one.
    return _reuseSCMessage->uid.find_first_not_of("0-") != std::string::npos;
}

// There is no timer: this runs when an event is tracked, and adds the time since the run before.
// With events at 0, 20 and 35 seconds the first only notes the time, the second counts 20 seconds
// and goes on, and the third reaches 35, which is more than half a minute, and stops all tracking.
// Before that, each counting run asks for the id once more.
void AnyHelper::CheckEmptyUIDTrigger() {
    if (!isSCReady || isEmptyUIDUser || IsUIDValid()) return;
    if (!emptyUIDSince_) {
        emptyUIDSince_ = Clock::RealNow();
        return SCLog("[Sablecrest]UID为空开始计时");
    }
    emptyUIDSeconds_ += Clock::RealNow() - *emptyUIDSince_;
    emptyUIDSince_.reset();
    const double minutes = emptyUIDSeconds_ / 60;
    SCLog(fmt::format("[Sablecrest]UID为空计时：{}", minutes));
    _reuseSCMessage->SetUID();
    if (IsUIDValid()) return;
    if (minutes > 0.5) {
        isEmptyUIDUser = true;
        return SCLog("[Sablecrest]长时间获取不到UID，不再发送SC");
    }
    emptyUIDSince_ = Clock::RealNow();
    SCLog("[Sablecrest]UID为空继续计时");
}

// --- Events

bool AnyHelper::MayTrack() {
    if (!IsSablecrestEnabled()) return false;
    // This may itself set isEmptyUIDUser, so it has to run before the flag is read.
    CheckEmptyUIDTrigger();
    if (isEmptyUIDUser) SCLog("[Sablecrest]长时间获取不到UID，本轮游戏不再发送SC");
    return !isEmptyUIDUser;
}

void AnyHelper::Track(const std::string& name, const Values& values) {
    if (!MayTrack()) return;
    AddDelayEvent(name, values);
}

void AnyHelper::TrackJust(const std::string& name, const Values& values) {
    if (!MayTrack()) return;
    if (!isSCReady) return AddDelayEvent(name, values);
    const auto event = CreateEvent(name, values);
    LogEvent("设置事件立刻发送", *event);
    Send({event});
}

void AnyHelper::AddDelayEvent(const std::string& name, const Values& values) {
    const auto most = static_cast<size_t>(SablecrestSettingAsset::InUse().maxCacheEventCount);
    // When the list is full the new event is dropped and the older ones stay. It is not even
    // created, so it uses up no number from GetSeq.
    if (_reuseDelaySCEvents.size() < most) {
        _reuseDelaySCEvents.push_back(CreateEvent(name, values));
        LogEvent("缓存事件一会再发", *_reuseDelaySCEvents.back());
    }
    if (!isSCReady)
        SCLog(fmt::format("[Sablecrest]等待SC准备好中，所有SC会先缓存起来，当前缓存数量{}",
                          _reuseDelaySCEvents.size()));
}

void AnyHelper::LogEvent(const char* what, SablecrestEvent& event) const {
    const auto& listeners = PVNative::Instance().OnScLogTracked;
    // The text is costly, so it is made only if somebody reads it. Listeners get it even with the
    // log switched off, and like the log they see it only after Discreet.
    if (!SablecrestSettingAsset::InUse().logEnable && listeners.empty()) return;
    const std::string text =
        Discreet(fmt::format("[Sablecrest]<color=#00FF00>{}:</color> <color=#F020F0>{}</color>\nUID:{},{}",
                             what, event.action, _reuseSCMessage->uid, WriteJson(event.GetJsonObject())));
    SCLog(text);
    listeners(text);
}

std::shared_ptr<SablecrestEvent> AnyHelper::CreateEvent(const std::string& name, const Values& values) {
    const std::chrono::duration<double> now = Clock::Date().time_since_epoch();
    auto event = NewEvent();
    event->action = name;
    // Rounds to the nearest second, so 10.6 becomes 11, whereas ConvertToUnixTimestamp rounds down
    // to 10.
    event->time = std::llrint(now.count());
    event->seq = GetSeq();
    event->networkType = PVNative::Instance().IsWifiNetworkAvailable() ? "WIFI" : "4G";
    event->confVersion = GetConfVersion();
    for (const Value& value : values) event->parameters.push_back(Text(value));
    event->level = LevelOf(name);
    return event;
}

int64_t AnyHelper::GetSeq() {
    constexpr int last = 1000000;
    // The number goes on from one start of the game to the next. After 1000000 the kept value is
    // 1000001, so the next call gives 1 and keeps 2.
    const int kept = Preferences::Int("SablecrestSeq", 1), number = kept > last ? 1 : kept;
    Preferences::Set("SablecrestSeq", number + 1);
    return number;
}

void AnyHelper::TrackAds(const std::string& name, int actionID, int originID, AdsFailReason failed,
                         const Values& more) {
    const PVNative& native = PVNative::Instance();
    const char* network = native.IsWifiNetworkAvailable() ? "ReachableViaLocalAreaNetwork"
                          : native.IsNetworkAvailable()   ? "ReachableViaCarrierDataNetwork"
                                                          : "NotReachable";
    // Without a failure the reason is an empty text and not left out, so that the network and
    // whatever follows keep their places.
    const std::string reason = failed == AdsFailReason::None ? "" : NameOf(failed);
    Track(name, Joined({actionID, originID, reason, network}, more));
}

void AnyHelper::TrackPayEvent(const std::string& revenue, const std::string& currencyCode,
                              const std::string& revenueUsd, const std::string& skuId,
                              const std::string& skuName) {
    Track(SCEvent::SC_EVENT_PAY, {revenue, currencyCode, revenueUsd, skuId, skuName});
}

// --- Sending

void AnyHelper::OnFrame() {
    // Unscaled time, so that a game that is slowed down or halted by its time scale still sends.
    costTime += Clock::UnscaledDelta();
    if (costTime < SablecrestSettingAsset::InUse().sendGapTime) return;
    costTime = 0;
    TimeSend();
}

void AnyHelper::TimeSend() {
    // The exchange leaves an empty list behind, so no event goes out twice.
    if (isSCReady && !isEmptyUIDUser && !_reuseDelaySCEvents.empty())
        Send(std::exchange(_reuseDelaySCEvents, {}));
}

// Fills, writes and resets the shared message without waiting in between, so the events of two
// messages cannot mix.
std::string AnyHelper::Pack(std::vector<std::shared_ptr<SablecrestEvent>> events) {
    _reuseSCMessage->timezone = GetLocalTimeZone();
    _reuseSCMessage->events = std::move(events);
    std::string json = _reuseSCMessage->ToJson();
    _reuseSCMessage->Reset();
    return json;
}

void AnyHelper::Send(std::vector<std::shared_ptr<SablecrestEvent>> events) {
    Start(Deliver(Pack(std::move(events))));
}

Routine AnyHelper::Deliver(std::string json) {
    // The copy is for TakeLeave, which saves what has no answer yet. Other messages come and go
    // during the wait, so underWay_ has to be a container whose iterators outlast that.
    const auto place = underWay_.insert(underWay_.end(), json);
    co_await Post(std::move(json), 0);
    underWay_.erase(place);
}

// Nobody waits for answers any more, so nothing new is sent either.
void AnyHelper::TakeLeave() {
    // The flag goes down first on purpose: the events of EndSession then land in the waiting list
    // instead of being posted, and are saved with it below.
    const bool maySend = std::exchange(isSCReady, false) && !isEmptyUIDUser;
    // In the background the session has already been ended by OnPause.
    if (!App::isInBackground()) EndSession();
    if (!maySend) return;
    for (std::string& json : underWay_) BrokenNetworkLog::AddNewLog(std::move(json));
    if (!_reuseDelaySCEvents.empty())
        BrokenNetworkLog::AddNewLog(Pack(std::exchange(_reuseDelaySCEvents, {})));
}

Routine AnyHelper::Post(std::string json, int attempt) {
    co_await Until([this] { return isSCReady; });
    const bool isOnline = PVNative::Instance().IsNetworkAvailable();
    SCLog(fmt::format("[Sablecrest]POST网络状态:{}", isOnline ? "True" : "False"));
    // Being offline uses up no attempt; the message goes straight to the list of the undelivered.
    if (!isOnline) {
        SCLog("[Sablecrest]<color=#00FF00>网络异常暂缓发送:" + json + "</color>");
        BrokenNetworkLog::AddNewLog(std::move(json));
        co_return;
    }

    SCLog("[Sablecrest]将要发送的Json文本：" + json);
    const SablecrestSettingAsset& settings = SablecrestSettingAsset::InUse();
    // Whoever sends it elsewhere may be anybody.
    const WebRequest request({.url = settings.SablecrestUrl(),
                              .headers = {"Content-Type: application/json", "sign: " + Sign(json)},
                              .body = json,
                              .timeout = static_cast<double>(settings.timeOut),
                              .most = 64 * 1024,
                              .redirects = 0});
    co_await request;
    const std::string& answer = request.body();
    // Only an error on the way or a status other than 200 leads to another attempt.
    if (!request.error().empty() || request.status() != 200) {
        SCLogError(
            fmt::format("[Sablecrest]发送SC失败：{}，发生网络错误：{}", request.status(), request.error()));
        co_await CheckAndResend(std::move(json), attempt);
        co_return;
    }

    // The server has it now, whatever it thinks of it.
    const Verdict verdict = VerdictOf(answer);
    if (verdict == Verdict::Taken) SCLog("[Sablecrest]<color=#00FF00>发送SC成功：</color>" + json);
    if (verdict == Verdict::Refused)
        SCLogError("[Sablecrest]发送SC失败，后台返回有错误：" + answer + "\r\n" + json);
}

Routine AnyHelper::CheckAndResend(std::string json, int attempt) {
    // resendNum counts the first attempt too. With 3, the attempts 0, 1 and 2 are made one right
    // after the other, then the message goes to BrokenNetworkLog. With 0 or 1 there is a single
    // attempt.
    if (attempt + 1 < SablecrestSettingAsset::InUse().resendNum) {
        co_await Post(std::move(json), attempt + 1);
        co_return;
    }
    SCLogError("[Sablecrest]尝试重新发送失败 " + json);
    BrokenNetworkLog::AddNewLog(std::move(json));
}

// Goes through Post and not Deliver: BrokenNetworkLog still has the message in its list, so
// TakeLeave need not save it as well.
Routine AnyHelper::Resend(std::string json) {
    SCLog("[Sablecrest]<color=#00FF00>发送因网络问题暂存的SC：</color>\n" + json);
    co_await Post(std::move(json), 0);
}

void AnyHelper::TrackDomesticActiveUser(const std::string& channel) {
    // Only the first call gets through; the flag is raised before the routine even starts to wait.
    if (std::exchange(isSendDomesticActiveUser, true)) return;
    Start(SendDomesticActiveUser(channel));
}

Routine AnyHelper::SendDomesticActiveUser(std::string channel) {
    // The wait also ends when the id has been given up, and then nothing is sent.
    co_await Until([this] { return isSCReady && (isEmptyUIDUser || !_reuseSCMessage->uid.empty()); });
    const SablecrestSettingAsset& settings = SablecrestSettingAsset::InUse();
    const std::string server = Server(settings.domesticActiveUrl);
    if (isEmptyUIDUser || server.empty()) co_return;

    PVNative& native = PVNative::Instance();
    // This is what gets signed, already escaped and without the server in front. Of "Android 13"
    // only "13" is left as the version.
    const std::string query =
        fmt::format("{}?id={}&network={}&country=CN&deviceName={}&osName=android&osVersion={}",
                    settings.appID, EscapeForLink(_reuseSCMessage->uid), EscapeForLink(channel),
                    EscapeForLink(native.GetQuillstatStyleDeviceType()),
                    EscapeForLink(ReplaceAll(native.GetDeviceOSFullname(), "Android ", "")));
    SCLog("[Sablecrest]发送安卓渠道归因信息: " + server + query);
    const WebRequest request({.url = server + query,
                              .headers = {"sign: " + Sign(query)},
                              .timeout = 10,
                              .most = 64 * 1024,
                              .redirects = 0});
    co_await request;
    SCLog(request.error().empty() ? "[Sablecrest]安卓渠道归因信息发送成功"
                                  : "[Sablecrest]安卓渠道归因信息发送失败：" + request.error());
}

// --- Sessions

void AnyHelper::OnPause(bool paused) {
    const Date now = Clock::Date();
    if (paused) {
        // The waiting events leave together as one message before EndSession sends its own.
        TimeSend();
        return EndSession();
    }
    // Some devices tell the start twice.
    const bool isSecond = onApplicationPauseNum == 2;
    // The return that finds the number 1 notes the time. The next one finds 2 and is ignored if
    // less than two seconds have passed; later ones are not compared.
    if (onApplicationPauseNum == 1) firstOnApplicationPauseTime = now;
    onApplicationPauseNum++;
    if (isSecond && now - firstOnApplicationPauseTime < std::chrono::seconds(2)) return;
    BeginSession();
    // Must follow BeginSession, which sets the sessionStartTime that is compared here.
    UpdateSessionIndex();
}

void AnyHelper::BeginSession() {
    TrackJust(SCEvent::SC_EVENT_LOGIN, LoginValues());
    sessionStartTime = Clock::Date();
}

void AnyHelper::EndSession() {
    TrackJust(SCEvent::SC_EVENT_BACKGROUND, Joined({SessionSeconds()}, BackgroundValues()));
    // Kept for UpdateSessionIndex, which measures the break from it, even after a new start of the
    // game.
    Preferences::Set(SESSION_OVER_KEY, std::to_string(ConvertToUnixTimestamp(Clock::Date())));
    // Fractions are cut off, so a session of 0.8 seconds gives no record.
    if (const auto seconds = static_cast<int64_t>(SessionSeconds()); seconds > 0) TrackSessionRecord(seconds);
}

double AnyHelper::SessionSeconds() const {
    return std::chrono::duration<double>(Clock::Date() - sessionStartTime).count();
}

void AnyHelper::TrackSessionRecord(int64_t seconds) {
    TrackJust(SCEvent::SC_EVENT_SESSION, {seconds, Preferences::Int(SESSION_INDEX_KEY)});
}

// A new index begins when the break is longer than the threshold; a break of exactly that length
// still belongs to the old session. A start before the last end means that the clock was set back,
// and counts as new too. An end that is missing or unreadable is taken as 0.
void AnyHelper::UpdateSessionIndex() {
    const int64_t last = ReadNumber<int64_t>(Preferences::Text(SESSION_OVER_KEY, "0")).value_or(0);
    const int64_t start = ConvertToUnixTimestamp(sessionStartTime);
    if (start < last || start - last > SESSION_INTERUPTION_THRESHOLD)
        Preferences::Set(SESSION_INDEX_KEY, Preferences::Int(SESSION_INDEX_KEY) + 1);
}

// A tick comes a little later than a second after the one before. None of the seconds between them is left
// out, but what happened while the machine slept is over. In the background no session runs.
Routine AnyHelper::WatchTheClock() {
    constexpr int64_t longestGap = 5;
    int64_t last = ConvertToUnixTimestamp(Clock::Date());
    while (true) {
        co_await Seconds(1);
        const int64_t now = ConvertToUnixTimestamp(Clock::Date());
        // From 100 to 102 there are ticks for 101 and 102. From 100 to 110 the gap is too long, so
        // last becomes 109 and only 110 ticks.
        if (now - last > longestGap) last = now - 1;
        if (App::isInBackground()) last = now;
        while (last < now) OnTickBySecond(ConvertFromUnixTimestamp(static_cast<double>(++last)));
        // Matters when the clock was set back: the loop above does nothing then, and counting goes
        // on from the earlier time.
        last = now;
    }
}

// Cuts a running session in two at local midnight. The comparisons are exact, so this relies on
// WatchTheClock to pass each second once; a skipped one would lose the end or the beginning.
void AnyHelper::OnTickBySecond(Date second) {
    const std::tm time = Local(second);
    if (time.tm_hour == 23 && time.tm_min == 59 && time.tm_sec == 59) {
        TrackJust(SCEvent::SC_EVENT_BACKGROUND, Joined({SessionSeconds()}, BackgroundValues()));
        TrackSessionRecord(static_cast<int64_t>(SessionSeconds()));
    }
    if (time.tm_hour == 0 && time.tm_min == 0 && time.tm_sec == 0) {
        BeginSession();
        // Raised directly, because the end a second ago was not kept under SESSION_OVER_KEY for
        // UpdateSessionIndex to compare.
        Preferences::Set(SESSION_INDEX_KEY, Preferences::Int(SESSION_INDEX_KEY) + 1);
    }
}

// --- Small helpers

std::string AnyHelper::GetConfVersion() const {
    return getABTestConfVersion ? getABTestConfVersion() : GetBaseConfVersion(std::string(releaseVersion));
}

// "1.2.3" becomes "123" and is filled up to "1230"; what has four characters or more without its
// dots is not filled.
std::string AnyHelper::GetBaseConfVersion(std::string version) {
    std::erase(version, '.');
    constexpr size_t shortest = 4;
    if (version.size() < shortest) version.resize(shortest, '0');
    return version;
}

std::string AnyHelper::GetLocalTimeZone() {
    // An offset of 19800 seconds is 330 minutes and gives "GMT+05:30"; -12600 gives -210 and
    // "GMT-03:30". The sign is written on its own, as the hours of -30 minutes are 0 and would not
    // show it.
    const long minutes = Local(Clock::Date()).tm_gmtoff / 60;
    return fmt::format("GMT{}{:02}:{:02}", minutes < 0 ? '-' : '+', std::abs(minutes) / 60,
                       std::abs(minutes) % 60);
}

AnyHelper::Date AnyHelper::ConvertFromUnixTimestamp(double seconds) {
    return Date(std::chrono::duration_cast<Date::duration>(std::chrono::duration<double>(seconds)));
}

int64_t AnyHelper::ConvertToUnixTimestamp(Date date) {
    return std::chrono::floor<std::chrono::seconds>(date).time_since_epoch().count();
}

// Compares days of the local calendar, not spans of 24 hours: 23:59 and 00:01 differ. The year is
// needed because the day of the year repeats.
bool AnyHelper::CheckDateChange(Date one, Date other) {
    const std::tm a = Local(one), b = Local(other);
    return a.tm_year != b.tm_year || a.tm_yday != b.tm_yday;
}

std::string AnyHelper::ReplaceConfVersion(std::string json) const {
    // Only an old value of exactly four digits is replaced; any other stays as it was sent.
    return ReplaceMember(std::move(json), "$conf_version", GetConfVersion(), [](std::string_view old) {
        return old.size() == 4 && old.find_first_not_of("0123456789") == old.npos;
    });
}

std::string AnyHelper::ReplaceDeviceID(std::string json) const {
    // Takes an unsigned char because isalnum is undefined for negative values, which bytes beyond
    // ASCII may have as plain char.
    const auto isOfIds = [](unsigned char letter) {
        return std::isalnum(letter) || letter == '_' || letter == '.' || letter == '-';
    };
    // Without an id of its own the helper leaves the one in the message. An old id that is empty
    // or has other characters than these stays too.
    if (_reuseSCMessage->uid.empty()) return json;
    return ReplaceMember(std::move(json), "$uid", _reuseSCMessage->uid, [&](std::string_view old) {
        return !old.empty() && std::ranges::all_of(old, isOfIds);
    });
}

void AnyHelper::SCLog(const std::string& text) {
    if (SablecrestSettingAsset::InUse().logEnable) Log(Discreet(text));
}
void AnyHelper::SCLogError(const std::string& text) {
    if (SablecrestSettingAsset::InUse().logEnable) LogError(Discreet(text));
}

}  // namespace game::Sablecrest
