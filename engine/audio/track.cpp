#include "engine/audio/track.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "engine/audio/mixer.h"
#include "engine/audio/track_state.h"

namespace engine {

namespace {

int64_t ToSample(double seconds) { return std::llround(seconds * Mixer::rate); }

// A curve through four samples, read at a part of the way from the second to the third.
float Between(const float (&samples)[4], float part) {
    const auto& [before, from, to, after] = samples;
    const float a = 1.5f * (from - to) + 0.5f * (after - before);
    const float b = before - 2.5f * from + 2 * to - 0.5f * after;
    return from + part * (0.5f * (to - before) + part * (b + part * a));
}

}  // namespace

// --- What the mixer does with it

// Neither is ever destroyed: a track may outlive all else, in a static member.
std::vector<Track::State*>& Track::State::all() {
    static auto& all = *new std::vector<State*>;
    return all;
}
std::vector<Track::State>& Track::State::tails() {
    static auto& tails = *new std::vector<State>;
    return tails;
}

void Track::State::Mix(int64_t time, float* out, int count) {
    if (!isPlaying && std::min(now.start, next.start) > time + count) {
        heard.fill(0);
        return;
    }
    thread_local std::vector<float> block;
    block.assign(static_cast<size_t>(count) * 2, 0);
    for (int at = 0;;) {
        const int64_t moment = time + at;
        TakeTurns(moment);
        if (isPlaying && now.end <= moment) {
            CutOff();
            tails().back().Fade(out + at * 2, count - at);
        }
        // What is due at the end of the block has taken its turn, too: more can be planned behind it.
        if (at == count) break;
        const int64_t until = std::min({time + count, isPlaying ? now.end : now.start, next.start});
        const int length = static_cast<int>(until - moment);
        if (isPlaying) {
            const float gainStep = (wantedGain() - gain_) / static_cast<float>(count - at);
            Read(&block[static_cast<size_t>(at) * 2], length, gainStep);
        }
        at += length;
    }
    Finish(block.data(), out, count);
}

void Track::State::TakeTurns(int64_t moment) {
    const bool goesOn = next.start <= moment;
    if (goesOn) now = std::exchange(next, {});
    if (!goesOn && (isPlaying || now.start > moment)) return;
    if (!isPlaying) {
        // The first sample of a clip may be loud; what begins within it fades in.
        gain_ = now.from > 0 || moment > now.start ? 0 : wantedGain();
        low.Reset();
        high.Reset();
    }
    isPlaying = true;
    place = static_cast<double>(now.from) + static_cast<double>(moment - now.start) * std::max(pitch, 0.f);
}

void Track::State::CutOff(double fade) {
    if (!isPlaying) return;
    tails().push_back(*this);
    tails().back().left_ = static_cast<int>(ToSample(fade));
    isPlaying = false;
    now = {};
}

void Track::State::Fade(float* out, int count) {
    count = std::min(count, left_);
    if (count == 0) return;
    std::vector<float> block(static_cast<size_t>(count) * 2);
    Read(block.data(), count, -gain_ / static_cast<float>(left_));
    left_ -= count;
    Finish(block.data(), out, count);
}

void Track::State::Read(float* to, int count, float gainStep) {
    const float speed = std::max(pitch, 0.f);
    const auto end = static_cast<double>(recording->length);
    const double until = place + static_cast<double>(count) * speed;
    recording->Reach(static_cast<int64_t>(place) - 1, static_cast<int64_t>(until) + 3);
    const bool isPlain = speed == 1 && place == std::floor(place);
    for (int i = 0; i < count && place < end; i++, place += speed) {
        gain_ += gainStep;
        const auto whole = static_cast<int64_t>(place);
        const auto part = static_cast<float>(place - static_cast<double>(whole));
        for (int channel = 0; channel < 2; channel++) {
            const auto at = [&](int step) { return recording->At(whole + step, channel); };
            to[i * 2 + channel] = gain_ * (isPlain ? at(0) : Between({at(-1), at(0), at(1), at(2)}, part));
        }
    }
    // What it goes on with later joins it without a change of volume.
    if (place < end || next.start != never) return;
    isPlaying = false;
    now = {};
}

void Track::State::Finish(float* block, float* out, int count) {
    low.Run(block, count);
    high.Run(block, count);
    for (int i = 0; i < count * 2; i++) out[i] += block[i];
    const int fresh = std::min(count, static_cast<int>(heard.size()));
    std::rotate(heard.begin(), heard.begin() + fresh, heard.end());
    for (int i = 0; i < fresh; i++) heard[heard.size() - fresh + i] = block[(count - fresh + i) * 2];
}

// --- What the game does with it

Track::Track() : state_(std::make_unique<State>()) {
    Mixer::Hold hold;
    State::all().push_back(state_.get());
}

Track::~Track() {
    Mixer::Hold hold;
    Stop();
    std::erase(State::all(), state_.get());
}

void Track::clip(const SoundClip* clip) {
    Mixer::Hold hold;
    Stop();
    state_->recording = clip ? clip->recording : nullptr;
}

void Track::Start(double when, double from) {
    Mixer::Hold hold;
    Stop();
    if (state_->recording) state_->now = {ToSample(when), ToSample(from)};
    state_->place = static_cast<double>(ToSample(from));
}

void Track::End(double when) {
    Mixer::Hold hold;
    state_->now.end = ToSample(when);
}

void Track::Then(double when, double from) {
    Mixer::Hold hold;
    if (state_->recording) state_->next = {ToSample(when), ToSample(from)};
}

void Track::CancelThen() {
    Mixer::Hold hold;
    state_->next = {};
}

void Track::Stop(double fade) {
    Mixer::Hold hold;
    state_->CutOff(fade);
    state_->now = state_->next = {};
}

double Track::position() const {
    Mixer::Hold hold;
    return state_->place / Mixer::rate;
}

void Track::volume(float volume) {
    Mixer::Hold hold;
    state_->volume = volume;
}

void Track::pitch(float pitch) {
    Mixer::Hold hold;
    state_->pitch = pitch;
}

void Track::lowPass(float hertz) {
    Mixer::Hold hold;
    state_->low.wanted = hertz;
}

void Track::highPass(float hertz) {
    Mixer::Hold hold;
    state_->high.wanted = hertz;
}

std::array<float, 64> Track::Spectrum() const {
    Mixer::Hold hold;
    const auto& heard = state_->heard;
    std::array<float, 64> bands{};
    constexpr double turn = 2 * std::numbers::pi / 128;
    for (int band = 0; band < 64; band++) {
        double real = 0, imaginary = 0;
        for (int i = 0; i < 128; i++) {
            // The window of Blackman and Harris
            const double window = 0.35875 - 0.48829 * std::cos(turn * i) + 0.14128 * std::cos(2 * turn * i) -
                                  0.01168 * std::cos(3 * turn * i);
            const double sample = heard[static_cast<size_t>(i)] * window;
            real += sample * std::cos(turn * band * i);
            imaginary += sample * std::sin(turn * band * i);
        }
        bands[static_cast<size_t>(band)] = static_cast<float>(std::hypot(real, imaginary) / 64);
    }
    return bands;
}

std::array<float, 64> Track::Wave() const {
    Mixer::Hold hold;
    std::array<float, 64> wave;
    std::copy(state_->heard.begin() + 64, state_->heard.end(), wave.begin());
    return wave;
}

}  // namespace engine
