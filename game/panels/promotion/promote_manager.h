// The makers' other games: which there are, their icons, and adverts that fill the screen. Without an address
// nobody is asked, and there are none.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/foundation/singletons.h"
#include "game/panels/promotion/display_model.h"
#include "game/panels/promotion/promotion_records.h"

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
    // Keeps a picture that somebody has fetched.
    void OnTextureFetched(const Ref<Texture>& texture, const std::string& url, bool isDisposeTex);

    // --- Reports

    // What somebody has seen or done; G has the words for it. It is sent soon.
    void ReportAd(const std::string& promoteAppId, const std::string& actionType,
                  const std::string& pictureId, const std::string& adSource, const std::string& adShowType,
                  const std::string& adLocation, const std::string& entranceSource = "",
                  const std::string& videoName = "", const std::string& videoId = "",
                  const std::string& pictureName = "");

    // --- The rest

    static bool isChinese();
    // Buttons have their own sounds.
    void PlayClickSound() {}

    // Silent until a hidden command switches the log on. No line holds the device's id or a signature.
    static void Log(const std::string& text);
    static void LogError(const std::string& text);
    static void LogWarning(const std::string& text);

 private:
    std::shared_ptr<InterstitialDataModel> _currentInterstitial;
    Ref<Texture> mDefaultIcon;
};

}  // namespace game
