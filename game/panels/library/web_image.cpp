#include "game/panels/library/web_image.h"

#include "engine/base/log.h"
#include "engine/network/reachability.h"
#include "game/bridge/discreet.h"
#include "game/panels/library/fetch_picture.h"

namespace game {

COMPONENT(WebImage, "WebImage");

void WebImage::OnFixedStep() {
    if (url == mCachUrl) return;
    mCachUrl = url;
    // An answer for the earlier address would come too late.
    download_.Stop();
    if (url.empty()) return;
    const Ref<Texture> known = fetchImageAction ? fetchImageAction(url) : nullptr;
    mIsSucceed = known != nullptr;
    if (known)
        texture = known;
    else
        Restart(download_, Download(url));
}

void WebImage::OnDisable() {
    // What was under way is lost. It begins again when the image is back.
    if (!mIsSucceed) mCachUrl.clear();
}

Routine WebImage::Download(std::string address) {
    if (!IsNetworkReachable()) co_return;
    constexpr int tries = 3, tooSmall = 63;
    for (int attempt = 0; attempt < tries; attempt++) {
        Log("Fetching: {}", Discreet(address));
        const auto answer = std::make_shared<FetchedPicture>();
        co_await FetchPicture({.url = address}, answer);
        if (answer->texture && answer->texture->width() > tooSmall) {
            mIsSucceed = true;
            texture = answer->texture;
            if (cacheImageAction) cacheImageAction(texture, address, false);
            co_return;
        }
        if (!answer->texture)
            LogError(Discreet(fmt::format("failed to fetch: {}\n{}", address, answer->error)));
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
