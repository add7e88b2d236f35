#include "game/bridge/qn_channel_utils.h"

#include "engine/app/app.h"
#include "engine/base/numbers.h"
#include "game/bridge/host.h"
#include "game/bridge/pv_language.h"

namespace game::PAVEN {

std::string QNChannelUtils::CallAction_RetStr(int action, const std::string& param) {
    return Host::Current().Call(
        {"com.paven.jni.ChannelUtils", "android_call_action_return_string", action, {}, param});
}

int QNChannelUtils::GetNotchWidth() {
    return engine::ReadNumber<int>(CallAction_RetStr(ACTION_RETURN_STR_GET_NOTCH_WIDTH)).value_or(0);
}

PVLanguage QNChannelUtils::GetLanguageByChannel() {
    const std::string language = CallAction_RetStr(ACTION_RETURN_STR_GET_SYSTEM_LANGUAGE);
    if (language == "chinese") return PVLanguage::Chinese;
    if (language == "english") return PVLanguage::English;
    return engine::App::language() == "zh" ? PVLanguage::Chinese : PVLanguage::English;
}

}  // namespace game::PAVEN
