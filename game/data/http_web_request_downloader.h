// Downloads a bundle's file from a web server, on a thread of its own. What an earlier attempt has left of
// the file is kept, and only the rest is fetched.
#pragma once

#include <stop_token>

#include "game/data/downloader.h"

namespace game::PVLibraryTarnAssetBundle {

class HttpWebRequestDownloader final : public BaseDownloader {
 public:
    // Bytes that are written at a time.
    static constexpr uint32_t ReadBufferSize = 4168;

    explicit HttpWebRequestDownloader(RequestInfo itsInfo) : BaseDownloader(std::move(itsInfo)) {}

 private:
    void Start(Attempt attempt) override;
    void Stop() override { stop_.request_stop(); }

    void Run(Attempt attempt, const std::stop_token& stop);
    // Answers the length of the file.
    int64_t Downloading(Attempt attempt, const std::stop_token& stop);

    std::stop_source stop_{std::nostopstate};
};

}  // namespace game::PVLibraryTarnAssetBundle
