#include "game/panels/library/fetch_picture.h"

#include <algorithm>

#include "engine/base/background.h"
#include "engine/base/utf8.h"
#include "engine/network/web_request.h"

namespace game {

// No larger than a screen shows it: on the way to the GPU, a huge one would hold up the game.
static Picture DecodeToFit(const std::string& bytes) {
    constexpr int longestSide = 2048;
    Picture picture = Picture::Decode(bytes);
    const int longest = std::max(picture.width, picture.height);
    return longest > longestSide ? picture.Shrunk(static_cast<float>(longestSide) / longest) : picture;
}

Routine FetchPicture(WebCall call, std::shared_ptr<FetchedPicture> answer) {
    // Addresses come from servers: none of them may name a file of this machine.
    if (!Lower(call.url).starts_with("http")) {
        answer->error = "This is not on the web";
        co_return;
    }
    // No picture is larger, and an answer without an end would fill the memory.
    constexpr int64_t largest = 32 << 20;
    if (call.most == 0) call.most = largest;
    const WebRequest request(std::move(call));
    co_await request;
    answer->status = request.status();
    answer->error = request.error();
    if (!answer->error.empty()) co_return;
    WorkOut<Picture> picture([request] { return DecodeToFit(request.body()); });
    co_await picture;
    try {
        answer->texture = Texture::Create(picture.Take());
    } catch (const std::exception& reason) {
        answer->error = reason.what();
    }
}

}  // namespace game
