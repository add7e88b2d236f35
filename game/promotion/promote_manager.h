// The makers' other games: which there are, their icons, and adverts that fill the screen. Without an address
// nobody is asked, and there are none.
#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/foundation/singletons.h"
#include "game/promotion/common_requests.h"
#include "game/promotion/display_model.h"
#include "game/promotion/picture_cache.h"
#include "game/promotion/promotion_records.h"
#include "game/promotion/report_queue.h"
#include "game/promotion/video_cache.h"

namespace game {

class PromoteManager final : public MonoSingleton<PromoteManager> {
 public:
    using InterstitialDataModel = MoreGame::InterstitialDataModel;

    // --- The icon on the more-game buttons

    // Has the server named games to show?
    bool isMoreGameEnabled() const { return IsEntryDataReady(); }
    bool IsEntryDataReady() const;
    // Told once, when the server has answered.
    std::function<void(bool isEnabled)> OnMoreGameEntryDataFinished;

    // Any of them; one from the package while there is none. A model whose icon has yet to be fetched is
    // given only to those who can do that by its address.
    DisplayModel GetRandomIcon(bool isSelfFetchEnable);
    std::optional<DisplayModel> GetEntryTexAction();
    std::optional<DisplayModel> GetRandomDefault() const;
    const Ref<Texture>& defaultIcon();

    // --- The advert that fills the screen

    bool isInterstitialReady();
    // The one whose turn it is, or null. Setting null gives the turn to the next.
    const std::shared_ptr<InterstitialDataModel>& currentInterstitial();
    void currentInterstitial(std::nullptr_t) { _currentInterstitial = nullptr; }
    bool isIntertitialVideo();
    std::optional<DisplayInterstitialModel> GetInterstitialDisplayModel();

    // --- A page that lists games

    // What it shows. No server is asked for it; whoever has it puts it here.
    static inline std::optional<MoreGame::MoreGameDataModel> mMoreGameData;
    std::vector<DisplayModel> GetBanners();
    std::vector<DisplayModel> GetTables();
    std::optional<DisplayModel> GetTexAction();

    // --- Pictures

    // The picture at an address, if it is kept here; otherwise null, and it is fetched for the next time.
    Ref<Texture> GetTexture(const std::string& url, bool isForFetching = false);
    // Keeps a picture that somebody has fetched. It goes when nobody shows it any more, whatever the last
    // argument says.
    void OnTextureFetched(const Ref<Texture>& texture, const std::string& url, bool isDisposeTex);
    // Fetches one that was kept too long.
    Routine RequestImage(std::string url, PAVEN::CommonRequests::ImageCallback callback);

    // --- Reports

    // What somebody has seen or done; G has the words for it. It is sent soon.
    void ReportAd(const std::string& promoteAppId, const std::string& actionType,
                  const std::string& pictureId, const std::string& adSource, const std::string& adShowType,
                  const std::string& adLocation, const std::string& entranceSource = "",
                  const std::string& videoName = "", const std::string& videoId = "",
                  const std::string& pictureName = "");

    // --- Who we are

    static std::string channel();
    static std::string appId();
    static std::string udid();
    static std::string version();
    // What reports are signed with.
    static std::string appKey() { return appId(); }
    static bool isChinese();
    static std::string language() { return isChinese() ? "cn" : "en"; }
    static std::string deviceModel() { return "IOS"; }
    // When the game was started, in local milliseconds.
    static std::string launchTime();
    // How often it was started.
    int sessionId();
    std::string sessionFlag() { return std::to_string(sessionId()); }

    // --- The rest

    // Nobody asks for more than that there is something.
    DisplayModel GetInterstitialInfo() const { return {}; }
    // Buttons have their own sounds.
    void PlayClickSound() {}

    // Silent until a hidden command switches the log on. No line holds the device's id or a signature.
    static inline bool isPromoteLogEnabled = false;
    // Hears every line, also the silent ones.
    static inline std::function<void(const std::string&)> OnRecordLogMsg;
    static void Log(const std::string& text);
    static void LogError(const std::string& text);
    static void LogWarning(const std::string& text);

    void Init() override;
    void Dispose() override { reports_.SaveReportLog(); }
    void OnFirstFrame() override { reports_.Load(); }
    void OnPause(bool paused) override;

 private:
    using Advert = std::shared_ptr<InterstitialDataModel>;

    // Asks the servers again and again, for as long as they want to hear of us.
    Routine DoWork();
    Routine RequestEntryData();
    void TakeEntryData(const MoreGame::MoreGameEntryDataResponseModel& answer);
    Routine PreloadIcons();
    Routine RequestInterstitial();
    void TakeInterstitial(const std::string& request, const Value& answer);
    Routine SendReports();

    void CacheVideo(InterstitialDataModel& advert);
    DisplayModel Show(const MoreGame::MoreGameBaseItem& item);

    // Null until the server has answered.
    std::optional<std::vector<MoreGame::MoreGameEntryData>> mMoreGameEntryDataList;
    bool isMoreGameEntryDataFetchFinished = false;
    // Does the server want to hear no more of us today?
    bool isDisabledByServer = false;

    std::deque<Advert> mInterstitialData;
    Advert _currentInterstitial;

    Ref<MoreGame::PictureCache> pictures_;
    Ref<MoreGame::VideoCache> videos_;
    MoreGame::ReportQueue reports_;
    Ref<Texture> mDefaultIcon;
    int _sessionId = -1;
};

}  // namespace game
