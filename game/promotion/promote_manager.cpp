/*
 * Asks the servers for other games and full-screen adverts, keeps the answers, and hands them out
 * as display models for buttons, pages and panels. Init adds the picture and video caches and
 * starts DoWork, a single routine that fetches what is lacking and then sends waiting reports,
 * pass after pass. Answers arrive in TakeEntryData and TakeInterstitial, which fill the list of
 * games and the queue of adverts that the getters read from. The getters don't wait for the
 * network: they give what is here now, and asking for a picture that is absent is what gets it
 * fetched.
 */
#include "game/promotion/promote_manager.h"

#include <algorithm>
#include <chrono>
#include <ctime>

#include <fmt/chrono.h>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/network/reachability.h"
#include "engine/screen/screen.h"
#include "engine/storage/preferences.h"
#include "game/bridge/discreet.h"
#include "game/bridge/pv_native.h"
#include "game/foundation/runtime_debug.h"
#include "game/foundation/setting_asset.h"
#include "game/panels/i18n.h"
#include "game/promotion/g.h"
#include "game/promotion/report.h"
#include "game/promotion/requests.h"

namespace game {

COMPONENT(PromoteManager, "PromoteManager");

using namespace MoreGame;

namespace {

// Used where a model has no angle from the server: for games from the package and for an empty
// list.
constexpr int usualRoundAngle = 30;

// "a/b/c.png" gives "c.png". Without a slash rfind gives npos, npos + 1 wraps to 0, and the whole
// text comes back.
std::string AfterLastSlash(const std::string& url) { return url.substr(url.rfind('/') + 1); }

// Requests want capitals here, unlike language(), which gives "cn" or "en".
const char* RequestedLanguage() { return I18N::isChinese() ? "CN" : "EN"; }

// The kind brings its own leading space: "" gives "PROMOTE: text" and " ERROR" gives "PROMOTE
// ERROR: text". Discreet goes over the line first, so the listener, the host and the caller all
// get its result and not the raw text.
std::string Tell(std::string_view kind, const std::string& text) {
    std::string line = Discreet(fmt::format("PROMOTE{}: {}", kind, text));
    if (PromoteManager::OnRecordLogMsg) PromoteManager::OnRecordLogMsg(line);
    PVNative::Instance().OnPromoteLogTracked(line);
    return line;
}

}  // namespace

// --- The work

void PromoteManager::Init() {
    // Both caches must be there before DoWork starts, since the answers it brings lead to
    // GetTexture and CacheVideo, which use them unchecked.
    pictures_ = object().Add<PictureCache>();
    videos_ = object().Add<VideoCache>();
    Start(DoWork());
    using enum RuntimeDebug::CommandPosEnum;
    RuntimeDebug::CreateRuntimeCommand("PromoteLogSwitcher",
                                       {LeftBottom, RightBottom, RightTop, LeftTop, Top},
                                       [](bool on) { isPromoteLogEnabled = on; });
}

// The system may end a paused app without calling Dispose, so the reports are saved here too.
void PromoteManager::OnPause(bool paused) {
    if (paused) reports_.SaveReportLog();
}

// The requests run one after another, never side by side. When an advert's answer sets
// isDisabledByServer, the current pass still waits and sends its reports; then the loop ends for
// this run. Without a base address it ends at once, and reports are only stored, not sent.
Routine PromoteManager::DoWork() {
    if (G::BASE_PROMOTE_URL().empty()) co_return;
    constexpr size_t enoughAdverts = 2;
    while (!isDisabledByServer) {
        if (!isMoreGameEntryDataFetchFinished) co_await RequestEntryData();
        // The advert whose turn it is has left the queue and doesn't count, so up to three can be
        // held: one in hand and two waiting.
        if (mInterstitialData.size() < enoughAdverts) co_await RequestInterstitial();
        co_await G::TenSeconds;
        co_await SendReports();
    }
}

// --- The icon on the more-game buttons

Routine PromoteManager::RequestEntryData() {
    const std::string body = PAVEN::CommonRequests::ToJson(MoreGameEntryDataRequestModel{
        .channel = channel(), .appId = appId(), .language = RequestedLanguage()});
    return Requests::RequestInfo<MoreGameEntryDataResponseModel>(
        G::AD_ICON_ENTRY_URL(), body,
        [this](const WebRequest&, const MoreGameEntryDataResponseModel& answer) { TakeEntryData(answer); });
}

// An act of 1 means yes and 0 means no; both settle the matter and DoWork asks no more. At any
// other value the flag stays false, so the next pass asks again and no listener is told.
void PromoteManager::TakeEntryData(const MoreGameEntryDataResponseModel& answer) {
    const bool isEnabled = answer.act == 1;
    if (!isEnabled && answer.act != 0) return;
    isMoreGameEntryDataFetchFinished = true;
    if (isEnabled) {
        // Assigned before listeners are told below, so that IsEntryDataReady and GetRandomIcon
        // already answer from the new list when they are called from there.
        mMoreGameEntryDataList = answer.data.appInfo;
        Start(PreloadIcons());
    } else {
        Log("Server disable moregame");
    }
    if (OnMoreGameEntryDataFinished) OnMoreGameEntryDataFinished(isEnabled);
}

// The results are dropped on purpose: the calls are made to get the pictures fetched, one game
// every five seconds rather than all at once. The loop refers to the list across its waits, which
// holds because the list is not assigned again once an answer has settled the matter.
Routine PromoteManager::PreloadIcons() {
    for (const MoreGameEntryData& game : *mMoreGameEntryDataList) {
        GetTexture(game.highIconUrl, true);
        GetTexture(game.lowIconUrl, true);
        co_await G::FiveSeconds;
    }
}

bool PromoteManager::IsEntryDataReady() const {
    return isMoreGameEntryDataFetchFinished && mMoreGameEntryDataList && !mMoreGameEntryDataList->empty();
}

// Tries three sources in turn: a game from the server, a game from the package, and last the bare
// default icon without a link. A server's game without an icon is passed over unless the caller
// can fetch it by iconUrl.
DisplayModel PromoteManager::GetRandomIcon(bool isSelfFetchEnable) {
    if (IsEntryDataReady()) {
        const auto game = GetEntryTexAction();
        if (game && (game->icon || isSelfFetchEnable)) return *game;
    }
    if (const auto game = GetRandomDefault()) return *game;
    return {.icon = defaultIcon()};
}

std::optional<DisplayModel> PromoteManager::GetEntryTexAction() {
    if (!mMoreGameEntryDataList) return {};
    // An empty list gives a model with nothing but the angle, while no list at all gives no model.
    // GetRandomIcon doesn't meet this case, as it checks IsEntryDataReady first.
    if (mMoreGameEntryDataList->empty()) return DisplayModel{.roundAngle = usualRoundAngle};
    const MoreGameEntryData& game = Random::Pick(*mMoreGameEntryDataList);
    Log("MoreGame Internal Get Random:" + game.appLaunchUrl);
    return DisplayModel{.icon = GetTexture(game.lowIconUrl),
                        .iconUrl = game.lowIconUrl,
                        .textureId = AfterLastSlash(game.lowIconUrl),
                        .link = game.appLaunchUrl,
                        .markType = game.markType,
                        .roundAngle = game.roundAngle};
}

std::optional<DisplayModel> PromoteManager::GetRandomDefault() const {
    const auto game = I18N::GetRandomPromoteGame();
    if (!game) return {};
    // The icon is named by the key up to its first underscore: "abc_cn" loads "abc". A key without
    // one is used whole, since find then gives npos.
    const std::string name = game->key.substr(0, game->key.find('_'));
    const auto icon = Resources::Load<Texture>("moregame/defaulticons/" + name);
    if (!icon) return {};
    return DisplayModel{.icon = icon, .link = game->value, .markType = "ad", .roundAngle = usualRoundAngle};
}

// Loaded at the first call and kept. If loading gave null, the next call tries again.
const Ref<Texture>& PromoteManager::defaultIcon() {
    if (!mDefaultIcon) mDefaultIcon = Resources::Load<Texture>("pvmoregame_button_default");
    return mDefaultIcon;
}

// --- The advert that fills the screen

Routine PromoteManager::RequestInterstitial() {
    // A square screen counts as "PORT".
    const bool isWide = Screen::size().x > Screen::size().y;
    const std::string body =
        PAVEN::CommonRequests::ToJson(InterstitialRequestModel{.appId = appId(),
                                                               .channel = channel(),
                                                               .deviceType = deviceModel(),
                                                               .landOrPort = isWide ? "LAND" : "PORT",
                                                               .language = RequestedLanguage(),
                                                               .udid = udid(),
                                                               .launchTime = launchTime()});
    // The body is copied into the callback because TakeInterstitial writes it to the log when the
    // server refuses.
    return Requests::RequestInfo<Value>(
        G::AD_URL_INTERSITIAL(), body,
        [this, body](const WebRequest&, const Value& answer) { TakeInterstitial(body, answer); });
}

// Only an act of 0 is a refusal, and it stops DoWork as well; with any other value the advert
// joins the queue.
void PromoteManager::TakeInterstitial(const std::string& request, const Value& json) {
    const auto answer = InterstitialResponseModel::From(json);
    if (answer.act == 0) {
        isDisabledByServer = true;
        return LogWarning(fmt::format("{}\n{}\n-> Get Interstitial Failed {}", G::AD_URL_INTERSITIAL(),
                                      request, answer.msg));
    }
    // Shared, because the same advert moves between the queue and _currentInterstitial and must
    // keep its count of tries and its marks on the way.
    const auto advert = std::make_shared<InterstitialDataModel>(answer.data);
    if (advert->materialsVid) CacheVideo(*advert);
    mInterstitialData.push_back(advert);
}

// Called when an advert arrives and again whenever its film is found lacking. The test comes
// before the count goes up, so an advert is marked by the call that finds four earlier tries. It
// isn't removed here: currentInterstitial drops it when its turn comes.
void PromoteManager::CacheVideo(InterstitialDataModel& advert) {
    if (advert.materialType != "vid") return;
    constexpr int enoughTries = 4;
    advert.willDrop |= advert.triedCount >= enoughTries;
    advert.triedCount++;
    videos_->Fetch(advert.materialsVid->vid);
}

// Takes the next advert from the queue only when none is in hand, so repeated calls give the same
// one until it is set to null. The result refers to the member itself; whoever sets that to null
// and still needs the advert must copy the pointer first.
const std::shared_ptr<InterstitialDataModel>& PromoteManager::currentInterstitial() {
    const auto takeNext = [this] {
        _currentInterstitial = nullptr;
        if (mInterstitialData.empty()) return;
        _currentInterstitial = mInterstitialData.front();
        mInterstitialData.pop_front();
    };
    if (_currentInterstitial) return _currentInterstitial;
    takeNext();
    if (_currentInterstitial && _currentInterstitial->willDrop) {
        Log("INTERSTITIAL: video cache failed, tried 3 times");
        takeNext();
    }
    return _currentInterstitial;
}

bool PromoteManager::isIntertitialVideo() {
    const Advert advert = currentInterstitial();
    return advert && advert->materialType == "vid";
}

// Besides answering, this leaves the advert that can be shown in hand, and reorders the queue on
// its way there. Pictures are ready at once, films only when their file is cached.
bool PromoteManager::isInterstitialReady() {
    if (mInterstitialData.empty() && !_currentInterstitial) {
        Log("INTERSTITIAL: count==0  <----" + G::AD_URL_INTERSITIAL());
        return false;
    }
    // Films that are not here yet go back to the end, until each has had its turn.
    while (const Advert advert = currentInterstitial()) {
        if (!isIntertitialVideo() || VideoCache::IsCached(advert->materialsVid->vid)) return true;
        Log("INTERSTITIAL: recycle not cached data");
        CacheVideo(*advert);
        // The mark shows when the round is complete. With films A and B both lacking, A is marked
        // and goes behind B, then B behind A; now A comes up marked, so all have been tried and
        // the answer is false.
        advert->isRecycled = true;
        mInterstitialData.push_back(advert);
        currentInterstitial(nullptr);
        // If the only advert was just dropped for too many tries, nothing is in hand; the loop's
        // condition then fails and the answer is false.
        if (!currentInterstitial() || !currentInterstitial()->isRecycled) continue;
        // Cleared for the next call, which goes round the queue anew.
        for (const Advert& waiting : mInterstitialData) waiting->isRecycled = false;
        Log("INTERSTITIAL: video not cached");
        return false;
    }
    return false;
}

// The advert stays in hand afterwards. Whoever shows it must set currentInterstitial to null, or
// the same one comes again.
std::optional<DisplayInterstitialModel> PromoteManager::GetInterstitialDisplayModel() {
    if (!isInterstitialReady()) return {};
    const InterstitialDataModel& advert = *currentInterstitial();
    // An advert may lack either material; an empty one stands in, so its fields need no check.
    const VidMaterialModel video = advert.materialsVid.value_or(VidMaterialModel());
    const std::string picture = advert.materialsPic.value_or(PicMaterialModel()).pic;
    return DisplayInterstitialModel{.videoUrl = video.vid,
                                    .videoSkipDelay = advert.videoJumpDelay,
                                    .gameIconUrl = advert.icon,
                                    .gameName = advert.appName,
                                    .gameDesc = video.desc,
                                    .isShowSkip = advert.isVideoSkip,
                                    .bgUrl = video.pic,
                                    .appLink = advert.appLink,
                                    .packageName = advert.appId,
                                    .pictureId = picture,
                                    .pictureName = picture,
                                    .videoName = video.name,
                                    .videoId = video.vid};
}

// --- A page that lists games

DisplayModel PromoteManager::Show(const MoreGameBaseItem& item) {
    return {.desc = item.desc,
            .icon = GetTexture(item.icon),
            .banner = GetTexture(item.banPic),
            .textureId = AfterLastSlash(item.banPic),
            .launchUrl = item.launchUrl,
            .link = item.link,
            .appName = item.appName,
            .packageName = item.appId};
}

// Takes the first five in the server's order, whether or not their pictures are here yet.
std::vector<DisplayModel> PromoteManager::GetBanners() {
    constexpr size_t most = 5;
    std::vector<DisplayModel> banners;
    if (mMoreGameData)
        for (const BannerItem& item : mMoreGameData->appBannerData)
            if (banners.size() < most) banners.push_back(Show(item));
    return banners;
}

std::vector<DisplayModel> PromoteManager::GetTables() {
    std::vector<DisplayModel> table;
    if (!mMoreGameData) return table;
    for (const TableItem& item : mMoreGameData->appTableData) {
        table.push_back(Show(item));
        table.back().buttonText = isChinese() ? "安装" : "Install";
    }
    return table;
}

// Prefers a picture that is already kept, so that it can be shown without a fetch. The cache also
// holds banners and button icons, so the pick may match no icon in the table; the link then stays
// empty.
std::optional<DisplayModel> PromoteManager::GetTexAction() {
    if (!mMoreGameData) return {};
    const std::vector<TableItem>& table = mMoreGameData->appTableData;
    std::string url, link;
    if (const std::vector<std::string> urls = pictures_->urls(); !urls.empty()) {
        url = Random::Pick(urls);
        const auto item = std::ranges::find(table, url, &TableItem::icon);
        if (item != table.end()) {
            link = item->link;
            Log("MoreGame Internal Get Cached:" + link);
        }
    } else if (!table.empty()) {
        const TableItem& item = Random::Pick(table);
        url = item.icon;
        link = item.link;
        Log("MoreGame Internal Get Random:" + link);
    }
    return DisplayModel{.icon = GetTexture(url), .textureId = AfterLastSlash(url), .link = link};
}

// --- Pictures

Ref<Texture> PromoteManager::GetTexture(const std::string& url, bool isForFetching) {
    return pictures_->GetTexture(url, isForFetching);
}

void PromoteManager::OnTextureFetched(const Ref<Texture>& texture, const std::string& url, bool) {
    pictures_->OnTextureFetched(texture, url);
}

// The arguments are taken by value because the routine may run on after the caller's own are gone.
// When the kept picture is not outdated, nothing is fetched and the callback isn't called.
Routine PromoteManager::RequestImage(std::string url, PAVEN::CommonRequests::ImageCallback callback) {
    if (pictures_->IsOutdated(url)) co_await PAVEN::CommonRequests::RequestImage(url, callback);
}

// --- Reports

void PromoteManager::ReportAd(const std::string& promoteAppId, const std::string& actionType,
                              const std::string& pictureId, const std::string& adSource,
                              const std::string& adShowType, const std::string& adLocation,
                              const std::string& entranceSource, const std::string& videoName,
                              const std::string& videoId, const std::string& pictureName) {
    // Only queued here; DoWork sends it in a later pass.
    reports_.Add(Report::Write({.udid = udid(),
                                .appId = appId(),
                                .promoteAppId = promoteAppId,
                                .deviceType = deviceModel(),
                                .channel = channel(),
                                .version = version(),
                                .actionType = actionType,
                                .adSource = adSource,
                                .adShowType = adShowType,
                                .entranceSource = entranceSource,
                                .pictureId = pictureId,
                                .videoName = videoName,
                                .videoId = videoId,
                                .pictureName = pictureName,
                                .adLocation = adLocation}));
}

// Sends at most five in a pass: of 12 waiting, 5 go, then 5, then 2. The number is fixed before
// the first is sent, so reports added meanwhile wait for the next pass. Offline, the queue is only
// saved, and only if it needs to be.
Routine PromoteManager::SendReports() {
    if (reports_.empty()) co_return;
    if (!IsNetworkReachable() || G::REPORT_URL_AD().empty()) {
        if (reports_.mNeedToSave) reports_.SaveReportLog();
        co_return;
    }
    constexpr size_t SendNumPer = 5;
    for (size_t count = std::min(reports_.size(), SendNumPer); count > 0; count--)
        co_await Report::Resend(appKey(), reports_.Take());
    reports_.SaveReportLog();
}

// --- Who we are

std::string PromoteManager::channel() { return PVNative::Instance().GetChannelName(); }
std::string PromoteManager::appId() { return PVNative::Instance().GetAppBundleID(); }
std::string PromoteManager::udid() { return PVNative::Instance().GetDeviceUID(); }
std::string PromoteManager::version() { return PVNative::Instance().GetThisAppVerName(); }
bool PromoteManager::isChinese() { return I18N::isChinese(); }

// Takes the time played from the present and adds the zone's offset. At 1,000,000 s with an offset
// of 3,600 s and 50 s played, that is 1,003,550 s, given as "1003550000".
std::string PromoteManager::launchTime() {
    using namespace std::chrono;
    const auto now = Clock::Date();
    // Unscaled, so that a slowed or paused game clock doesn't shift the result.
    const duration<double> played(Clock::UnscaledNow());
    const seconds zone(fmt::localtime(system_clock::to_time_t(now)).tm_gmtoff);
    const duration<double, std::milli> launch = now.time_since_epoch() + zone - played;
    // Fifteen digits keep a count of 13 digits whole, with two decimals at most, and out of
    // exponent form.
    return fmt::format("{:.15g}", launch.count());
}

// Counts up at the first call of a run and keeps the number, so later calls agree: a stored 6
// becomes 7 and stays 7. Below zero means that it hasn't been read yet.
int PromoteManager::sessionId() {
    if (_sessionId < 0) {
        _sessionId = Preferences::Int("session_id") + 1;
        Preferences::Set("session_id", _sessionId);
    }
    return _sessionId;
}

// --- The log

void PromoteManager::Log(const std::string& text) {
    const std::string line = Tell("", text);
    // Without engine:: the name would mean this method, which would then call itself without end.
    // The same holds for the two below.
    if (isPromoteLogEnabled) engine::Log(line);
}

void PromoteManager::LogError(const std::string& text) {
    const std::string line = Tell(" ERROR", text);
    if (isPromoteLogEnabled) engine::LogError(line);
}

void PromoteManager::LogWarning(const std::string& text) {
    const std::string line = Tell(" WARNING", text);
    if (isPromoteLogEnabled) engine::LogWarning(line);
}

}  // namespace game
