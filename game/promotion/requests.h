// The calls of the promotion: like CommonRequests, and signed if there is a key for it.
#pragma once

#include <string>
#include <vector>

#include "game/promotion/common_requests.h"
#include "game/promotion/promotion_records.h"

namespace game::MoreGame {

class Requests {
 public:
    using CommonRequests = PAVEN::CommonRequests;

    template <class T>
    static Routine RequestInfo(std::string url, std::string data, CommonRequests::Callback<T> callback,
                               const std::string& appKey = "") {
        const std::string sign = Sign(appKey, data);
        return CommonRequests::RequestInfo<T>(std::move(url), std::move(data), "sign", sign,
                                              std::move(callback));
    }
    static std::string GetSignValue(const std::string& appKey, const std::string& body);

    // Fetches the icon and the banner of each, one after the other.
    template <class T>
    static Routine RequestAppImages(const std::vector<T>& items, CommonRequests::ImageCallback callback) {
        std::vector<std::string> urls;
        for (const MoreGameBaseItem& item : items) urls.insert(urls.end(), {item.icon, item.banPic});
        return RequestImages(std::move(urls), std::move(callback));
    }

 private:
    // Nothing without a key.
    static std::string Sign(const std::string& appKey, const std::string& body);
    static Routine RequestImages(std::vector<std::string> urls, CommonRequests::ImageCallback callback);
};

}  // namespace game::MoreGame
