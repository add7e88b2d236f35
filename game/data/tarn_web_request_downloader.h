// Takes a bundle straight out of what comes, without a file. It also reads local files.
#pragma once

#include <optional>

#include "engine/motion/routine.h"
#include "engine/network/web_request.h"
#include "game/data/downloader.h"

namespace game::PVLibraryTarnAssetBundle {

class TarnWebRequestDownloader final : public BaseDownloader {
 public:
    explicit TarnWebRequestDownloader(RequestInfo itsInfo) : BaseDownloader(std::move(itsInfo)) {}

 private:
    void Start(Attempt attempt) override;
    void Stop() override;
    void UpdateProgress() override;

    Routine SendRequest(Attempt attempt, WebRequest request);

    std::optional<WebRequest> _request;
    Attempt _attempt = 0;
};

}  // namespace game::PVLibraryTarnAssetBundle
