#include "game/painting/texture_2d_io.h"

#include <exception>

#include "engine/base/log.h"
#include "game/bridge/writable_files.h"

namespace game {

Ref<Texture> Texture2DIO::LoadTexture2DByIO(const std::string& url) {
    constexpr int tooFew = 512;
    if (!PAVEN::WritableFiles::IsPathExist(url)) {
        Log("Not Exist: {}", url);
        return nullptr;
    }
    try {
        Picture picture = Picture::Decode(PAVEN::WritableFiles::ReadFile(url).value_or(""));
        if (picture.width * picture.height <= tooFew) return nullptr;
        return Texture::Create(std::move(picture));
    } catch (const std::exception& error) {
        LogError("{}: {}", url, error.what());
        return nullptr;
    }
}

}  // namespace game
