// Where the sounds lie, and whether they tell what they do. Comes with the package, as "SoundGlobalSetting".
#pragma once

#include <string>

#include "engine/scene/settings.h"

namespace game::PVLibraryTarnSound {

using namespace engine;

class SoundGlobalSetting final : public Asset {
 public:
    // Null, when the package has none.
    static Ref<SoundGlobalSetting> Instance();

    bool audioLog = false;
    float timeToBGM = 15;
    // The folder of all sounds, with a "/" at the end.
    std::string rootPath;
    std::string soundUpmPath;

    FIELDS(audioLog, timeToBGM, rootPath, soundUpmPath)

    const std::string& RootPath() const { return rootPath; }
    void DefaultInit(std::string path) { rootPath = std::move(path); }
    void VerifyPath(std::string path) { rootPath = std::move(path); }
    void Init() {}
};

}  // namespace game::PVLibraryTarnSound
