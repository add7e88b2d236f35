#include "game/foundation/switch_object_by_language.h"

#include "engine/base/utf8.h"
#include "game/foundation/setting_asset.h"

namespace game {

COMPONENT(SwitchObjectByLanguage, "SwitchObjectByLanguage");

namespace {

std::string Ending() { return SwitchObjectByLanguage::GetLanguage() == "chinese" ? "@cn" : "@en"; }

}  // namespace

std::string SwitchObjectByLanguage::GetLanguage() {
    return Lower(NameOf(SettingReader::ScriptableObject()->Language));
}

SceneObject* SwitchObjectByLanguage::GetTargetLanguageObject(std::string_view name) const {
    return object().FindPath(std::string(name) + Ending());
}

void SwitchObjectByLanguage::OnCreate() {
    const std::string ending = Ending();
    for (SceneObject* child : object().children()) child->active(child->name().ends_with(ending));
}

}  // namespace game
