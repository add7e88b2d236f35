#include "game/painting/doodling_scene_info.h"

#include "engine/storage/preferences.h"
#include "game/painting/doodling_data.h"

namespace game {

using engine::Preferences;

static constexpr std::string_view newDress = "DoodlingNewDress";

DoodlingSceneInfo& DoodlingSceneInfo::Instance() {
    static DoodlingSceneInfo instance;
    return instance;
}

int64_t DoodlingSceneInfo::DressIndex() {
    constexpr std::string_view key = "DoodlingDiyDressIndex";
    int next = Preferences::Int(key) + 1;
    // Preferences can be lost while dresses are not.
    while (DoodlingData::Instance().GetDoodlingDataInfo(std::to_string(next))) next++;
    Preferences::Set(key, next);
    // A number that was given twice would lose a dress.
    Preferences::Save();
    return next;
}

int64_t DoodlingSceneInfo::NewDress() { return Preferences::Int(newDress); }
void DoodlingSceneInfo::NewDress(int64_t index) {
    Preferences::Set(newDress, static_cast<int>(index));
    // Nobody would find a dress again that is kept when the game is killed, while this is not.
    Preferences::Save();
}

}  // namespace game
