// Adverts that the host's own service shows.
#pragma once

#include <string>

#include "game/bridge/host.h"

namespace game::PAVEN {

class QNAdUtils {
 public:
    enum Code : int { ACTION_VOID_SHOW_CHARTBOOST = 2000, ACTION_VOID_SET_AD_SWITCH = 2100 };
    // Where in the game one is shown.
    enum ChartboostLevel {
        LEVEL_START_UP,
        LEVEL_CLICK_PLAY_BUTTON,
        LEVEL_RESUME,
        LEVEL_PICTURE,
        LEVEL_LOADING_IN_GAME,
        LEVEL_LOADING_OUT_GAME,
    };
    static inline bool IOSInGameEnabled = false;

    static void CallAction_Void(int action, const std::string& param) {
        Host::Current().Call({"com.paven.jni.AdUtils", "android_call_action_void", action, {}, param});
    }
    static void ShowChartboost(ChartboostLevel location) {
        CallAction_Void(ACTION_VOID_SHOW_CHARTBOOST, std::to_string(location));
    }
    static void SetAdSwitch(const std::string& switchTag) {
        CallAction_Void(ACTION_VOID_SET_AD_SWITCH, switchTag);
    }
};

}  // namespace game::PAVEN
