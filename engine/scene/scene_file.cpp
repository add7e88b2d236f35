#include "engine/scene/scene_file.h"

#include <filesystem>
#include <stdexcept>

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

// Scenes are known by their names alone, wherever their files lie.
std::string FindScene(std::string_view name) {
    for (const std::string& path : Resources::PathsBelow<SceneFile>("")) {
        std::filesystem::path file = path;
        if (file.stem() == name || file.replace_extension() == name) return path;
    }
    throw std::runtime_error("there is no such file");
}

}  // namespace

void ReadScene(std::string_view name, Scene& into) {
    Ref<SceneFile> file = Resources::Load<SceneFile>(FindScene(name));
    if (!file) throw std::runtime_error("its file is damaged");
    file->blueprint.Build([&](const std::string& rootName) { return Stage::CreateAsleep(rootName, into); });
}

}  // namespace engine
