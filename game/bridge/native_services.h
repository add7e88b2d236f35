// Reminders, the games centre, statistics, permissions, and what else a device can do.
#pragma once

#include <vector>

#include "game/bridge/inative.h"

namespace game::PAVEN {

// Turns calls for reminders, scores, statistics, permissions and the camera view into an action
// code and, where there is something to tell, one string. Send gives the caller no result;
// CheckPermission reads an answer through Ask, and ShowARCamera hands over a callback with its
// tag. Separator and field order differ by action and are agreed with the host, so neither can
// change on this side alone.
class NativeServices : public virtual INative {
 public:
    // --- Reminders that appear while the game is closed

    void RegisterNotification() { Send(Action::ACTION_VOID_REGISTER_NOFITIFCATION); }
    void ClearAllLocalNotifications() { Send(Action::_ACTION_VOID_LOCAL_NOTIFI_CLEARALL); }
    virtual void AddLocalNotification(const std::string& notifiText, float waitSecond, bool clearAllNotifi,
                                      const std::string& soundFileName) {
        // Bars part the fields here, so a comma in the reminder's text does not look like the end
        // of a field.
        Send(Action::_ACTION_VOID_LOCAL_NOTIFI_ADD,
             Join("|", {notifiText, waitSecond, clearAllNotifi, soundFileName}));
    }

    // --- The games centre

    void GameCenterLogin() { Send(Action::_ACTION_VOID_GAMECENTER_LOGIN); }
    void GameCenterShowLeaderBoard() { Send(Action::_ACTION_VOID_GAMECENTER_SHOW_LEADERBOARD); }
    void GameCenterShowAchievement() { Send(Action::_ACTION_VOID_GAMECENTER_SHOW_ACHIEVEMENT); }
    void GameCenterSubmitScore(int64_t score, const std::string& category) {
        Send(Action::_ACTION_VOID_GAMECENTER_SUBMIT_SCORE, Join(",", {score, category}));
    }
    void GameCenterSubmitAchievement(float percent, const std::string& achievement) {
        // The percentage goes through Part::WithCents before joining, while the score above goes
        // in as the integer it is.
        Send(Action::_ACTION_VOID_GAMECENTER_SUBMIT_ACHIEVEMENT,
             Join(",", {Part::WithCents(percent), achievement}));
    }
    void ShowHuaweiSignInButton() { Send(Action::_ACTION_VOID_SHOW_HUAWEI_SIGNIN_BUTTON); }
    void HideHuaweiSignInButton() { Send(Action::_ACTION_VOID_HIDE_HUAWEI_SIGNIN_BUTTON); }

    // --- The device

    void UmengEvent(const std::string& eventId, const std::vector<std::string>& values) {
        // The id "level" with the values "3" and "win" becomes "level,3,win"; without values the
        // id goes out alone.
        std::string param = eventId;
        for (const std::string& value : values) param += "," + value;
        Send(Action::ACTION_VOID_UMENG, param);
    }
    // A short tap that the hand feels.
    void PlayUIImpactFeedback(int type) {
        Send(Action::_ACTION_VOID_UI_IMPACT_FEEDBACK, std::to_string(type));
    }
    bool CheckPermission(const std::string& permission) {
        // Only an exact ACTION_RESULT_YES means that the permission is held; every other answer
        // reads as no.
        return Ask(Action::_ACTION_RETSTR_HAS_PERMISSION, permission) == Action::ACTION_RESULT_YES;
    }
    void RequestCameraPermission() {
        // Tells the caller nothing of the outcome; CheckPermission with the same name does.
        Send(Action::_ACTION_VOID_REQUEST_PERMISSION, "android.permission.CAMERA");
    }
    // Lays the camera's picture between two others.
    void ShowARCamera(int callbackTag, const std::string& topFileName, bool topTouchAble, bool topFullscreen,
                      bool bgTouchAble, bool bgFullscreen, Callback callback, bool cameraFrame,
                      const std::string& otherParams) {
        // The order differs from the parameters: cameraFrame follows the four flags directly, and
        // the callback travels beside the text, not in it.
        CallAction_Void_Callback(Action::_ACTION_VOID_CALLBACK_ARCAMERA, callbackTag,
                                 Join("|", {topFileName, topTouchAble, topFullscreen, bgTouchAble,
                                            bgFullscreen, cameraFrame, otherParams}),
                                 std::move(callback));
    }
};

}  // namespace game::PAVEN
