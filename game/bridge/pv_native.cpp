/*
 * Makes the one bridge object for the running platform and brings the host's answers back into the
 * game. Native_Callback splits an answer into tag, value and action; HandleActionCallback takes
 * those with a fixed meaning, and the rest go to the callback that Remember filed under the
 * action. A callback must therefore be remembered before its answer can arrive. Start also moves
 * the first-run flags on, and the album methods name a file, write it and then tell the host.
 */
#include "game/bridge/pv_native.h"

#include <cstdlib>
#include <filesystem>
#include <memory>

#include <SDL2/SDL_platform.h>
#include <fmt/core.h>

#include "engine/app/app.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/text_parts.h"
#include "engine/drawing/texture.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "game/bridge/decimal.h"
#include "game/bridge/pv_capture_helper.h"
#include "game/bridge/pv_native_android.h"
#include "game/bridge/pv_native_desktop.h"
#include "game/bridge/pv_native_h5.h"
#include "game/bridge/pv_native_ios.h"
#include "game/bridge/pv_tarn_helper.h"
#include "game/bridge/qn_application.h"

namespace game::PAVEN {

using namespace engine;

namespace {

// Any name not listed gets the desktop bridge, so Windows, Linux and macOS need no case of their
// own.
std::unique_ptr<PVNative> MakeForThisPlatform() {
    const std::string_view platform = SDL_GetPlatform();
    if (platform == "Android") return std::make_unique<PVNative_Android>();
    if (platform == "iOS") return std::make_unique<PVNative_IOS>();
    if (platform == "Emscripten") return std::make_unique<PVNative_H5>();
    return std::make_unique<PVNative_Desktop>();
}

// Calls it on whatever is active and lists it.
void CallOnAll(const std::string& operation, const Value& argument) {
    for (const Ref<Component> component : Scenes::FindAll<Component>())
        if (component) CallByName(*component, operation, argument);
}

}  // namespace

PVNative& PVNative::Instance() {
    // Made at the first call; the language lets this initialisation run only once, even if several
    // threads arrive together.
    static const std::unique_ptr<PVNative> instance = MakeForThisPlatform();
    return *instance;
}

// --- The beginning and the end

void PVNative::Start(const std::string&) {
    s_started = true;
    // The first start clears one flag and the second start the other, which is the one that counts.
    const bool first = Preferences::Int("isFirstRunAfterInstall2", 1) == 1;
    // Both flags count as 1 until set. The first launch sets only isFirstRunAfterInstall2 to 0, so
    // IsFirstRunAfterInstall stays true throughout it; the second launch sets the other and makes
    // it false. Start must run once a launch, as a second call would end the first run early.
    Preferences::Set(first ? "isFirstRunAfterInstall2" : "isFirstRunAfterInstall", 0);
    Preferences::Save();
}

bool PVNative::IsFirstRunAfterInstall() const { return Preferences::Int("isFirstRunAfterInstall", 1) == 1; }

void PVNative::QuitApplication() { App::Quit(); }

// --- Answers

void PVNative::Remember(int action, Callback callback) {
    // Copied here before the move below empties it. One callback is kept for each action, so a
    // second request with the same action replaces the first one's.
    lastCallbackDelegate = callback;
    callbackDelegateDict[action] = std::move(callback);
}

void PVNative::Native_Callback(const std::string& param) {
    const std::vector<std::string> parts = Split(param, "#$#");
    // "7#$#Y#$#12" means tag 7, value "Y" and action 12. A value that holds the separator itself
    // makes more than three parts, and the whole answer is dropped.
    if (parts.size() != 3) return;
    RunGuarded(nullptr, "an answer of the host", [&] {
        const int tag = Decimal(parts[0]), action = Decimal(parts[2]);
        const std::string& value = parts[1];
        if (action == Action::_ACTION_BACK_WITH_NOTIFICATION) {
            // "OnBuy,coins,5" calls OnBuy with "coins,5", as only the first comma divides. Without
            // a comma nothing is called.
            const size_t comma = value.find(',');
            if (comma != value.npos) Broadcast(value.substr(0, comma), value.substr(comma + 1));
            return;
        }
        // What is handled here reaches neither a remembered callback nor handleMessageExtra.
        if (HandleActionCallback(tag, value, action)) return;

        // Taken out first: the callback may ask again.
        if (const auto waiting = callbackDelegateDict.extract(action); waiting && waiting.mapped())
            waiting.mapped()(tag, value);
        // Gets the whole text with its separators, not the value alone.
        if (handleMessageExtra) handleMessageExtra(action, param);
        // A copy: the callback may ask again, too.
        if (const Callback last = lastCallbackDelegate; action == -1 && last) last(tag, value);
    });
}

bool PVNative::HandleActionCallback(int tag, const std::string& value, int action) {
    const auto tellReceiver = [](QNApplication::MoreGameEvent event) {
        // Without a receiver the event is lost, yet the answer still counts as handled.
        if (QNApplication* receiver = QNApplication::AppInstance()) receiver->OnMoreGameEvent(event);
        return true;
    };
    switch (action) {
        case Action::ACTION_VOID_CONFIRM_QUIT:
            // Comes before the quit, so that its listeners still run while the game does.
            OnUserConfirmQuit();
            return QuitApplication(), true;
        case Action::_ACTION_VOID_CALLBACK_MOREGAME_SHOW:
            return tellReceiver(QNApplication::MoreGameEvent::Show);
        case Action::_ACTION_VOID_CALLBACK_MOREGAME_CLOSE:
            return tellReceiver(QNApplication::MoreGameEvent::Close);
        case Action::_ACTION_VOID_CALLBACK_MOREGAME_SELECTED:
            return tellReceiver(QNApplication::MoreGameEvent::Selected);
        // These three are swallowed: nothing happens, and no remembered callback hears of them.
        case Action::_ACTION_VOID_CALLBACK_MOREGAME_BUTTON_CLICKED:
        case Action::_ACTION_VOID_CALLBACK_PAUSE_SOUND:
        case Action::_ACTION_VOID_CALLBACK_RESUME_SOUND:
            return true;
        case Action::_ACTION_VOID_VERIFIED_REWARD:
            return OnRealNameAuthenticationSuceess(), true;
        case Action::_ACTION_VOID_VERIFIED_DIALOG_CLOSE:
            return OnRealNameAuthenticationUIClose(), true;
        case Action::_ACTION_VOID_TRIM_MEMORY:
            return onTrimMemory(value), true;
        default:
            // The result of the advert side decides whether the remembered callbacks get their
            // turn.
            return HearOfAdverts(tag, value, action);
    }
}

void PVNative::Broadcast(const std::string& funcName) { CallOnAll(funcName, {}); }
void PVNative::Broadcast(const std::string& funcName, const std::string& param) {
    CallOnAll(funcName, param);
}

// --- The album

void PVNative::SaveTextureToSystemAlbum(Ref<Texture> texture, const std::string& folderName) {
    const std::string file = NewAlbumFile(folderName);
    // The host is told only after the writing succeeded, so it is not sent to look for a file that
    // isn't there.
    if (engine::WriteFile(file, texture->Read().EncodePng())) TellAlbum(file);
}

void PVNative::SaveLastScreenshotToSystemAlbum(const std::string& folderName) {
    const std::string file = NewAlbumFile(folderName);
    if (PVCaptureHelper::SaveLastScreenshot(file)) TellAlbum(file);
}

// Named after the time of day. Of several in one second, each has its own.
std::string PVNative::NewAlbumFile(const std::string& folderName) {
    const std::string name =
        Ask(Action::ACTION_RETSTR_GET_ALBUM_PATH, folderName) + "/" + PVTarnHelper::GetSystemYMDHMS();
    std::string file = name + ".png";
    // The second picture within a second ends in "-2", the third in "-3". The search looks at the
    // disk, so a file must be written before the next name is asked for.
    for (int more = 2; std::filesystem::exists(file); more++) file = fmt::format("{}-{}.png", name, more);
    return file;
}

void PVNative::TellAlbum(const std::string& file) {
    Send(Action::ACTION_VOID_RESCAN_MEDIA_FILE, file);
    Send(Action::ACTION_IOS_SAVEPHOTO_TO_ALBUM);
}

// --- Small helpers

bool PVNative::CanClick(const std::string& key, float t) {
    static std::unordered_map<std::string, double> lastClicks;
    const double now = Clock::RealNow();
    const auto [last, isFirst] = lastClicks.try_emplace(key, now);
    // With t = 0.5, clicks at 0, 0.3 and 0.6 seconds give yes, no, yes. A refused click does not
    // move the stored time, so steady tapping can't block a button for ever. Each key counts for
    // itself.
    if (!isFirst && now - last->second <= t) return false;
    last->second = now;
    return true;
}

std::string PVNative::getRandomString(const std::string& str) {
    // "a|||b|||c" offers three texts to pick from; one without the separator is the only choice.
    const std::vector<std::string> texts = Split(str, "|||");
    return Random::Pick(texts);
}

}  // namespace game::PAVEN
