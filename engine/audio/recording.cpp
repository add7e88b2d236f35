#include "engine/audio/recording.h"

#include <algorithm>
#include <cstring>
#include <utility>

#include "engine/audio/mixer.h"
#include "engine/base/fail.h"

namespace engine {

namespace {

// So many samples that were heard already are kept: all of what is no music.
constexpr int64_t kept = Mixer::rate * 10L;

}  // namespace

Recording::Recording(std::string_view bytes) : bytes_(bytes) {
    Open();
    const vorbis_info& info = *ov_info(&file_, -1);
    channels = info.channels;
    length = ov_pcm_total(&file_, -1);
    const bool isUsable = ov_streams(&file_) == 1 && channels <= 2 && info.rate == Mixer::rate &&
                          length > 0 && length < Mixer::rate * 3600L;
    if (!isUsable) {
        Close();
        Fail("it must have one or two channels of {} Hz, and last less than an hour", Mixer::rate);
    }
}

Recording::~Recording() { Close(); }

void Recording::Open() {
    const ov_callbacks calls{Read, Seek, nullptr, Tell};
    at_ = 0;
    if (ov_open_callbacks(this, &file_, nullptr, 0, calls) != 0) Fail("it is no Ogg Vorbis file");
    isOpen_ = true;
}

void Recording::Close() {
    if (std::exchange(isOpen_, false)) ov_clear(&file_);
}

void Recording::Reach(int64_t begin, int64_t end) {
    begin = std::clamp<int64_t>(begin, 0, length);
    end = std::clamp(end, begin, length);
    const auto last = [&] { return first_ + std::ssize(samples) / channels; };
    if (begin < first_ || (begin > last() && !hasEnded_)) {
        samples.clear();
        first_ = begin;
        hasEnded_ = false;
    }
    if (const int64_t passed = begin - first_; passed > kept) {
        samples.erase(samples.begin(), samples.begin() + std::min(passed * channels, std::ssize(samples)));
        first_ = begin;
    }
    if (hasEnded_ || last() >= end) return;
    if (!isOpen_) Open();
    // Music begins anew, or goes on elsewhere.
    if (ov_pcm_tell(&file_) != last()) hasEnded_ = ov_pcm_seek(&file_, last()) != 0;
    // Takes no memory yet, but it does not move while it sounds.
    samples.reserve(static_cast<size_t>(std::min(length, kept + Mixer::rate) * channels));
    while (!hasEnded_ && last() < end) {
        char piece[8192];
        int part = 0;
        const long size = ov_read(&file_, piece, sizeof piece, 0, 2, 1, &part);
        if (size == OV_HOLE) continue;
        const size_t before = samples.size();
        samples.resize(before + static_cast<size_t>(std::max(size, 0L)) / 2);
        std::memcpy(samples.data() + before, piece, (samples.size() - before) * 2);
        hasEnded_ = size <= 0 || last() >= length;
    }
    if (hasEnded_) Close();
}

void Recording::Forget() {
    Close();
    first_ = 0;
    hasEnded_ = false;
    std::vector<int16_t>().swap(samples);
}

size_t Recording::Read(void* to, size_t size, size_t count, void* self) {
    auto& from = *static_cast<Recording*>(self);
    const size_t taken = std::min(size * count, from.bytes_.size() - from.at_);
    std::memcpy(to, from.bytes_.data() + from.at_, taken);
    from.at_ += taken;
    return taken / size;
}

int Recording::Seek(void* self, ogg_int64_t offset, int origin) {
    auto& in = *static_cast<Recording*>(self);
    const size_t base = origin == SEEK_SET ? 0 : origin == SEEK_CUR ? in.at_ : in.bytes_.size();
    const auto to = static_cast<ogg_int64_t>(base) + offset;
    if (to < 0 || to > static_cast<ogg_int64_t>(in.bytes_.size())) return -1;
    in.at_ = static_cast<size_t>(to);
    return 0;
}

long Recording::Tell(void* self) { return static_cast<long>(static_cast<Recording*>(self)->at_); }

}  // namespace engine
