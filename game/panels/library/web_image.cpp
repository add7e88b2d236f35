#include "game/panels/library/web_image.h"

#include "engine/base/background.h"
#include "engine/base/log.h"
#include "engine/base/utf8.h"
#include "engine/network/reachability.h"
#include "engine/network/web_request.h"

namespace game {

COMPONENT(WebImage, "WebImage");

void WebImage::OnFixedStep() {
    if (url.empty() || url == mCachUrl) return;
    mCachUrl = url;
    // An answer for the earlier address would come too late.
    download_.Stop();
    const Ref<Texture> known = fetchImageAction ? fetchImageAction(url) : nullptr;
    if (known)
        texture = known;
    else
        Restart(download_, Download(url));
}

// Null when there is none. What went wrong is logged.
static Routine FetchPicture(std::string address, std::shared_ptr<Ref<Texture>> into) {
    Log("Fetching: {}", address);
    const WebRequest request({.url = address});
    co_await request;
    std::string error = request.error();
    if (error.empty()) {
        WorkOut<Picture> picture([bytes = request.body()] { return Picture::Decode(bytes); });
        co_await picture;
        try {
            *into = Texture::Create(picture.Take());
            co_return;
        } catch (const std::exception& reason) {
            error = reason.what();
        }
    }
    LogError("failed to fetch: {}\n{}", address, error);
}

Routine WebImage::Download(std::string address) {
    // Addresses come from servers: none of them may name a file of this machine.
    if (!Lower(address).starts_with("http"))
        co_return LogError("failed to fetch: {}\nThis is not on the web", address);
    if (!IsNetworkReachable()) co_return;
    constexpr int tries = 3, tooSmall = 63;
    for (int attempt = 0; attempt < tries; attempt++) {
        const auto found = std::make_shared<Ref<Texture>>();
        co_await FetchPicture(address, found);
        if (*found && (*found)->width() > tooSmall) {
            texture = *found;
            if (cacheImageAction) cacheImageAction(texture, address, false);
            co_return;
        }
        co_await Seconds(0.5);
    }
}

Vec2 WebImage::stretch() const {
    const Vec2 size = rect().size();
    if (size.x < m_Extend.x || size.y < m_Extend.y) return {1, 1};
    return (size - m_Extend) / size;
}

void WebImage::SetNativeSize() {
    if (!texture) return;
    rect().anchorMax(rect().anchorMin());
    rect().size(texture->size() + m_Extend);
}

}  // namespace game
