// The bridge on a web page, whose host is not connected.
#pragma once

#include <cstdint>
#include <string>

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

    // What the page offers. It does nothing yet.
    static void h5_callaction_void(int /*actiontype*/, const std::string& /*param*/) {}
    static void h5_callaction_void_callback(int /*actiontype*/, int /*callbackTag*/,
                                            const std::string& /*param*/) {}
    static std::string h5_callaction_retstr(int /*actiontype*/, const std::string& /*param*/) { return ""; }
    static int h5_writefile(const std::string& /*filePath*/, const char* /*bytes*/, int /*length*/) {
        return 0;
    }
    static int h5_readfile(const std::string& /*filePath*/, char* /*bytes*/, int64_t /*length*/) { return 0; }
    static int64_t h5_readfileSize(const std::string& /*filePath*/) { return 0; }
    static void h5_quitApplication() {}

    // The page's memory in bytes, which it does not tell yet.
    static uint32_t GetUsedMemorySize() { return 0; }
    static uint32_t GetTotalStackSize() { return 0; }
    static uint32_t GetStaticMemorySize() { return 0; }
    static uint32_t GetDynamicMemorySize() { return 0; }
    static uint32_t GetTotalMemorySize() { return 0; }
    static uint32_t GetFreeMemorySize() { return GetTotalMemorySize() - GetUsedMemorySize(); }
    // Like "12MB".
    static std::string GetUsedMemoryInfoStr() { return std::to_string(GetUsedMemorySize() >> 20) + "MB"; }

    void SetPavenNativeAndroidVersion(int) override {}
    bool IsUseNewAndroidAdRule() const override { return false; }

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
