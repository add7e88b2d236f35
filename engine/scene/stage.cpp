#include "engine/scene/stage.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/base/log.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/scenes.h"

namespace engine {

Stage::State& Stage::state() {
    static State& state = *new State;
    return state;
}

// --- Objects

SceneObject* Stage::CreateAsleep(std::string name, SceneObject* parent) {
    if (parent && parent->gone()) {
        LogError("{} can't be created below what is destroyed", name);
        return nullptr;
    }
    Scene* home = parent ? parent->home() : Scenes::active();
    if (home->leaving_) {
        LogError("{} can't be created: its scene is being unloaded", name);
        return nullptr;
    }
    auto* object = new SceneObject(std::move(name), parent, parent ? nullptr : home);
    object->asleep_ = true;
    return object;
}

SceneObject* Stage::CreateAsleep(std::string name, Scene& scene) {
    auto* object = new SceneObject(std::move(name), nullptr, &scene);
    object->asleep_ = true;
    return object;
}

void Stage::Wake(std::span<SceneObject* const> tops) {
    for (SceneObject* top : tops) {
        top->asleep_ = false;
        top->UpdateActive();
    }
    for (SceneObject* top : tops) top->Settle();
}

// A hook can put things below an object that has already heard of its end.
SceneObject* Stage::FindAwakeChild(const std::vector<SceneObject*>& parents) {
    for (const SceneObject* parent : parents)
        for (SceneObject* child : parent->children_)
            if (!child->asleep_) return child;
    return nullptr;
}

void Stage::End(std::span<SceneObject* const> tops) {
    for (SceneObject* top : tops) {
        top->asleep_ = true;
        top->Refresh();
    }

    std::vector<SceneObject*> reached;
    for (SceneObject* top : tops) top->TellEnd(reached);
    while (SceneObject* missed = FindAwakeChild(reached)) missed->TellEnd(reached);

    for (SceneObject* object : reached)
        if (!object->parent_ || !object->parent_->asleep_) std::erase(object->siblings(), object);
    for (SceneObject* object : reached) {
        for (Component* component : object->components_) Bury(*component);
        Bury(*object);
        // A routine may still look at it: it is alone now, and stays where it was.
        object->placement();
        object->components_.clear();
        object->children_.clear();
        object->parent_ = nullptr;
        object->home_ = nullptr;
    }
}

void Stage::End(Component& component) {
    component.ending_ = true;
    component.Settle();
    if (component.created_) component.Call("OnDestroy", &Component::OnDestroy);
    // Also those that its last hooks started.
    component.StopRoutines();
    std::erase(component.object_->components_, &component);
    Bury(component);
}

// --- Scenes

void Stage::ChangeScenes() {
    // What is asked for meanwhile waits for the next frame.
    const std::vector<SceneChange*> changes = state().changes;
    for (SceneChange* change : changes) {
        if (change->done_) continue;
        if (change->kind_ == SceneChange::Kind::Remove) {
            if (Scene* scene = change->scene_.get()) Unload({scene});
        } else {
            change->failed_ = !Load(change->name_, change->kind_ == SceneChange::Kind::Replace);
        }
        change->done_ = true;
    }
    std::erase_if(state().changes, [](SceneChange* change) {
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
    if (alone) Unload(state().loaded);
    state().loaded.push_back(scene);
    if (alone || !state().active) state().active = scene;
    Wake(std::vector(scene->roots_));
    if (!std::exchange(state().hadFirst, true)) state().onFirstLoaded();
    state().onLoaded(*scene);
    return true;
}

void Stage::Unload(std::vector<Scene*> scenes) {
    for (Scene* scene : scenes) scene->leaving_ = true;
    Clear(scenes);
    for (Scene* scene : scenes) {
        std::erase(state().loaded, scene);
        state().onUnloaded(*scene);
    }
    Clear(scenes);  // of what listeners moved into them
    for (Scene* scene : scenes) {
        if (state().active == scene)
            state().active = state().loaded.empty() ? nullptr : state().loaded.back();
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
    std::vector<Scene*> scenes = state().loaded;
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
    std::vector<Scene*> scenes = state().loaded;
    scenes.push_back(&Scenes::Keeper());
    for (const Scene* scene : scenes)
        for (SceneObject* root : scene->roots_) Silence(*root);
    Clear(scenes);
    for (Scene* scene : scenes) Bury(*scene);
    for (SceneChange* change : state().changes) Bury(*change);
    state() = {};
}

void Stage::Silence(SceneObject& top) {
    for (Component* component : top.components_) component->created_ = component->begun_ = false;
    for (SceneObject* child : top.children_) Silence(*child);
}

}  // namespace engine
