// The bridge on a web page, whose host is not connected.
#pragma once

#include "game/bridge/pv_native.h"

namespace game::PAVEN {

class PVNative_H5 final : public PVNative {
 public:
    // Where the page is shown, in small letters.
    static inline std::string WebGL_Platform = "browser";

    PVNative_H5();

    void CallAction_Void(int, const std::string&) override {}
    void CallAction_Void_Callback(int action, int tag, const std::string& param, Callback callback) override;
    std::string CallAction_Retstr(int, const std::string&) override { return "unknown"; }

    void OpenURL(const std::string& url, bool openInApp) override;

    std::string GetPlatformStoreName() override { return "H5"; }
    std::string GetChannelName() override;
    // Told by the shape of the screen.
    std::string GetDeviceType() override;
    std::string GetDeviceUID() override;
    std::string GetQuillstatStyleDeviceType() override { return ""; }
    std::string GetDeviceOSFullname() override { return ""; }

    void StartBanner() override;
    void ShowBanner(const std::string& adsId, char adSize, int x, int y) override;
    engine::Vec2 GetBannerRealSize(char adSize) override { return UsualBannerSize(adSize); }
    // Web pages show none, but the taps count.
    void ShowInterstitialOnPlayButton() override { IsPlayTapDue(); }
    void ShowRewardedVideo(const std::string& rvLockKey, bool resetItemLocked) override {
        PlayRewardedVideo(rvLockKey, resetItemLocked);
    }

    void SaveTextureToSystemAlbum(engine::Ref<engine::Texture>, const std::string&) override {}
    void SaveLastScreenshotToSystemAlbum(const std::string& folderName) override;

 private:
    // Nobody answers it yet.
    Callback lastCallbackDelegate;
};

}  // namespace game::PAVEN
