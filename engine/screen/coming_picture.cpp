#include "engine/screen/coming_picture.h"

#include <deque>
#include <exception>
#include <mutex>
#include <string>
#include <tuple>
#include <utility>

#include "engine/base/background.h"

namespace engine {

// Whoever comes first reads it: a thread beside the frames, or who needs it now.
struct ComingPicture::Reading {
    explicit Reading(std::string_view file) : file_(file) {}

    void Read() {
        const std::scoped_lock lock(mutex_);
        if (std::exchange(isRead_, true)) return;
        try {
            picture_ = Picture::Decode(file_);
        } catch (...) {
            error_ = std::current_exception();
        }
    }
    Picture& picture() {
        Read();
        if (error_) std::rethrow_exception(error_);
        return picture_;
    }

 private:
    const std::string file_;
    std::mutex mutex_;
    bool isRead_ = false;
    Picture picture_;
    std::exception_ptr error_;
};

// The threads that read, and what nobody has begun to read yet.
class ComingPicture::Readers {
 public:
    void Add(std::weak_ptr<Reading> reading) {
        constexpr int enough = 4;
        const std::scoped_lock lock(mutex_);
        waiting_.push_back(std::move(reading));
        if (count_ == enough) return;
        count_++;
        RunInBackground([this](const std::stop_token& stop) {
            while (const auto next = Next(stop)) next->Read();
        });
    }

 private:
    // Null when there is nothing left to do.
    std::shared_ptr<Reading> Next(const std::stop_token& stop) {
        const std::scoped_lock lock(mutex_);
        while (!waiting_.empty() && !stop.stop_requested()) {
            const auto next = waiting_.front().lock();
            waiting_.pop_front();
            // Some are not wanted any more.
            if (next) return next;
        }
        count_--;
        return nullptr;
    }

    std::mutex mutex_;
    std::deque<std::weak_ptr<Reading>> waiting_;
    int count_ = 0;
};

ComingPicture::ComingPicture(std::string_view file) : reading_(std::make_shared<Reading>(file)) {
    if (Picture::IsPng(file)) {
        std::tie(width_, height_) = Picture::SizeOfPng(file);
        // Never destroyed: the program's end waits for its threads, but that comes late.
        static Readers& readers = *new Readers;
        readers.Add(reading_);
    } else {
        // A photo may have to be turned, which changes its size.
        const Picture& photo = reading_->picture();
        width_ = photo.width;
        height_ = photo.height;
    }
}

Picture ComingPicture::Take() { return std::move(std::exchange(reading_, nullptr)->picture()); }

}  // namespace engine
