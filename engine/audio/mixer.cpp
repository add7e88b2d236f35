#include "engine/audio/mixer.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cmath>
#include <cstdint>
#include <mutex>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include <SDL2/SDL.h>

#include "engine/audio/listener.h"
#include "engine/audio/track_state.h"
#include "engine/base/files.h"
#include "engine/base/log.h"

namespace engine {

namespace {

using std::chrono::steady_clock;

// What the device asks for at once. The clock goes on in such steps, which must be shorter than a frame.
constexpr int deviceBlock = 512;
// The mixer takes over from a device that has not asked for anything for so long.
constexpr std::chrono::milliseconds patience(500);

// Guards all that follows, and every track.
std::recursive_mutex mutex;
std::atomic<int64_t> samplesMixed = 0;
float loudness = 1, lastLoudness = 1;

SDL_AudioDeviceID device = 0;
bool isPaused = false;
steady_clock::time_point lastAsked;
// Samples of the frames so far that were not mixed yet: frames don't end on a whole one.
double owed = 0;

struct Hearing {
    std::filesystem::path file;
    size_t size = 0;
    std::string samples;
};
std::optional<Hearing> hearing;

// Peaks of many sounds together are bent, so that none is cut.
float Bend(float sample) {
    constexpr float straight = 0.8f;
    const float above = std::abs(sample) - straight;
    if (above <= 0) return sample;
    return std::copysign(straight + (1 - straight) * std::tanh(above / (1 - straight)), sample);
}

template <class T>
std::string Raw(T value) {
    return std::string(reinterpret_cast<const char*>(&value), sizeof value);
}

void WriteHeard() {
    const auto size = static_cast<uint32_t>(hearing->samples.size());
    WriteFile(hearing->file, "RIFF" + Raw(size + 36) + "WAVEfmt " + Raw<uint32_t>(16) + Raw<uint16_t>(1) +
                                 Raw<uint16_t>(2) + Raw<uint32_t>(Mixer::rate) +
                                 Raw<uint32_t>(Mixer::rate * 4) + Raw<uint16_t>(4) + Raw<uint16_t>(16) +
                                 "data" + Raw(size) + hearing->samples);
    hearing.reset();
}

void Remember(const float* out, int count) {
    for (int i = 0; i < count * 2 && hearing->samples.size() < hearing->size; i++)
        hearing->samples += Raw(static_cast<int16_t>(std::min(std::lround(out[i] * 32768), 32767L)));
}

void MixBlock(float* out, int count) {
    std::fill_n(out, count * 2, 0.f);
    std::vector<Track::State>& tails = Track::State::tails();
    std::erase_if(tails, [](const Track::State& tail) { return tail.hasFaded(); });
    for (Track::State& tail : tails) tail.Fade(out, count);
    for (Track::State* track : Track::State::all()) track->Mix(samplesMixed, out, count);
    const float step = (loudness - lastLoudness) / static_cast<float>(count);
    for (int i = 0; i < count * 2; i++) {
        if (i % 2 == 0) lastLoudness += step;
        out[i] = Bend(out[i] * lastLoudness);
    }
    lastLoudness = loudness;
    samplesMixed += count;
    if (hearing) Remember(out, count);
}

void AnswerDevice(void*, Uint8* out, int size) {
    Mixer::Hold hold;
    lastAsked = steady_clock::now();
    MixBlock(reinterpret_cast<float*>(out), size / static_cast<int>(2 * sizeof(float)));
}

}  // namespace

void Mixer::Open() {
    const SDL_AudioSpec wish{.freq = rate,
                             .format = AUDIO_F32SYS,
                             .channels = 2,
                             .samples = deviceBlock,
                             .callback = AnswerDevice};
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device = SDL_OpenAudioDevice(nullptr, 0, &wish, nullptr, 0);
    if (!device) return LogWarning("There is no sound: {}", SDL_GetError());
    Pause(false);
}

void Mixer::Close() {
    // Not under the lock: it waits for the callback.
    if (device) SDL_CloseAudioDevice(std::exchange(device, 0));
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    if (hearing) WriteHeard();
}

void Mixer::Pause(bool on) {
    // Not under the lock either: SDL has one of its own, which the callback takes first.
    if (device) SDL_PauseAudioDevice(device, on);
    Hold hold;
    isPaused = on;
    lastAsked = steady_clock::now();
}

double Mixer::Now() { return static_cast<double>(samplesMixed) / rate; }

void Mixer::BeginFrame(double frameSeconds) {
    Hold hold;
    loudness = Listener::volume;
    if (hearing && hearing->samples.size() >= hearing->size) WriteHeard();
    if (isPaused || (device && steady_clock::now() - lastAsked < patience)) return;
    owed += frameSeconds * rate;
    const int count = static_cast<int>(std::lround(owed));
    owed -= count;
    static std::vector<float> unheard;
    unheard.resize(static_cast<size_t>(count) * 2);
    if (count > 0) MixBlock(unheard.data(), count);
}

Mixer::Hold::Hold() { mutex.lock(); }
Mixer::Hold::~Hold() { mutex.unlock(); }

void Mixer::Hear(const std::filesystem::path& file, double seconds) {
    Hold hold;
    if (hearing) WriteHeard();
    hearing = {file, static_cast<size_t>(std::llround(seconds * rate)) * 4, {}};
}

}  // namespace engine
