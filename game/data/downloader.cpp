/*
 * Runs the download queue from the frame loop. DownloadAsync puts a new job into Cache and
 * Prepared; UpdateAll moves it to Progressing when there is room, begins it, and once it is over
 * takes it out and calls those who wait. Cache keeps finished jobs too, so the totals cover the
 * whole batch, until a frame finds nothing running. What an attempt reports through Received and
 * Finish counts only while its number is still the latest, and Turn raises that number.
 */
#include "game/data/downloader.h"

#include <algorithm>
#include <unordered_map>

#include "engine/base/clock.h"
#include "engine/base/event.h"
#include "game/data/http_web_request_downloader.h"
#include "game/data/logger.h"
#include "game/data/tarn_web_request_downloader.h"
#include "game/foundation/setting_asset.h"

namespace game::PVLibraryTarnAssetBundle {

namespace {

using Job = BaseDownloader::Job;

// Waiting ones and running ones, the oldest first.
std::vector<Job> Prepared, Progressing;
// By url, since there last was none.
std::unordered_map<std::string, Job> Cache;

double lastSampleTime = 0;
int64_t lastTotalDownloadedBytes = 0;
int64_t totalBandwidth = 0;

constexpr double secondsPerSample = 1;

// The list must not be empty.
template <class T>
T TakeFirst(std::vector<T>& list) {
    T first = std::move(list.front());
    list.erase(list.begin());
    return first;
}

// The kind is chosen once for each job, so a Retry stays with it even if the setting has changed.
Job Make(RequestInfo info) {
    const auto from = SettingReader::ScriptableObject()->ResLoadFrom;
    if (from == SettingAsset::WebResLoadFrom::LocalStreamingAssets)
        return std::make_shared<TarnWebRequestDownloader>(std::move(info));
    return std::make_shared<HttpWebRequestDownloader>(std::move(info));
}

void SampleBandwidth() {
    // A sample spans at least a second, and its growth in bytes is taken as the rate: from 1000 to
    // 5000 bytes gives 4000.
    if (Clock::RealNow() - lastSampleTime < secondsPerSample) return;
    const int64_t total = BaseDownloader::TotalDownloadedBytes();
    // There are fewer than before when a download starts again.
    totalBandwidth = std::max<int64_t>(total - lastTotalDownloadedBytes, 0);
    lastTotalDownloadedBytes = total;
    lastSampleTime = Clock::RealNow();
}

}  // namespace

Job BaseDownloader::DownloadAsync(RequestInfo info, Callback completed) {
    // This makes an empty entry for a new url, and copies the url as its key before info is moved
    // away below.
    Job& known = Cache[info.url];
    // One that failed is of no use to anybody who asks again.
    if (known && known->status() != RequestStatus::Failed) {
        Logger::LogWarning("HttpWebRequestDownloader url {} already exist.", info.url);
    } else {
        known = Make(std::move(info));
        Prepared.push_back(known);
    }
    // A copy, since a callback run by Complete may clear Cache, and the reference into it with it.
    const Job job = known;
    if (completed) job->completed.push_back(std::move(completed));
    // Of one that is over, nobody would be told any more.
    if (job->isDone() && std::ranges::find(Progressing, job) == Progressing.end()) job->Complete();
    return job;
}

Job BaseDownloader::DownloadAsync(std::string url, std::string savePath, Callback completed,
                                  std::shared_ptr<AssetBundleInfo> abi) {
    return DownloadAsync({std::move(abi), std::move(savePath), std::move(url)}, std::move(completed));
}

void BaseDownloader::UpdateAll() {
    // A job that was cancelled while it waited comes along too: Begin leaves it alone, and the
    // loop below reports its end.
    while (!Prepared.empty() && Progressing.size() < MaxDownloads) {
        Progressing.push_back(TakeFirst(Prepared));
        Progressing.back()->Begin();
    }
    if (Progressing.empty()) {
        if (Cache.empty()) return;
        // From here on, a url that was fetched before gets a new job.
        Cache.clear();
        lastTotalDownloadedBytes = 0;
        lastSampleTime = Clock::RealNow();
        return;
    }
    // Whoever is called may start and clear downloads.
    for (size_t i = 0; i < Progressing.size();) {
        // Holds the job alive even if its callback clears all the lists.
        const Job job = Progressing[i];
        if (job->updated) {
            job->UpdateProgress();
            RunGuarded(nullptr, "a download's callback", [&] { job->updated(job); });
        }
        // After ClearAllDownloads in the callback, another job or none stands here. The index is
        // then looked at again, and the old job calls nobody.
        if (i >= Progressing.size() || Progressing[i] != job) continue;
        if (!job->isDone()) {
            i++;
            continue;
        }
        if (job->status() == RequestStatus::Failed)
            Logger::LogError("Unable to download {} with error {}", job->info.url, job->error());
        else
            Logger::Log("Success to download {}", job->info.url);
        // It leaves the list before Complete. A callback that asks for the same url again is then
        // answered at once; otherwise it would join a list that has been emptied already. The next
        // job moves up to i, so i stays.
        Progressing.erase(Progressing.begin() + static_cast<std::ptrdiff_t>(i));
        job->Complete();
    }
    SampleBandwidth();
}

void BaseDownloader::ClearAllDownloads() {
    // Cancel only sets the state and stops the attempt; the callbacks are run by Complete, which
    // isn't called here.
    for (const Job& job : Progressing) job->Cancel();
    for (const Job& job : Prepared) job->Cancel();
    Prepared.clear();
    Progressing.clear();
    Cache.clear();
}

int64_t BaseDownloader::TotalDownloadedBytes() {
    int64_t total = 0;
    for (const auto& [url, job] : Cache) total += job->downloadedBytes();
    return total;
}

int64_t BaseDownloader::TotalSize() {
    int64_t total = 0;
    // Each job needs its assetBundleInfo here, as it does in progress().
    for (const auto& [url, job] : Cache) total += job->info.assetBundleInfo->size();
    return total;
}

int64_t BaseDownloader::TotalBandwidth() { return totalBandwidth; }

bool BaseDownloader::Working() { return !Progressing.empty(); }

std::string BaseDownloader::error() const {
    // Another thread may be writing the text in Finish; the status and the byte count are atomic
    // and do without the lock.
    std::scoped_lock lock(mutex_);
    return error_;
}

float BaseDownloader::progress() const {
    const int64_t size = info.assetBundleInfo->size();
    return size > 0 ? static_cast<float>(downloadedBytes()) / static_cast<float>(size) : 0;
}

void BaseDownloader::Complete() {
    // The list is emptied before the first call, so each callback runs once, and one that adds
    // more doesn't disturb the loop.
    for (const Callback& callback : std::exchange(completed, {}))
        RunGuarded(nullptr, "a download's callback", [&] { callback(shared_from_this()); });
}

void BaseDownloader::Retry() {
    // Begin accepts only Wait, and Turn has made the former attempt outdated by then.
    Turn(RequestStatus::Wait);
    Begin();
}

bool BaseDownloader::Received(Attempt attempt, int64_t bytesInAll) {
    std::scoped_lock lock(mutex_);
    // Compared under the lock that Turn takes: once Retry has gone from attempt 0 to 1, a late
    // report of 0 changes nothing and its sender gets false.
    if (attempt != attempt_) return false;
    downloadedBytes_ = bytesInAll;
    return true;
}

bool BaseDownloader::Finish(Attempt attempt, RequestStatus status, std::string why) {
    std::scoped_lock lock(mutex_);
    if (attempt != attempt_) return false;
    error_ = std::move(why);
    status_ = status;
    return true;
}

void BaseDownloader::Begin() {
    if (status_ != RequestStatus::Wait) return;
    Logger::Log("Start download {}", info.url);
    status_ = RequestStatus::Progressing;
    // The attempt hands this number back with each report.
    Start(attempt_);
}

void BaseDownloader::Turn(RequestStatus status, std::string why) {
    {
        std::scoped_lock lock(mutex_);
        attempt_++;
        error_ = std::move(why);
        status_ = status;
    }
    // Called after the lock is released. The mutex can't be locked twice by one thread, so a Stop
    // that led to Received or Finish would hang inside it.
    Stop();
}

}  // namespace game::PVLibraryTarnAssetBundle
