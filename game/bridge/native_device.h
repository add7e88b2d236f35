// What the host knows of the device, of this copy of the game, and of how it came here.
#pragma once

#include "game/bridge/inative.h"

namespace game {
enum class PVLanguage;
}

namespace game::PAVEN {

class NativeDevice : public virtual INative {
 public:
    // --- This copy of the game

    // The store or shop that it came from: "GOOGLE_PLAY", "APP_STORE", "AMAZON".
    virtual std::string GetChannelName() { return Ask(Action::_ACTION_RETSTR_GET_PAVEN_CHANNEL_NAME); }
    // The same, asked only until there is an answer.
    const std::string& CachedChannelName();
    virtual std::string GetPlatformStoreName();
    // Only a release changes it.
    std::string GetThisAppVerName() const;
    std::string GetPackageName() { return Ask(Action::_ACTION_RETSTR_GET_ANDROID_PACKAGENAME); }
    std::string GetAppBundleID() { return GetPackageName(); }

    enum class ReviewStatus { Uninitialized = -1, NotInReview, InReview };
    ReviewStatus IsInReviewStatus() const { return ReviewStatus::NotInReview; }
    // 1 to 3; 0 when the host has none.
    int GetUserLevel();

    // Newer hosts have other rules for adverts. Asking once is enough for ever.
    virtual void SetPavenNativeAndroidVersion(int version);
    virtual bool IsUseNewAndroidAdRule() const;

    // --- The device

    // Stays the same for as long as the game is installed.
    virtual std::string GetDeviceUID();
    virtual bool HasIDFA() { return false; }
    virtual std::string GetDeviceType() { return Ask(Action::ACTION_RETSTR_GET_DEVICE_TYPE); }
    std::string GetDeviceModel() { return Ask(Action::ACTION_RETSTR_GET_DEVICE_MODEL); }
    // Its type, as the statistics spell it.
    virtual std::string GetQuillstatStyleDeviceType() {
        return Ask(Action::_ACTION_RETSTR_GET_QUILLSTAT_STYLE_DEVICE);
    }
    virtual std::string GetDeviceOSFullname() { return Ask(Action::_ACTION_RETSTR_GET_DEVICE_OS_FULLNAME); }
    int GetDeviceOSVersion() const { return 0; }

    bool IsNetworkAvailable() const;
    bool IsWifiNetworkAvailable() const { return IsNetworkAvailable(); }
    // Is the screen narrow enough to have a notch?
    bool IsAndroidNotchSupport() const;

    // No device of one certain maker is told apart any more.
    bool IsIPhone() const { return false; }
    bool IsIPad() const { return false; }
    bool IsIphoneXSeries() const { return false; }
    bool IsIPhone5() const { return false; }
    bool IsIosLowPerformanceDevice() const { return false; }
    bool IsIosLowPerformanceDeviceIPad2() const { return false; }
    bool IsIosLowPerformanceDeviceIPad2Mini1() const { return false; }
    bool IsIosRetina() const { return false; }
    float getIOSDisplayScaleTimes() const { return 1; }

    // --- Language and country

    std::string GetLocaleCountryCode() { return Ask(Action::_ACTION_RETSTR_LOCALE_COUNTRY_CODE); }
    // Like "en", "zh_CN" or "zh-Hans-US".
    std::string GetSystemLanguage() { return Ask(Action::_ACTION_RETSTR_GET_SYSTEM_LANGUAGE); }
    PVLanguage GetPVSystemLanguage();

 private:
    std::string channelName_, storeName_;
};

}  // namespace game::PAVEN
