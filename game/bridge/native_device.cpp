/*
 * Answers questions about the device and the app, partly from the host and partly from the engine.
 * Channel and store names are fetched until one isn't empty, and then kept in the object. The mark
 * of a newer host goes into the preferences, where IsUseNewAndroidAdRule reads it without asking
 * the host. The system's language is narrowed to a PVLanguage, with English for codes that aren't
 * known.
 */
#include "game/bridge/native_device.h"

#include <algorithm>
#include <map>

#include "engine/base/log.h"
#include "engine/base/utf8.h"
#include "engine/network/reachability.h"
#include "engine/screen/screen.h"
#include "engine/storage/preferences.h"
#include "game/bridge/pv_language.h"
#include "game/bridge/release.h"

namespace game::PAVEN {

using namespace engine;

namespace {

constexpr std::string_view newHost = "IsNewPavenAndroidNativeVersion";

// The host spells scripts and countries in many ways: zh-Hans-US, zh_CN, zh-cht.
PVLanguage ChineseOf(std::string code) {
    std::ranges::replace(code, '_', '-');
    const auto has = [&](std::string_view part) { return code.find(part) != code.npos; };
    if (has("hant") || has("cht")) return PVLanguage::ChineseTraditional;
    // Script marks count anywhere in the code, but "zh-cn" only as the whole of it. The
    // traditional marks are tested first, so "zh-hant-cn" is traditional.
    if (has("hans") || has("chs") || code == "zh-cn") return PVLanguage::ChineseSimplified;
    return PVLanguage::ChineseTraditional;
}

}  // namespace

const std::string& NativeDevice::CachedChannelName() {
    if (channelName_.empty()) channelName_ = GetChannelName();
    return channelName_;
}

std::string NativeDevice::GetPlatformStoreName() {
    if (storeName_.empty()) storeName_ = Ask(Action::_ACTION_RETSTR_GET_PLATFORM_STORE_NAME);
    return storeName_;
}

std::string NativeDevice::GetThisAppVerName() const { return std::string(releaseVersion); }

int NativeDevice::GetUserLevel() {
    const std::string level = Ask(Action::_ACTION_RETSTR_USER_INFO);
    // Only these three texts are levels: "2" gives 2, while "10" or an empty answer gives 0.
    return level == "1" || level == "2" || level == "3" ? level[0] - '0' : 0;
}

void NativeDevice::SetPavenNativeAndroidVersion(int version) {
    if (Ask(Action::_ACTION_RETSTR_PAVEN_ANDROID_NATIVE_VERSION, std::to_string(version)) == "Y")
        Preferences::Set(newHost, 1);
}

bool NativeDevice::IsUseNewAndroidAdRule() const { return Preferences::Int(newHost) == 1; }

std::string NativeDevice::GetDeviceUID() {
    const std::string id = Ask(Action::ACTION_RETSTR_GET_IDFA_ORIGINAL);
    return id.empty() ? Ask(Action::ACTION_RETSTR_GET_IDFV_ORIGINAL) : id;
}

bool NativeDevice::IsNetworkAvailable() const { return IsNetworkReachable(); }

// True for screens narrower than 9:16, which is exactly 0.5625: 1080 by 2340 gives about 0.46 and
// counts, 1080 by 1920 doesn't.
bool NativeDevice::IsAndroidNotchSupport() const { return Screen::size().x / Screen::size().y < 0.5625f; }

PVLanguage NativeDevice::GetPVSystemLanguage() {
    static const std::map<std::string_view, PVLanguage> known = {
        {"id", PVLanguage::Indonesian}, {"vi", PVLanguage::Vietnamese}, {"th", PVLanguage::Thai},
        {"ko", PVLanguage::Korean},     {"es", PVLanguage::Spanish},    {"ru", PVLanguage::Russian},
        {"ms", PVLanguage::Malay},      {"fr", PVLanguage::French},     {"de", PVLanguage::German},
        {"ar", PVLanguage::Arabic},     {"pt", PVLanguage::Portuguese}, {"ja", PVLanguage::Japanese},
    };
    std::string code = GetSystemLanguage();
    Log("从原生获取到的系统语言编码为：{}", code);
    // The keys above are two small letters, so "pt-BR" is lowered here and then looked up as "pt".
    code = Lower(code);
    if (code.starts_with("zh")) return ChineseOf(code);
    // "unknown" is no language either.
    const auto found = known.find(std::string_view(code).substr(0, 2));
    return found == known.end() ? PVLanguage::English : found->second;
}

}  // namespace game::PAVEN
