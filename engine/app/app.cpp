#include "engine/app/app.h"

#include <algorithm>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string_view>
#include <thread>
#include <utility>

#include <SDL2/SDL.h>
#include <fmt/core.h>

#include "engine/app/desktop.h"
#include "engine/app/frame.h"
#include "engine/app/notice.h"
#include "engine/app/script.h"
#include "engine/audio/mixer.h"
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/motion/tween.h"
#include "engine/scene/world.h"
#include "engine/screen/screen.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"
#include "engine/storage/resources.h"

namespace engine {

namespace {

// The game counts on 60 frames a second. A little less lets a display that shows 60 set the pace itself.
constexpr std::chrono::microseconds frameTime(16'500);

Options given;
std::optional<Script> script;
bool inBackground = false;
volatile std::sig_atomic_t endAsked = 0;

void HeedSignals() {
    // Logging out, closing the terminal, and the keys that stop a program there.
    for (int signal : {SIGTERM, SIGHUP, SIGINT}) std::signal(signal, [](int) { endAsked = 1; });
    // A log that nobody reads any more is no reason to stop.
    std::signal(SIGPIPE, SIG_IGN);
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
}

std::filesystem::path ProgramFolder() {
    const std::unique_ptr<char, decltype(&SDL_free)> folder(SDL_GetBasePath(), SDL_free);
    return folder ? folder.get() : "";
}

// Parents rarely start the game from a terminal, so they read on the screen why it does not open.
void Refuse(const std::string& title, const char* reason) {
    fmt::print(stderr, "{}\n", reason);
    if (given.screen != ScreenKind::Offscreen && given.script.empty()) ShowNotice(title, reason);
}

// Waits until the next frame is due: displays may be faster than the game.
void KeepPace() {
    static std::chrono::steady_clock::time_point due;
    due = std::max(due + frameTime, std::chrono::steady_clock::now());
    std::this_thread::sleep_until(due);
}

// Tells everything live that the end has come, and saves.
void TakeLeave() {
    KillAllTweens();
    world::Quit();
    Preferences::Save();
}

// An X server that ends takes its programs along without another word: this is their last moment.
void HeedEndOfDesktop() {
    using Handler = int (*)(void* display);
    void* library = SDL_LoadObject("libX11.so.6");
    void* set = library ? SDL_LoadFunction(library, "XSetIOErrorHandler") : nullptr;
    if (!set) return;
    reinterpret_cast<Handler (*)(Handler)>(set)([](void*) -> int {
        // Whoever still asks for the display while leaving comes here again.
        static bool leaving = false;
        if (!std::exchange(leaving, true)) TakeLeave();
        std::_Exit(1);
    });
}

}  // namespace

bool App::Open(const std::string& title, const Options& options, const std::vector<std::string>& folders) {
    given = options;
    endAsked = 0;
    HeedSignals();
    try {
        if (!options.script.empty()) script.emplace(options.script);
        // First, because it has the letters for a notice.
        if (!Resources::Open(options.package.empty() ? ProgramFolder() / "package" : options.package))
            return false;
        DataFolder::Open(options.data.empty() ? DataFolder::Usual(title) : options.data, folders);
        Preferences::Open(DataFolder::path() / "preferences.json");
        Screen::Open(options.screen, options.width, options.height, title);
        if (options.screen != ScreenKind::Offscreen) {
            HeedEndOfDesktop();
            Mixer::Open();
        }
    } catch (const std::exception& error) {
        Refuse(title, error.what());
        return false;
    }
    if (options.seed) Random::Seed(*options.seed);
    if (options.screen == ScreenKind::Offscreen) Clock::Step(1 / 60.0);
    return true;
}

int App::Run() {
    std::string failure;
    if (script) {
        try {
            script->Play();
            if (given.screen == ScreenKind::Offscreen) Quit();
        } catch (const std::exception& error) {
            failure = error.what();
            Quit();
        }
    }
    while (!quitting()) Frame();

    TakeLeave();
    Resources::ReleaseUnused();
    Mixer::Close();
    Screen::Close();
    if (failure.empty()) return 0;
    fmt::print(stderr, "{}\n", failure);
    return 1;
}

void App::Quit() { endAsked = 1; }
bool App::quitting() { return endAsked; }
const Options& App::options() { return given; }

std::string App::language() {
    if (!given.language.empty()) return given.language;
    return DesktopLanguage().starts_with("zh") ? "zh" : "en";
}

bool App::isPlayedByHand() { return Screen::isSeen() && !script; }

void App::Background(bool on) {
    if (inBackground == on) return;
    inBackground = on;
    Mixer::Pause(on);
    world::TellPause(on);
    if (on) Preferences::Save();
}

bool App::isInBackground() { return inBackground; }

void App::Frame() {
    RunFrame();
    if (given.screen != ScreenKind::Offscreen) KeepPace();
}

}  // namespace engine
