// Fetches bundle files, at most four at once; the others wait in the order in which they came.
//
//     const auto job = BaseDownloader::DownloadAsync({info, savePath, url});
//     co_await job;
//     if (job->status() == RequestStatus::Failed) LogError(job->error());
#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <utility>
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

    static inline uint32_t MaxDownloads = 4;

    // Queues a download, or finds the one that has fetched that url already, or still does.
    static Job DownloadAsync(RequestInfo info, Callback completed = {});
    static Job DownloadAsync(std::string url, std::string savePath, Callback completed,
                             std::shared_ptr<AssetBundleInfo> abi);
    // Starts, watches and ends downloads. Called once a frame.
    static void UpdateAll();
    // Cancels all, and calls nobody back.
    static void ClearAllDownloads();

    // Of all downloads since there last was none.
    static int64_t TotalDownloadedBytes();
    static int64_t TotalSize();
    // Bytes that came in the last second.
    static int64_t TotalBandwidth();
    // Does any download run?
    static bool Working();

    virtual ~BaseDownloader() = default;

    const RequestInfo info;
    // Called in each frame while it runs.
    Callback updated;
    // Called once, when it is over.
    std::vector<Callback> completed;

    RequestStatus status() const { return status_; }
    // Why it failed.
    std::string error() const;
    int64_t downloadedBytes() const { return downloadedBytes_; }
    // From 0 to 1.
    float progress() const;
    bool isDone() const { return status_ == RequestStatus::Success || status_ == RequestStatus::Failed; }
    bool done() const { return isDone(); }
    bool keepWaiting() const { return !isDone(); }

    void Cancel() { Fail("User Cancel."); }
    // Also when all has come but is of no use: who asks again then gets a new download.
    void Fail(std::string why) { Turn(RequestStatus::Failed, std::move(why)); }
    // Tells those who wait for the end.
    void Complete();
    virtual void UpdateProgress() {}
    // Stops it for now. What has come is kept.
    void Pause() { Turn(RequestStatus::Wait); }
    void UnPause() { Retry(); }
    void Retry();

 protected:
    // One attempt. Only the latest may change anything, so an earlier one that still runs does no harm.
    using Attempt = int;

    explicit BaseDownloader(RequestInfo itsInfo) : info(std::move(itsInfo)) {}

    virtual void Start(Attempt attempt) = 0;
    // The attempt is over before its end.
    virtual void Stop() {}

    // These two answer whether the attempt is still the latest. Any thread may call them.
    bool Received(Attempt attempt, int64_t bytesInAll);
    bool Finish(Attempt attempt, RequestStatus status, std::string why = {});

 private:
    void Begin();
    void Turn(RequestStatus status, std::string why = {});

    mutable std::mutex mutex_;
    Attempt attempt_ = 0;
    std::string error_;
    // Written under the lock only.
    std::atomic<RequestStatus> status_ = RequestStatus::Wait;
    std::atomic<int64_t> downloadedBytes_ = 0;
};

}  // namespace game::PVLibraryTarnAssetBundle
