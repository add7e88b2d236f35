#include "engine/scene/scenes.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/base/log.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/stage.h"

namespace engine {

namespace {

struct State {
    // In the order in which they came.
    std::vector<Scene*> loaded;
    Scene* active = nullptr;
    // Holds what lives across scenes.
    Scene* keeper = nullptr;
    std::vector<SceneChange*> changes;
    bool hadFirst = false;
    Event<> onFirstLoaded;
    Event<Scene&> onLoaded, onUnloaded;
};

// Never destroyed: what it holds ends with the program.
State& state = *new State;

}  // namespace

// --- Scenes as the game sees them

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

// --- The end of the frame

void Stage::ChangeScenes() {
    // What is asked for meanwhile waits for the next frame.
    const std::vector<SceneChange*> changes = state.changes;
    for (SceneChange* change : changes) {
        if (change->done_) continue;
        if (change->kind_ == SceneChange::Kind::Remove) {
            if (Scene* scene = change->scene_.get()) Unload({scene});
        } else {
            change->failed_ = !Load(change->name_, change->kind_ == SceneChange::Kind::Replace);
        }
        change->done_ = true;
    }
    std::erase_if(state.changes, [](SceneChange* change) {
        if (!change->done_ || change->referenced()) return false;
        Bury(*change);
        return true;
    });
}

bool Stage::Load(const std::string& name, bool alone) {
    // The old scenes go only when the new one stands.
    auto* scene = new Scene(name);
    bool stands = false;
    RunGuarded(scene, "loading", [&] { stands = ReadScene(name, *scene); });
    if (!stands) {
        Clear({scene});
        Bury(*scene);
        return false;
    }
    if (alone) Unload(state.loaded);
    state.loaded.push_back(scene);
    if (alone || !state.active) state.active = scene;
    Wake(std::vector(scene->roots_));
    if (!std::exchange(state.hadFirst, true)) state.onFirstLoaded();
    state.onLoaded(*scene);
    return true;
}

void Stage::Unload(std::vector<Scene*> scenes) {
    for (Scene* scene : scenes) scene->leaving_ = true;
    Clear(scenes);
    for (Scene* scene : scenes) {
        std::erase(state.loaded, scene);
        state.onUnloaded(*scene);
    }
    Clear(scenes);  // of what listeners moved into them
    for (Scene* scene : scenes) {
        if (state.active == scene) state.active = state.loaded.empty() ? nullptr : state.loaded.back();
        Bury(*scene);
    }
}

void Stage::Clear(const std::vector<Scene*>& scenes) {
    std::vector<SceneObject*> roots;
    do {
        roots.clear();
        for (const Scene* scene : scenes) std::ranges::copy(scene->roots_, std::back_inserter(roots));
        End(roots);
    } while (!roots.empty());  // hooks may move more into them
}

void Stage::Quit() {
    Scenes::active();  // one is there to say no
    std::vector<Scene*> scenes = state.loaded;
    for (Scene* scene : scenes) scene->leaving_ = true;
    Scenes::Keeper().leaving_ = true;

    for (Component* component : Scenes::FindAll<Component>())
        if (component->running()) component->Call("OnQuit", &Component::OnQuit);
    Clear(scenes);
    scenes.push_back(&Scenes::Keeper());
    Clear(scenes);
}

void Stage::Reset() {
    arrangement++;
    std::vector<Scene*> scenes = state.loaded;
    scenes.push_back(&Scenes::Keeper());
    for (const Scene* scene : scenes)
        for (SceneObject* root : scene->roots_) Silence(*root);
    Clear(scenes);
    for (Scene* scene : scenes) Bury(*scene);
    for (SceneChange* change : state.changes) Bury(*change);
    state = {};
}

void Stage::Silence(SceneObject& top) {
    for (Component* component : top.components_) component->created_ = component->begun_ = false;
    for (SceneObject* child : top.children_) Silence(*child);
}

}  // namespace engine
