// A picture from the web: it comes by itself when its address is set.
#pragma once

#include <functional>
#include <string>

#include "game/panels/library/round_corner_raw_image.h"

namespace game {

class WebImage final : public RoundCornerRawImage {
 public:
    std::string url;
    // Whoever may have it already; otherwise null is answered, and it is downloaded.
    std::function<Ref<Texture>(const std::string& url)> fetchImageAction;
    // Whoever wants to keep what was downloaded. It is still shown: `isDisposeTex` is always false.
    std::function<void(const Ref<Texture>& texture, const std::string& url, bool isDisposeTex)>
        cacheImageAction;

    // By how much it is drawn smaller than its rectangle.
    Vec2 extend() const { return m_Extend; }
    void extend(Vec2 by) { m_Extend = by; }

    MORE_FIELDS(RoundCornerRawImage, url, extend)

    // Makes the rectangle as large as the picture, and `extend` more.
    void SetNativeSize();

    void OnFixedStep() override;
    void OnDisable() override;

 private:
    Routine Download(std::string address);
    Vec2 stretch() const override;

    // The address that was asked for last.
    std::string mCachUrl;
    // Is its picture here?
    bool mIsSucceed = false;
    RoutineHandle download_;
    Vec2 m_Extend{0, 0};
};

}  // namespace game
