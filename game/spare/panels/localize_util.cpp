/*
 * Keeps the language name in a static string, which GetLanguage fills through SetLanuage while it
 * is empty. After that, a change in the settings is noticed only when SetLanuage is called again.
 */
#include "game/spare/panels/localize_util.h"

#include "game/bridge/pv_native_android.h"
#include "game/bridge/pv_native_ios.h"
#include "game/foundation/setting_asset.h"
#include "game/foundation/switch_object_by_language.h"

namespace game {

void LocalizeUtil::SetLanuage() {
    auto& native = PVNative::Instance();
    // A cast to the wrong kind gives null, so on other platforms the settings keep their language.
    const bool isPhone =
        dynamic_cast<PAVEN::PVNative_Android*>(&native) || dynamic_cast<PAVEN::PVNative_IOS*>(&native);
    if (isPhone) {
        PVLanguage language = native.GetPVSystemLanguage();
        if (language == PVLanguage::ChineseSimplified || language == PVLanguage::ChineseTraditional)
            language = PVLanguage::Chinese;
        SettingReader::ScriptableObject()->Language = language;
    }
    currentLanguage = SwitchObjectByLanguage::GetLanguage();
}

std::string LocalizeUtil::GetLanguage() {
    if (currentLanguage.empty()) SetLanuage();
    return currentLanguage;
}

}  // namespace game
