// The game's settings: SettingReader::ScriptableObject()->GameName. They come with the package, as
// "SettingAsset".
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/scene/settings.h"
#include "game/bridge/pv_language.h"
#include "game/foundation/runtime_debug.h"

namespace game {

// Where a web build is published.
enum class DeployTargetEnum { Oppo, WebHtml, Vivo, Paven, Wechat, InstantGame };
ENUM_NAMES(DeployTargetEnum, Oppo, WebHtml, Vivo, Paven, Wechat, InstantGame)

struct keyValuePair {
    std::string key, value;
    FIELDS(key, value)
};

// What a web build needs to know of one such platform.
struct H5ChannelAds {
    std::string channelNameRemark;
    DeployTargetEnum channelType = DeployTargetEnum::Oppo;
    std::string appID, appSecret;
    // For rewards, banners, full screens, full screens with film, native ones, and the box of other games.
    std::vector<std::string> ads;
    // Do the files with the web build's data and code go into the package?
    bool IsKeepDataTarnWebFile = false, IsKeepCodeTarnWebFile = false;

    FIELDS(channelNameRemark, channelType, appID, appSecret, ads, IsKeepDataTarnWebFile,
           IsKeepCodeTarnWebFile)
};

class SettingAsset final : public Asset {
 public:
    enum class WebResLoadFrom { LocalStreamingAssets, LocalServer, CDNServer };

    // The one in use; the start of the game sets it.
    PVLanguage Language = PVLanguage::English;
    // Is it one game, and no container of several?
    bool isSingleGameApp = false;
    // Are assets looked for in bundles?
    bool isLoadFromAssetBundle = false;
    // Part of paths and keys: it never changes.
    std::string GameName = "GameTemplate";
    std::string MainAppName = "Kite Tale";
    bool isUseProductionServerInDebug = false;
    // The games that come with the package.
    std::vector<std::string> nativeInstallGame;
    bool IsNeedHotFix = true, IsRealtimeHotFix = false;
    // Is it not yet released?
    bool IsStaging = true;
    bool IsEducationalApp = false;
    bool IsUsingServer = false;
    // Are the bundles of an earlier version deleted?
    bool IsClearCache = false;
    // Texts that tell of other games.
    std::vector<keyValuePair> PromoteGames;
    bool IsLogEnabled = false;
    // Where to tap to switch the log.
    RuntimeDebug::Command CommandPostions;
    bool IsParentControlEnable = false;
    // Has the popup with the settings a button to a shop?
    bool isChineseStoreEnable = false;
    // What the launch screen shows: a word on healthy playing, and the publication notice.
    bool showHealthNotice = false, showPavenGameCode = false;
    // The notice: 3 names who owns the game, 4 who publishes it, 7 is a filing number.
    std::string code1, code2, code3, code4, code5, code6, code7;

    // Where a web build has its files from. Servers without an address are never called.
    WebResLoadFrom ResLoadFrom = WebResLoadFrom::LocalServer;
    std::string LocalBaseUrl, CDNBaseUrl, InstantGameCDN;
    // The build's folder on the server.
    std::string RootFolder;
    // Tells builds apart.
    std::string BuildTime;
    DeployTargetEnum DeployTarget = DeployTargetEnum::Oppo;
    std::vector<H5ChannelAds> channels;
    std::string channelName = "APP_STORE", appID = "APP_STORE";

    FIELDS(Language, isSingleGameApp, isLoadFromAssetBundle, GameName, MainAppName,
           isUseProductionServerInDebug, nativeInstallGame, IsNeedHotFix, IsRealtimeHotFix, IsStaging,
           IsEducationalApp, IsUsingServer, IsClearCache, PromoteGames, IsLogEnabled, CommandPostions,
           IsParentControlEnable, isChineseStoreEnable, showHealthNotice, showPavenGameCode, code1, code2,
           code3, code4, code5, code6, code7, ResLoadFrom, LocalBaseUrl, CDNBaseUrl, InstantGameCDN,
           RootFolder, BuildTime, DeployTarget, channels, channelName, appID)

    // The platform that this build is for; null, with a log line, when nothing is known of it.
    const H5ChannelAds* GetCurrent() const;
    // Where a web build's files lie, with a "/" at the end.
    std::string GetBaseUrl() const;
    // The host that tells whether they can be had.
    std::string PingUrl() const;
    // The publication notice, in two lines.
    std::string GetCopyRightString() const;
};

// Keeps the one asset of a class that comes with the package.
template <class READER_T, class ASSET_T>
class IScriptableObjectReader {
 public:
    virtual ~IScriptableObjectReader() = default;

    // Null, with a log line, when the package has none.
    static Ref<ASSET_T> ScriptableObject() {
        static const READER_T s_reader;
        const IScriptableObjectReader& reader = s_reader;
        if (!s_asset)
            s_asset = Resources::Load<ASSET_T>(reader.SubGameScriptableObjectAssetNameInResources());
        if (!s_asset) s_asset = Resources::Load<ASSET_T>(reader.ScriptableObjectAssetNameInResources());
        if (!s_asset) {
            LogError("Resources 资源目录中无法找到 配置文件 -> {}",
                     reader.ScriptableObjectAssetNameInResources());
        }
        return s_asset;
    }

    // Takes what settingasset.json beside the package's assets has, if it is there. All else stays.
    static void ResetToStreamingAssetJson() {
        if (!s_asset) return;
        constexpr std::string_view file = "StreamingAssets/settingasset.json";
        const std::string text = ReadFile(Resources::folder() / file).value_or("");
        if (!text.empty())
            RunGuarded(s_asset.get(), file, [&] { ReadRecord(*s_asset, ReadJson(text), file); });
    }

 protected:
    virtual std::string_view ScriptableObjectAssetNameInResources() const = 0;
    // Comes first.
    virtual std::string_view SubGameScriptableObjectAssetNameInResources() const = 0;

 private:
    static inline Ref<ASSET_T> s_asset;
};

class SettingReader final : public IScriptableObjectReader<SettingReader, SettingAsset> {
    std::string_view ScriptableObjectAssetNameInResources() const override { return "SettingAsset"; }
    std::string_view SubGameScriptableObjectAssetNameInResources() const override {
        return "SubGameSettingAsset";
    }
};

}  // namespace game
