// The bridge on phones that only take the album's pictures so far: their host is not connected.
#pragma once

#include "game/bridge/pv_native.h"

namespace game::PAVEN {

class PVNative_IOS final : public PVNative {
 public:
    void CallAction_Void(int, const std::string&) override {}
    void CallAction_Void_Callback(int action, int, const std::string&, Callback callback) override {
        Remember(action, std::move(callback));
    }
    std::string CallAction_Retstr(int, const std::string&) override { return "unknown"; }

    // What the host offers. It does nothing yet.
    static void ios_callaction_void(int /*actiontype*/, const char* /*param*/) {}
    static void ios_callaction_void_callback(int /*actiontype*/, int /*callbackTag*/, const char* /*param*/) {
    }
    static const char* ios_callaction_retstr(int /*actiontype*/, const char* /*param*/) { return ""; }

    void SetPavenNativeAndroidVersion(int) override {}
    bool IsUseNewAndroidAdRule() const override { return false; }

    std::string GetPlatformStoreName() override { return "iOS"; }
    std::string GetChannelName() override { return "APP_STORE"; }
    bool HasIDFA() override { return !Ask(Action::ACTION_RETSTR_GET_IDFA_ORIGINAL).empty(); }

    engine::Vec2 GetBannerRealSize(char adSize) override { return UsualBannerSize(adSize); }
    void SaveTextureToSystemAlbum(engine::Ref<engine::Texture> texture,
                                  const std::string& folderName) override;
    void SaveLastScreenshotToSystemAlbum(const std::string& folderName) override;
    // A sound that did not come with the game is left out.
    void AddLocalNotification(const std::string& notifiText, float waitSecond, bool clearAllNotifi,
                              const std::string& soundFileName) override;
};

}  // namespace game::PAVEN
