/*
 * Signs request bodies and fetches pictures one at a time. Without a key the signature is empty,
 * but the request is still made.
 */
#include "game/promotion/requests.h"

#include "engine/base/utf8.h"
#include "engine/network/reachability.h"
#include "game/foundation/crypt_utils.h"
#include "game/promotion/promote_manager.h"

namespace game::MoreGame {

std::string Requests::GetSignValue(const std::string& appKey, const std::string& body) {
    // The key is hung on behind the body before hashing: body "{}" with key "k" hashes "{}k". Any
    // change to the body after this makes the signature wrong.
    return Lower(PAVEN::CryptUtils::Md5(body + appKey));
}

std::string Requests::Sign(const std::string& appKey, const std::string& body) {
    if (appKey.empty()) return "";
    const std::string sign = GetSignValue(appKey, body);
    PromoteManager::Log("KEY: " + sign + "  <-  " + body);
    return sign;
}

Routine Requests::RequestImages(std::vector<std::string> urls, CommonRequests::ImageCallback callback) {
    if (!IsNetworkReachable()) co_return PromoteManager::LogError("Internet not reachable!");
    for (const std::string& url : urls)
        if (!url.empty()) co_await CommonRequests::RequestImage(url, callback);
}

}  // namespace game::MoreGame
