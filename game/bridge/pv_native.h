// The bridge to what the game runs on: a phone, a web page or a desktop.
//
//     const auto retry = [](int, const std::string& answer) { if (answer == "Y") Retry(); };
//     PVNative::Instance().ShowMessageBoxYesNo("Again?", "The network is gone.", 0, retry);
//
// The headers of its bases list what it can do.
#pragma once

#include <unordered_map>

#include "engine/base/ref.h"
#include "engine/motion/routine.h"
#include "game/bridge/native_adverts.h"
#include "game/bridge/native_device.h"
#include "game/bridge/native_more_games.h"
#include "game/bridge/native_services.h"
#include "game/bridge/native_sharing.h"
#include "game/bridge/writable_files.h"

namespace engine {
class Texture;
}

namespace game {

class QNApplication;

namespace PAVEN {

class PVNative : public NativeSharing,
                 public NativeDevice,
                 public NativeAdverts,
                 public NativeServices,
                 public NativeMoreGames,
                 public WritableFiles {
 public:
    // The one for this platform, made when it is first asked for.
    static PVNative& Instance();

    // --- The beginning and the end

    // Tells the bridge that the game is there. Called once, as soon as the channel is known.
    void Start(const std::string& packageName);
    // True until the game is started for the second time.
    bool IsFirstRunAfterInstall() const;
    void QuitApplication();
    // Accounts and shortcuts are the host's own business.
    void Login() {}
    void InstallShortcut(const std::string&) {}
    void CheckShortcutInstalled() {}

    // The player said yes when asked whether to stop; the game ends right after it.
    engine::Event<> OnUserConfirmQuit;
    // The device has little memory left.
    engine::Event<const std::string&> onTrimMemory;
    engine::Event<> OnRealNameAuthenticationSuceess, OnRealNameAuthenticationUIClose;
    engine::Event<> OnRateClickedCallback;
    engine::Event<bool, const std::string&> OnShareResultCallback;
    // Each line that the statistics, and the list of other games, write about themselves.
    engine::Event<const std::string&> OnScLogTracked, OnPromoteLogTracked;

    // --- What the host answers

    // Takes "<tag>#$#<value>#$#<action>" and hands it to whoever waits for it.
    void Native_Callback(const std::string& param);
    // Hears everything that the bridge has not dealt with itself: the action, and the whole answer.
    std::function<void(int action, const std::string& message)> handleMessageExtra;
    // Calls an operation of that name on all active components that list one, with a text if it takes one.
    void Broadcast(const std::string& funcName);
    void Broadcast(const std::string& funcName, const std::string& param);

    // --- Where the game is not offered

    // Who knows whether the device is in mainland China. Without an address, nobody is asked.
    std::string MAINLAND_IP_CHECK_URL;
    // 0 is not known yet, 1 is elsewhere, 2 is there.
    int IsMainlandIPChecked = 0;
    // How often the question failed.
    int MainlandIPCheckTimes = 0;
    // Asks, for the one shop that may not offer the game there: then it says so, and ends. While the question
    // fails, it is asked again by the receiver, later each time.
    static engine::Routine CheckMainlandIP4GooglePlay(engine::Ref<QNApplication> application);

    // --- Reminders for the next week, at times when a child may play

    // Each is one of several texts with "|||" between them: for the next day, and then for noons and evenings
    // by turns.
    void AddCommonLocalNotifications(const std::string& morrowMsg, const std::string& day357Msg,
                                     const std::string& day468Msg);

    // --- Pictures for the album

    virtual void SaveTextureToSystemAlbum(engine::Ref<engine::Texture> texture,
                                          const std::string& folderName);
    virtual void SaveLastScreenshotToSystemAlbum(const std::string& folderName);

    // --- Small helpers

    // Whether the last tap that counted is more than so many seconds ago; if it is, this one counts.
    static bool CanClick(float t) { return CanClick("_default_", t); }
    static bool CanClick(const std::string& key, float t);
    // One of several texts with "|||" between them.
    static std::string getRandomString(const std::string& str);

 protected:
    // Remembers who waits for the answer. A new request takes the place of an older one of its kind.
    void Remember(int action, Callback callback);

 private:
    // The answers that are for the bridge itself.
    bool HandleActionCallback(int tag, const std::string& value, int action);
    std::string NewAlbumFile(const std::string& folderName);
    void TellAlbum(const std::string& file);

    std::unordered_map<int, Callback> callbackDelegateDict;
    Callback lastCallbackDelegate;
};

}  // namespace PAVEN

using PAVEN::PVNative;

}  // namespace game
