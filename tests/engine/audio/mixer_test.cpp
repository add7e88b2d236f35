#include "engine/audio/mixer.h"

#include <cmath>
#include <cstdlib>
#include <cstring>
#include <numbers>
#include <thread>

#include <fmt/core.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/audio/listener.h"
#include "engine/audio/recording.h"
#include "engine/audio/track.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "tests/engine/damager.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

using Samples = std::vector<int>;

// The bytes of a sound that lasts a second, or several: its left ear has the low tone, its right ear the high
// one.
std::string Encode(double low, double high, int seconds = 1) {
    const TemporaryFolder folder;
    std::string raw;
    for (int i = 0; i < Mixer::rate * seconds; i++) {
        for (double hertz : {low, high}) {
            // It begins and ends loudly, so that each wrong sample is seen.
            const double wave = std::cos(2 * std::numbers::pi * hertz * i / Mixer::rate);
            const auto sample = static_cast<int16_t>(std::lround(9000 * wave));
            raw.append(reinterpret_cast<const char*>(&sample), sizeof sample);
        }
    }
    const std::string file = folder.Put("tone.raw", raw);
    const std::string encode = "oggenc -Q -r -R 48000 -C 2 -q 6 '" + file + "'";
    if (std::system(encode.c_str()) != 0) ADD_FAILURE() << "oggenc is needed";
    return ReadFile(folder.path / "tone.ogg").value_or("");
}

class MixerTest : public testing::Test {
 protected:
    MixerTest() {
        package.Put("Tone.ogg", Encode(200, 6000));
        Resources::Open(package.path);
        tone = Resources::Load<SoundClip>("Tone");
        tone->recording->Reach(0, Mixer::rate);
        track.clip(tone.get());
        // What another test has left fades out.
        Mixer::BeginFrame(0.01);
    }
    ~MixerTest() override { Listener::volume = 1; }

    // What the left ear hears in the next hundredths of a second, mixed in uneven pieces.
    Samples Hear(int hundredths) {
        const std::filesystem::path file = package.path / "heard.wav";
        Mixer::Hear(file, hundredths / 100.0);
        for (int i = 0; i < hundredths; i++)
            for (double part : {0.1, 0.6, 0.3}) Mixer::BeginFrame(part / 100);
        Mixer::BeginFrame(0);
        const std::string bytes = ReadFile(file).value_or("");
        Samples samples;
        for (size_t at = 44; at < bytes.size(); at += 4) {
            int16_t sample = 0;
            std::memcpy(&sample, &bytes[at], sizeof sample);
            samples.push_back(sample);
        }
        return samples;
    }

    // A stretch of the clip's left channel, in hundredths of a second.
    Samples Clip(int from, int to) const {
        Samples samples;
        for (int i = from * 480; i < to * 480; i++)
            samples.push_back(static_cast<int>(std::lround(tone->recording->At(i, 0) * 32768)));
        return samples;
    }

    static Samples Silence(int hundredths) { return Samples(static_cast<size_t>(hundredths) * 480, 0); }
    static Samples Cut(const Samples& samples, int from, int to) {
        return {samples.begin() + from * 480, samples.begin() + to * 480};
    }
    static int Loudest(const Samples& samples) {
        int loudest = 0;
        for (int sample : samples) loudest = std::max(loudest, std::abs(sample));
        return loudest;
    }
    // A click is a step that the tone itself never makes.
    static int HighestStep(const Samples& samples) {
        int highest = 0;
        for (size_t i = 1; i < samples.size(); i++)
            highest = std::max(highest, std::abs(samples[i] - samples[i - 1]));
        return highest;
    }

    TemporaryFolder package;
    Ref<SoundClip> tone;
    Track track;
};

constexpr int stepOfTone = 400;

Samples operator+(Samples first, const Samples& second) {
    first.insert(first.end(), second.begin(), second.end());
    return first;
}

}  // namespace

TEST_F(MixerTest, SoundsStartJoinAndEndToTheSample) {
    const double now = Mixer::Now();
    track.Start(now + 0.03);
    track.Then(now + 0.10, 0.5);
    Samples heard = Hear(20);
    EXPECT_EQ(heard, Silence(3) + Clip(0, 7) + Clip(50, 60)) << "a joint without a wrong sample";

    track.Then(now + 0.30, 0.2);
    track.CancelThen();
    track.End(now + 0.40);
    heard = Hear(30);
    EXPECT_EQ(Cut(heard, 0, 20), Clip(60, 80));
    EXPECT_EQ(Cut(heard, 21, 30), Silence(9));
    EXPECT_LT(HighestStep(heard), stepOfTone) << "it fades out in place of a click";

    // A new start drops the old end, and skips what has passed.
    track.End(Mixer::Now() + 0.01);
    track.Start(Mixer::Now() - 0.5, 0.1);
    heard = Hear(50);
    EXPECT_EQ(Cut(heard, 1, 40), Clip(61, 100)) << "after it has faded in";
    EXPECT_EQ(Cut(heard, 40, 50), Silence(10)) << "after the clip's end";
}

TEST_F(MixerTest, AnEndCanTakeItsTime) {
    track.Start(Mixer::Now());
    Hear(10);
    track.Stop(0.2);
    const Samples heard = Hear(30);
    EXPECT_NEAR(Loudest(Cut(heard, 9, 11)), Loudest(Clip(0, 10)) / 2, 500);
    EXPECT_EQ(Cut(heard, 20, 30), Silence(10));
}

TEST_F(MixerTest, ForgottenSoundsComeBack) {
    const auto takesMemory = [&] { return tone->recording->samples.capacity() > 0; };
    SoundClip::ForgetUnheard();
    EXPECT_TRUE(takesMemory()) << "a track still has it";

    track.clip(nullptr);
    SoundClip::ForgetUnheard();
    EXPECT_FALSE(takesMemory());
    track.clip(tone.get());
    track.Start(Mixer::Now());
    const Samples heard = Hear(20);
    EXPECT_TRUE(takesMemory());
    EXPECT_EQ(heard, Clip(0, 20));
}

TEST_F(MixerTest, MusicTakesLittleMemoryHoweverItIsHeard) {
    const std::string song = Encode(200, 6000, 25);
    const auto decode = [](Recording& recording, int second) {
        const int64_t begin = int64_t{second} * Mixer::rate;
        recording.Reach(begin, begin + Mixer::rate);
        Samples samples;
        for (int64_t i = begin; i < begin + Mixer::rate; i++)
            samples.push_back(static_cast<int>(recording.At(i, 1) * 32768));
        return samples;
    };
    Recording heard(song);
    for (int second = 0; second < 25; second++) {
        Recording elsewhere(song);
        ASSERT_EQ(decode(heard, second), decode(elsewhere, second)) << second;
        ASSERT_LT(heard.samples.size(), Mixer::rate * 2 * 13);
    }
    Recording fresh(song);
    EXPECT_EQ(decode(heard, 0), decode(fresh, 0)) << "it begins anew";
}

TEST_F(MixerTest, WhatIsHeldStartsTogether) {
    Track second;
    second.clip(tone.get());
    Mixer::Open();
    {
        // The device asks for more all the while, and waits.
        Mixer::Hold hold;
        track.Start(Mixer::Now());
        std::this_thread::sleep_for(std::chrono::milliseconds(30));
        second.Start(Mixer::Now());
    }
    for (const double end = Mixer::Now() + 0.05; Mixer::Now() < end;)
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    {
        Mixer::Hold hold;
        EXPECT_GT(track.position(), 0.01);
        EXPECT_EQ(track.position(), second.position());
    }
    Mixer::Close();
}

TEST_F(MixerTest, ItsClockFollowsTheDeviceOrElseTheFrames) {
    Mixer::Open();
    const double before = Mixer::Now();
    Mixer::BeginFrame(10);
    EXPECT_LT(Mixer::Now(), before + 5) << "the device sets the pace";

    Mixer::Pause(true);
    const double paused = Mixer::Now();
    std::this_thread::sleep_for(std::chrono::milliseconds(30));
    Mixer::BeginFrame(10);
    EXPECT_EQ(Mixer::Now(), paused);
    Mixer::Close();
    Mixer::Pause(false);
    Mixer::BeginFrame(10);
    EXPECT_DOUBLE_EQ(Mixer::Now(), paused + 10) << "without a device the clock follows the frames";
}

TEST_F(MixerTest, ChangesMakeNoClick) {
    const struct {
        const char* what;
        std::function<void(Track&)> change;
    } changes[] = {
        {"louder", [](Track& track) { track.volume(1); }},
        {"softer", [](Track& track) { track.volume(0.1f); }},
        {"held", [](Track& track) { track.pitch(0); }},
        {"going on", [](Track& track) { track.pitch(1); }},
        {"muffled", [](Track& track) { track.volume(1), track.lowPass(300); }},
        {"thin", [](Track& track) { track.lowPass(0), track.highPass(300); }},
        {"plain", [](Track& track) { track.highPass(0); }},
        {"off", [](Track&) { Listener::volume = 0; }},
        {"on", [](Track&) { Listener::volume = 1; }},
        {"another start", [](Track& track) { track.Start(Mixer::Now(), 0.333); }},
        {"stopped", [](Track& track) { track.Stop(); }},
    };
    track.volume(0.5f);
    track.Start(Mixer::Now());
    Samples heard = Hear(2);
    for (const auto& [what, change] : changes) {
        change(track);
        const Samples next = Hear(2);
        EXPECT_LT(HighestStep(Samples{heard.back()} + next), stepOfTone) << what;
        heard = next;
    }
    EXPECT_EQ(Hear(2), Silence(2));
}

TEST_F(MixerTest, PitchHoldsAndStretches) {
    track.Start(Mixer::Now());
    track.pitch(2);
    Samples heard = Hear(10);
    for (int i = 0; i < 1000; i++) ASSERT_EQ(heard[i], Clip(0, 10)[i * 2]);
    EXPECT_DOUBLE_EQ(track.position(), 0.2);

    track.pitch(-1);
    Hear(1);
    EXPECT_EQ(Hear(5), Silence(5));
    EXPECT_DOUBLE_EQ(track.position(), 0.2);

    track.pitch(0.5f);
    heard = Hear(10);
    EXPECT_DOUBLE_EQ(track.position(), 0.25);
    EXPECT_NEAR(Loudest(Cut(heard, 5, 10)), Loudest(Clip(0, 10)), 100);
    EXPECT_LT(HighestStep(heard), stepOfTone / 2 + 20) << "between its samples runs a curve";
}

TEST_F(MixerTest, FiltersTakeAwayTheirPart) {
    const struct {
        float low, high;
        bool isHeard;
    } cases[] = {{0, 0, true}, {2000, 0, true}, {20, 0, false}, {0, 20, true}, {0, 2000, false}};
    const int whole = Loudest(Clip(0, 100));
    for (const auto& [low, high, isHeard] : cases) {
        track.lowPass(low);
        track.highPass(high);
        track.Start(Mixer::Now());
        const int loudest = Loudest(Cut(Hear(30), 10, 30));
        EXPECT_NEAR(loudest, isHeard ? whole : 0, whole / 20) << low << " " << high;
    }
}

TEST_F(MixerTest, TracksTellWhatTheySound) {
    package.Put("High.ogg", Encode(3000, 200));
    Resources::Open(package.path);
    track.clip(Resources::Load<SoundClip>("High").get());
    track.Start(Mixer::Now());
    Hear(5);
    const std::array<float, 64> bands = track.Spectrum();
    EXPECT_EQ(std::max_element(bands.begin(), bands.end()) - bands.begin(), 3000 / 375);
    const std::array<float, 64> wave = track.Wave();
    EXPECT_NEAR(*std::max_element(wave.begin(), wave.end()), 9000 / 32768.0, 0.02);

    track.Stop();
    Hear(5);
    EXPECT_EQ(track.Wave(), (std::array<float, 64>()));
}

TEST_F(MixerTest, ManyLoudSoundsAreBentAndNotCut) {
    Track others[3];
    for (Track* one : {&track, &others[0], &others[1], &others[2]}) {
        one->clip(tone.get());
        one->Start(Mixer::Now());
    }
    ASSERT_GT(4 * Loudest(Clip(0, 10)), 33'000);
    EXPECT_NEAR(Loudest(Hear(10)), 32'200, 300);
    Listener::volume = 0.5f;
    Hear(2);
    EXPECT_NEAR(Loudest(Hear(10)), 2 * Loudest(Clip(0, 10)), 200);
}

TEST_F(MixerTest, WhatIsDamagedOrMissingIsSilent) {
    package.Put("Empty.ogg", "");
    package.Put("Text.ogg", "la la la");
    Resources::Open(package.path);
    const ErrorLines errors;

    EXPECT_EQ(Resources::Load<SoundClip>("None"), nullptr);
    EXPECT_EQ(Resources::Load<SoundClip>("Empty"), nullptr);
    EXPECT_EQ(Resources::Load<SoundClip>("Text"), nullptr);
    EXPECT_THAT(errors.lines, ElementsAre(HasSubstr("Empty.ogg"), HasSubstr("Text.ogg")));

    track.clip(nullptr);
    track.Start(Mixer::Now());
    track.Then(Mixer::Now() + 0.01, 0);
    track.End(Mixer::Now() + 0.02);
    EXPECT_EQ(Hear(5), Silence(5));
}

TEST_F(MixerTest, DamagedSoundsPlayWithoutHarm) {
    const std::string bytes = ReadFile(package.path / "Tone.ogg").value();
    Damager damager;
    int readable = 0;
    constexpr int tries = 500;
    for (int i = 0; i < tries; i++) {
        try {
            Recording recording(damager.Damage(bytes));
            recording.Reach(0, recording.length);
            recording.At(recording.length - 1, 1);
            readable++;
        } catch (const std::runtime_error&) {
            // What is wrong with it.
        }
    }
    EXPECT_GT(readable, 0);
    EXPECT_LT(readable, tries);
}
