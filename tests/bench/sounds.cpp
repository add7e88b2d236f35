#include <algorithm>
#include <memory>

#include "engine/audio/mixer.h"
#include "engine/audio/track.h"
#include "engine/base/log.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "game/sound/init_audio.h"
#include "game/sound/pv_sound_system.h"
#include "game/sound/sound_library.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"

using namespace engine;

namespace {

// What a device asks for at once.
constexpr double block = 512.0 / Mixer::rate;

}  // namespace

BENCH(sounds) {
    const std::filesystem::path package = bench::ProgramFolder() / "package";
    Resources::Open(package);
    const std::vector<std::string> paths = Resources::PathsBelow<SoundClip>("Sounds");
    const std::string longest = *std::max_element(paths.begin(), paths.end(), [&](auto& a, auto& b) {
        return file_size(package / a) < file_size(package / b);
    });
    report.Time("first_play_of_the_longest", 4, [&] {
        Track track;
        track.clip(Resources::Load<SoundClip>(longest).get());
        track.Start(Mixer::Now());
        Mixer::BeginFrame(block);
        Resources::ReleaseUnused();
        EmptyGraveyard();
    });

    const std::vector<std::string> music = Resources::PathsBelow<SoundClip>("Sounds/Music");
    std::vector<Ref<SoundClip>> clips;
    std::vector<std::unique_ptr<Track>> tracks;
    for (size_t i = 0; i < 48; i++) {
        clips.push_back(Resources::Load<SoundClip>(music[i % music.size()]));
        Track& track = *tracks.emplace_back(std::make_unique<Track>());
        track.clip(clips.back().get());
        if (i % 2) track.lowPass(3000);
        if (i % 2) track.highPass(300);
    }
    // A tenth of a core is a hundred of these milliseconds.
    report.Time("48_sounds_for_a_second", 100, [&] {
        for (auto& track : tracks) track->Start(Mixer::Now());
        for (double mixed = 0; mixed < 1; mixed += block) Mixer::BeginFrame(block);
    });

    LogSwitch(false);
    world::Reset();
    Scenes::CreateEmpty("Page");
    game::InitAudio::Init();
    report.Time("start_of_an_event", 0.2, [] {
        game::PVLibraryTarnSound::SoundManager::ExecuteEvent("Common_Take");
        game::PVLibraryTarnSound::PVSoundSystem::Instance().OnUpdate();
    });
    LogSwitch(true);
}
