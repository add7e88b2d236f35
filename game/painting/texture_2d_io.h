// Pictures that the child made, as files.
#pragma once

#include <string>

#include "engine/drawing/texture.h"

namespace game {

using namespace engine;

class Texture2DIO {
 public:
    // Null when there is none, or when it has no more than 512 pixels.
    static Ref<Texture> LoadTexture2DByIO(const std::string& url);
};

}  // namespace game
