/*
 * Stands in for a host on a web page, mostly with values worked out here. The constructor settles
 * the platform name, which all instances share and from which the channel name is built. The
 * device type comes from the screen's proportions alone.
 */
#include "game/bridge/pv_native_h5.h"

#include <algorithm>
#include <cctype>
#include <stdexcept>

#include "engine/app/desktop.h"
#include "engine/base/log.h"
#include "engine/base/utf8.h"
#include "engine/screen/screen.h"
#include "game/bridge/device_id.h"

namespace game::PAVEN {

using namespace engine;

PVNative_H5::PVNative_H5() {
    // Asking "unknown" for a name is what an unconnected host leaves us with.
    const std::string platform = CallAction_Retstr(Action::ACTION_RETSTR_WEBGL_PLATFORM, "");
    // "unknown" passes this test too, so it replaces "browser" and the channel becomes
    // "UNKNOWN_H5".
    if (!platform.empty() && platform != "0") WebGL_Platform = Lower(platform);
}

void PVNative_H5::CallAction_Void_Callback(int action, int, const std::string& param, Callback callback) {
    Log("CallAction_Void_Callback: {}, param:{}", action, param);
    // There is one place for all actions, so a new request drops the callback of the one before.
    lastCallbackDelegate = std::move(callback);
}

void PVNative_H5::OpenURL(const std::string& url, bool) { OpenLink(url); }

std::string PVNative_H5::GetChannelName() {
    if (WebGL_Platform.empty() || WebGL_Platform == "browser") return "PAVEN_H5";
    std::string name = WebGL_Platform;
    // The letter is taken as unsigned because toupper is undefined for negative values.
    std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::toupper(letter); });
    return name + "_H5";
}

std::string PVNative_H5::GetDeviceType() {
    struct Shape {
        const char* name;
        float width, height;
    };
    constexpr Shape known[] = {
        {"iPhone", 2, 3},        {"iPhone5", 640, 1136},  {"iPad", 3, 4},
        {"iPadPro", 1668, 2388}, {"iPhoneX", 1125, 2436}, {"iPhoneXR", 828, 1792},
    };
    const Vec2 size = Screen::size();
    for (const Shape& shape : known) {
        const float ratio = shape.width / shape.height;
        // The match is exact and works both ways up: 1536 x 2048 and 2048 x 1536 are both 3:4, an
        // "iPad".
        if (size.x / size.y == ratio || size.y / size.x == ratio) return shape.name;
    }
    return "unknown";
}

std::string PVNative_H5::GetDeviceUID() { return KeptDeviceId("H5_DEVICE_ID"); }

void PVNative_H5::StartBanner() { throw std::logic_error("web pages have no banner to start"); }

void PVNative_H5::ShowBanner(const std::string& adsId, char adSize, int x, int y) {
    if (s_started) Log("show ads.");
    SendBanner(adsId, adSize, x, y);
}

void PVNative_H5::SaveLastScreenshotToSystemAlbum(const std::string&) {
    throw std::logic_error("web pages have no album");
}

}  // namespace game::PAVEN
