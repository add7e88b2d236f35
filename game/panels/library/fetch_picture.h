// Pictures from the web.
#pragma once

#include <memory>
#include <string>

#include "engine/drawing/texture.h"
#include "engine/motion/routine.h"
#include "engine/network/web_call.h"

namespace game {

using namespace engine;

// Null with an error, or there without one.
struct FetchedPicture {
    Ref<Texture> texture;
    std::string error;
    // Like 200; 0 when there was no answer.
    int status = 0;
};

// The answer is there when the routine has ended:
//
//     const auto answer = std::make_shared<FetchedPicture>();
//     co_await FetchPicture({.url = address}, answer);
Routine FetchPicture(WebCall call, std::shared_ptr<FetchedPicture> answer);

}  // namespace game
