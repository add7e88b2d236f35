/*
 * Requests wait in a queue, from which OnFrame takes the oldest and starts Download. mCurrentCount
 * covers the downloads under way and holds OnFrame back at MAX_REQUEST, while new requests can
 * still queue up.
 */
#include "game/spare/panels/shell/image_downloader.h"

#include "engine/base/log.h"
#include "game/bridge/discreet.h"
#include "game/panels/library/fetch_picture.h"

namespace game::Shell {

COMPONENT(ImageDownloader, "ImageDownloader");

void ImageDownloader::Enqueue(std::string url, Callback callback) {
    mQueue.push_back({std::move(url), std::move(callback)});
}

void ImageDownloader::GetAll(const std::vector<std::string>& urls, const std::vector<Callback>& callbacks) {
    // With three addresses and one callback, the second and third get an empty function and are
    // heard of through the events alone.
    for (size_t i = 0; i < urls.size(); i++) Enqueue(urls[i], i < callbacks.size() ? callbacks[i] : nullptr);
}

void ImageDownloader::OnFrame() {
    if (mQueue.empty() || mCurrentCount >= MAX_REQUEST) return;
    // Moved out first, because pop_front destroys the entry.
    Task next = std::move(mQueue.front());
    mQueue.pop_front();
    Start(Download(std::move(next)));
}

Routine ImageDownloader::Download(Task task) {
    Log("Start: {}", Discreet(task.url));
    // Shared, since the fetch fills it while this routine is suspended.
    const auto answer = std::make_shared<FetchedPicture>();
    mCurrentCount++;
    co_await FetchPicture({.url = task.url}, answer);
    // Before anybody is told: who throws ends this.
    mCurrentCount--;
    if (!answer->texture) {
        LogError("{}: {}", Discreet(task.url), answer->error);
        OnError(task.url, answer->error);
        co_return;
    }
    if (task.callback) task.callback(answer->texture);
    OnDone(task.url, answer->texture);
}

}  // namespace game::Shell
