/*
 * Finds pictures in the disk cache of the Picasso library by their web address, without loading
 * anything from the net. A missing file and a damaged one both give null, so callers need only one
 * fallback.
 */
#include "game/promotion/native_cached_file.h"

#include <exception>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/utf8.h"
#include "game/bridge/discreet.h"
#include "game/bridge/pv_capture_helper.h"
#include "game/foundation/crypt_utils.h"

namespace game {

std::string NativeCachedFile::PICASSO_ROOT() {
    return PVCaptureHelper::GetTemporaryFolderPath() + "cache/picasso-cache/";
}

Ref<Texture> NativeCachedFile::GetPicassoTexture(const std::string& url) {
    if (url.empty()) return nullptr;
    // In this cache the file ending in ".1" holds the picture itself, and the one ending in ".0"
    // what the server said about it.
    const std::string file = PICASSO_ROOT() + GetPicassoKey(url) + ".1";
    const auto bytes = ReadFile(file);
    if (!bytes) {
        Log("File not in picasso cache: {}", Discreet(url));
        return nullptr;
    }
    try {
        return Texture::Create(Picture::Decode(*bytes));
    } catch (const std::exception& reason) {
        LogError("{}: {}", file, reason.what());
        return nullptr;
    }
}

std::string NativeCachedFile::GetPicassoKey(const std::string& url) {
    // The hash must be in lower case, as the cache's file names are and case can matter in them.
    return Lower(PAVEN::CryptUtils::Md5(url));
}

}  // namespace game
