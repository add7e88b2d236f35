#include "engine/scene/scene_file.h"

#include <filesystem>

#include "engine/base/log.h"
#include "engine/scene/blueprint.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/storage/bundle.h"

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
std::string FindScene(std::string_view name, const std::vector<std::string>& paths) {
    for (const std::string& path : paths) {
        std::filesystem::path file = path;
        if (file.stem() == name || file.replace_extension() == name) return path;
    }
    return "";
}

Ref<SceneFile> LoadScene(std::string_view name) {
    for (Bundle* bundle : Bundle::all()) {
        const std::string path = FindScene(name, bundle->Paths<SceneFile>());
        if (!path.empty()) return bundle->Load<SceneFile>(path);
    }
    const std::string path = FindScene(name, Resources::PathsBelow<SceneFile>(""));
    if (path.empty()) LogError("There is no scene \"{}\"", name);
    return path.empty() ? nullptr : Resources::Load<SceneFile>(path);
}

}  // namespace

bool ReadScene(std::string_view name, Scene& into) {
    const Ref<SceneFile> file = LoadScene(name);
    if (!file) return false;
    const Resources::Beside beside(*file);
    file->blueprint.Build([&](const std::string& rootName) { return Stage::CreateAsleep(rootName, into); });
    return true;
}

}  // namespace engine
