// What the channel allows, and the language that it is for.
#pragma once

#include <string>

namespace game {
enum class PVLanguage;
}

namespace game::PAVEN {

class QNChannelUtils {
 public:
    enum Code : int {
        ACTION_RETURN_STR_IS_ALLOW_INFO = 1101,
        ACTION_RETURN_STR_IS_ALLOW_LIKEUS = 1102,
        ACTION_RETURN_STR_IS_ALLOW_CONTACTUS = 1103,
        ACTION_RETURN_STR_IS_ALLOW_RATEUS = 1104,
        ACTION_RETURN_STR_IS_ALLOW_READ_BTN = 1106,
        ACTION_RETURN_STR_IS_ALLOW_MOREGAME = 1107,
        ACTION_RETURN_STR_IS_ALLOW_FORPARENT = 1108,
        ACTION_RETURN_STR_GET_SYSTEM_LANGUAGE = 1402,
        ACTION_RETURN_STR_IS_NOTCHSCREEN = 1501,
        ACTION_RETURN_STR_GET_NOTCH_WIDTH = 1502,
    };

    static std::string CallAction_RetStr(int action, const std::string& param = {});
    static bool CallAction_RetBool(int action) { return CallAction_RetStr(action) == "Y"; }

    static bool IsAllowInfo() { return CallAction_RetBool(ACTION_RETURN_STR_IS_ALLOW_INFO); }
    static bool IsAllowLikeUs() { return CallAction_RetBool(ACTION_RETURN_STR_IS_ALLOW_LIKEUS); }
    static bool IsAllowContactUs() { return CallAction_RetBool(ACTION_RETURN_STR_IS_ALLOW_CONTACTUS); }
    static bool IsAllowRateUs() { return CallAction_RetBool(ACTION_RETURN_STR_IS_ALLOW_RATEUS); }
    static bool IsAllowReadBtn() { return CallAction_RetBool(ACTION_RETURN_STR_IS_ALLOW_READ_BTN); }
    static bool IsAllowForParent() { return CallAction_RetBool(ACTION_RETURN_STR_IS_ALLOW_FORPARENT); }
    static bool IsNotchScreen() { return CallAction_RetBool(ACTION_RETURN_STR_IS_NOTCHSCREEN); }
    // 0 when there is none.
    static int GetNotchWidth();

    // Chinese or English: the channel's, or else the device's.
    static PVLanguage GetLanguageByChannel();
};

}  // namespace game::PAVEN
