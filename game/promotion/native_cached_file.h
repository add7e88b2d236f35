// Pictures that the host has loaded and kept by itself. A desktop keeps none.
#pragma once

#include <string>

#include "engine/drawing/texture.h"

namespace game {

using namespace engine;

class NativeCachedFile {
 public:
    // The folder in which they lie.
    static std::string PICASSO_ROOT();

    // Null when it was not kept.
    static Ref<Texture> GetPicassoTexture(const std::string& url);
    // The name under which it is kept.
    static std::string GetPicassoKey(const std::string& url);
};

}  // namespace game
