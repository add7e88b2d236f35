#include "game/spare/data/web_request_download.h"
#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "game/data/file_helper.h"

namespace game {

// Tries a server out: downloads one bundle's file from it, and logs how that goes.
class WebRequestDownloadTest : public Component {
 public:
    // Up to where the file's name follows; an empty one is not called.
    std::string url;
    FIELDS(url)

    void OnFirstFrame() override {
        if (!url.empty()) Start(Download());
    }

 private:
    Routine Download() {
        constexpr int64_t speedLimit = 200;
        const auto download = std::make_shared<WebRequestDownload>(url);
        const auto onUpdate = [](WebRequestDownload&, int64_t bytes, float speed, float progress) {
            Log("---->{}   {}KB/S  {}%", bytes, speed, progress * 100);
        };
        const auto onError = [](WebRequestDownload& failed) { LogError(NameOf(failed.errorCode())); };
        co_await download->StartYield(Platform::PERSISTENT_DATA_PATH(), "p001main", onUpdate, onError,
                                      speedLimit);
        LogError("----Finished");
    }
};

COMPONENT(WebRequestDownloadTest, "WebRequestDownloadTest");

}  // namespace game
