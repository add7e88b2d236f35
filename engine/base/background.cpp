#include "engine/base/background.h"

#include <atomic>
#include <list>
#include <mutex>
#include <thread>
#include <utility>

namespace engine {

namespace {

struct Worker {
    std::atomic<bool> over = false;
    std::jthread thread;
};

struct Workers {
    std::mutex mutex;
    std::list<Worker> list;

    // All of them stop at the same time, and then each is waited for.
    ~Workers() {
        for (Worker& worker : list) worker.thread.request_stop();
    }
};

}  // namespace

std::stop_source RunInBackground(std::function<void(std::stop_token)> work) {
    // Made with the first work, so that the end of the program stops all work before it takes apart what
    // stood then.
    static Workers workers;

    std::scoped_lock lock(workers.mutex);
    workers.list.remove_if([](const Worker& worker) { return worker.over.load(); });
    Worker& worker = workers.list.emplace_back();
    worker.thread = std::jthread([&over = worker.over, work = std::move(work)](std::stop_token stop) mutable {
        work(std::move(stop));
        // What it holds goes with it, not when the next one starts.
        work = nullptr;
        over = true;
    });
    return worker.thread.get_stop_source();
}

}  // namespace engine
