#include "game/data/init_config_table.h"

#include "game/data/config_table.h"
#include "game/foundation/coroutine_manager.h"
#include "game/foundation/setting_asset.h"

namespace game {

namespace {

Routine DoInit() {
    const PVLanguage language = SettingReader::ScriptableObject()->Language;
    CommonByte::Instance();
    co_await NextFrame();
    // The first file becomes the table: the others then speak Chinese too.
    if (language == PVLanguage::Chinese)
        StringsByte::Reload("Config/StringsByte_Chinese", tables::KeyOf(language));
    StringsByte::Instance();
    co_await NextFrame();
    SoundTemplateByte::Instance();
    co_await NextFrame();
    PenTemplateByte::Instance();
}

}  // namespace

void InitConfigTable::Init() { CoroutineManager::Instance().DoAction(DoInit()); }

}  // namespace game
