// Pictures from the web.
#pragma once

#include <memory>
#include <string>

#include "engine/drawing/texture.h"
#include "engine/motion/routine.h"

namespace game {

using namespace engine;

// Null with an error, or there without one.
struct FetchedPicture {
    Ref<Texture> texture;
    std::string error;
};

// The answer is there when the routine has ended:
//
//     const auto answer = std::make_shared<FetchedPicture>();
//     co_await FetchPicture(address, answer);
Routine FetchPicture(std::string address, std::shared_ptr<FetchedPicture> answer);

}  // namespace game
