#include "engine/scene/scenes.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/base/log.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/stage.h"

namespace engine {

static Stage::State& state = Stage::state();

std::vector<SceneObject*> Scene::roots() const {
    std::vector<SceneObject*> shown;
    for (SceneObject* root : roots_)
        if (!root->marked_) shown.push_back(root);
    return shown;
}

Scene* Scenes::CreateEmpty(std::string name) {
    auto* scene = new Scene(std::move(name));
    scene->leaving_ = Keeper().leaving_;
    state.loaded.push_back(scene);
    return state.active = scene;
}

Scene& Scenes::Keeper() {
    if (!state.keeper) {
        state.keeper = new Scene("kept");
        state.keeper->keeps_ = true;
    }
    return *state.keeper;
}

Ref<SceneChange> Scenes::Ask(SceneChange* change) {
    state.changes.push_back(change);
    return change;
}

Ref<SceneChange> Scenes::Load(std::string name) {
    return Ask(new SceneChange(SceneChange::Kind::Replace, std::move(name), nullptr));
}

Ref<SceneChange> Scenes::LoadBeside(std::string name) {
    return Ask(new SceneChange(SceneChange::Kind::Add, std::move(name), nullptr));
}

Ref<SceneChange> Scenes::Unload(Scene* scene) {
    return Ask(new SceneChange(SceneChange::Kind::Remove, scene ? scene->name : "", scene));
}

Scene* Scenes::active() { return state.active ? state.active : CreateEmpty(""); }

void Scenes::active(Scene* scene) {
    if (scene && !scene->gone()) state.active = scene;
}

std::vector<Scene*> Scenes::all() { return state.loaded; }

Scene* Scenes::Named(std::string_view name) {
    for (Scene* scene : state.loaded)
        if (scene->name == name) return scene;
    return nullptr;
}

void Scenes::Keep(SceneObject* root) {
    if (!root || root->gone()) return;
    if (root->parent()) {
        LogError("{} can't be kept across scenes: it is no root", root->path());
        return;
    }
    if (root->scene()) root->MoveTo(nullptr, &Keeper());
}

std::vector<SceneObject*> Scenes::kept() { return Keeper().roots(); }

std::vector<SceneObject*> Scenes::AllRoots() {
    std::vector<SceneObject*> all;
    for (const Scene* scene : state.loaded) std::ranges::copy(scene->roots(), std::back_inserter(all));
    std::ranges::copy(kept(), std::back_inserter(all));
    return all;
}

SceneObject* Scenes::Find(std::string_view nameOrPath) {
    const size_t slash = nameOrPath.find('/');
    const std::string_view name = nameOrPath.substr(0, slash);
    SceneObject* found = nullptr;
    const auto matches = [&](const SceneObject& at) {
        if (at.name() != name) return false;
        // A search changes nothing, but hands out what can be changed.
        found = const_cast<SceneObject*>(&at);
        if (slash != name.npos) found = at.FindPath(nameOrPath.substr(slash + 1));
        return found && found->activeInScene();
    };
    for (const SceneObject* root : AllRoots())
        if (root->Walk(Search::ActiveOnly, matches)) return found;
    return nullptr;
}

Event<>& Scenes::OnFirstLoaded() { return state.onFirstLoaded; }

Event<Scene&>& Scenes::OnLoaded() { return state.onLoaded; }

Event<Scene&>& Scenes::OnUnloaded() { return state.onUnloaded; }

}  // namespace engine
