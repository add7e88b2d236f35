// Fetches bundle files, at most four at once; the others wait in the order in which they came.
//
//     auto job = BaseDownloader::DownloadAsync({info, savePath, url});
//     co_await job;
//     if (job->status == RequestStatus::Failed) LogError(job->error());
#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "game/data/asset_bundle_info.h"

namespace game::PVLibraryTarnAssetBundle {

enum class RequestStatus : int32_t { Wait = 0, Progressing = 1, Success = 2, Failed = 3 };

struct RequestInfo {
    std::shared_ptr<AssetBundleInfo> assetBundleInfo;
    // The file to write.
    std::string savePath;
    std::string url;
};

// One download. A routine can wait for it with co_await.
class BaseDownloader : public std::enable_shared_from_this<BaseDownloader> {
 public:
    using Job = std::shared_ptr<BaseDownloader>;
    using Callback = std::function<void(const Job&)>;

    // Queues a download, or finds the one that fetches that url already.
    static Job DownloadAsync(RequestInfo info, Callback completed = {});
    static Job DownloadAsync(std::string url, std::string savePath, Callback completed,
                             std::shared_ptr<AssetBundleInfo> abi);
    // Starts, watches and ends downloads. Called once a frame.
    static void UpdateAll();
    // Cancels all, and calls nobody back.
    static void ClearAllDownloads();

    // Of all downloads since there was none.
    static int64_t TotalDownloadedBytes();
    // Bytes that came in the last full second.
    static int64_t TotalBandwidth();

    static inline uint32_t MaxDownloads = 4;

    virtual ~BaseDownloader() = default;

    const RequestInfo info;
    std::atomic<RequestStatus> status = RequestStatus::Wait;
    std::atomic<int64_t> downloadedBytes = 0;
    // Called in each frame while it runs.
    Callback updated;
    // Called once, when it is over.
    std::vector<Callback> completed;

    // Why it failed; settled when the status is.
    std::string error() const;

    // From 0 to 1.
    float progress() const;
    bool isDone() const;
    bool keepWaiting() const { return !isDone(); }
    bool done() const { return isDone(); }

    virtual void Cancel();
    virtual void Complete();
    virtual void UpdateProgress() {}
    // Stops it for now; what has come is kept.
    virtual void Pause() {}
    virtual void UnPause() {}
    virtual void Retry() {}

 protected:
    explicit BaseDownloader(RequestInfo itsInfo) : info(std::move(itsInfo)) {}

    virtual void Start() {}
};

}  // namespace game::PVLibraryTarnAssetBundle
