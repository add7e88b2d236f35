/*
 * Brings pictures into a file before asking for the album, because the request carries a path and
 * not the pixels. Folder names are ignored here.
 */
#include "game/bridge/pv_native_ios.h"

#include <filesystem>

#include "engine/drawing/texture.h"
#include "engine/storage/resources.h"
#include "game/bridge/pv_capture_helper.h"

namespace game::PAVEN {

using namespace engine;

void PVNative_IOS::SaveTextureToSystemAlbum(Ref<Texture> texture, const std::string&) {
    Send(Action::ACTION_IOS_SAVEPHOTO_TO_ALBUM, PVCaptureHelper::SaveTextureToTemporaryFolderPath(texture));
}

void PVNative_IOS::SaveLastScreenshotToSystemAlbum(const std::string&) {
    // Without a screenshot file there is no path to send, so no request goes out.
    if (const auto file = PVCaptureHelper::SaveLastScreenshot())
        Send(Action::ACTION_IOS_SAVEPHOTO_TO_ALBUM, *file);
}

void PVNative_IOS::AddLocalNotification(const std::string& notifiText, float waitSecond, bool clearAllNotifi,
                                        const std::string& soundFileName) {
    // Looks beside the resources folder, not in it. A missing file or a folder of that name counts
    // as no sound, and the reminder is still passed on.
    const bool hasSound = std::filesystem::is_regular_file(Resources::folder() / ".." / soundFileName);
    PVNative::AddLocalNotification(notifiText, waitSecond, clearAllNotifi, hasSound ? soundFileName : "");
}

}  // namespace game::PAVEN
