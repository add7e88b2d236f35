#include "engine/scene/scene_file.h"

#include <filesystem>

#include "engine/base/log.h"
#include "engine/scene/blueprint.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/storage/resources.h"

namespace engine {

namespace {

class SceneFile final : public Asset {
 public:
    explicit SceneFile(Blueprint itsBlueprint) : blueprint(std::move(itsBlueprint)) {}

    const Blueprint blueprint;
};

Ref<Asset> ReadSceneFile(std::string_view bytes, const std::string& path) {
    return new SceneFile(Blueprint::OfScene(ReadJson(bytes), path));
}

ASSET(SceneFile, ReadSceneFile, ".scene");

// Scenes are known by their names alone, wherever their files lie. Empty when there is none.
std::string FindScene(std::string_view name) {
    for (const std::string& path : Resources::PathsBelow<SceneFile>("")) {
        std::filesystem::path file = path;
        if (file.stem() == name || file.replace_extension() == name) return path;
    }
    LogError("There is no scene \"{}\"", name);
    return "";
}

}  // namespace

bool ReadScene(std::string_view name, Scene& into) {
    const std::string path = FindScene(name);
    const Ref<SceneFile> file = path.empty() ? nullptr : Resources::Load<SceneFile>(path);
    if (!file) return false;
    file->blueprint.Build([&](const std::string& rootName) { return Stage::CreateAsleep(rootName, into); });
    return true;
}

}  // namespace engine
