#include "game/painting/doodling_scene_info.h"

#include "engine/storage/preferences.h"

namespace game {

using engine::Preferences;

DoodlingSceneInfo& DoodlingSceneInfo::Instance() {
    static DoodlingSceneInfo instance;
    return instance;
}

int64_t DoodlingSceneInfo::DressIndex() {
    constexpr std::string_view key = "DoodlingDiyDressIndex";
    const int next = Preferences::Int(key) + 1;
    Preferences::Set(key, next);
    // A number that was given twice would lose a dress.
    Preferences::Save();
    return next;
}

}  // namespace game
