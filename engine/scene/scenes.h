// The scenes that are loaded, and the way from one to the next.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/object.h"
#include "engine/scene/scene_object.h"

namespace engine {

class Scene final : public Object {
 public:
    const std::string name;

    // In the order in which they came, inactive ones included.
    std::vector<SceneObject*> roots() const;

    std::string Describe() const override { return name; }

 private:
    friend class Scenes;
    friend class SceneObject;
    friend class Stage;

    explicit Scene(std::string sceneName) : name(std::move(sceneName)) {}

    std::vector<SceneObject*> roots_;
    // Is it being taken away? Nothing can be created in it then.
    bool leaving_ = false;
    // Does it hold what is kept across scenes? Nobody else sees that one.
    bool keeps_ = false;
};

// A load or unload under way. A routine can wait for it.
class SceneChange final : public Object {
 public:
    bool done() const { return done_; }
    // A scene that is missing or broken is logged, and the old ones stay.
    bool failed() const { return failed_; }

    std::string Describe() const override { return "the change to " + name_; }

 private:
    friend class Scenes;
    friend class Stage;

    enum class Kind { Replace, Add, Remove };

    SceneChange(Kind kind, std::string name, Scene* scene)
        : kind_(kind), name_(std::move(name)), scene_(scene) {}

    const Kind kind_;
    // What is to be loaded, or the scene that is to go.
    const std::string name_;
    const Ref<Scene> scene_;
    bool done_ = false, failed_ = false;
};

class Scenes {
 public:
    // Makes an empty scene and makes it the active one, at once.
    static Scene* CreateEmpty(std::string name);

    // Loads a scene by name at the end of the frame, in place of all others: these go first, with their
    // hooks, and are told as unloaded. Then the new one is active, its creation hooks run, and it is told as
    // loaded.
    static Ref<SceneChange> Load(std::string name);
    // The same beside the others, which stay; the active one stays active.
    static Ref<SceneChange> LoadBeside(std::string name);
    // Takes a scene away at the end of the frame.
    static Ref<SceneChange> Unload(Scene* scene);

    // New roots go here.
    static Scene* active();
    static void active(Scene* scene);
    static std::vector<Scene*> all();
    static Scene* Named(std::string_view name);

    // Lets a root live across scene loads. It is no longer a root of the active scene then.
    static void Keep(SceneObject* root);
    static std::vector<SceneObject*> kept();

    // The first active object of that name (or path) in all scenes, kept ones included; null when there is
    // none.
    static SceneObject* Find(std::string_view nameOrPath);

    // All active components of a type in all scenes, kept ones included, in tree order.
    template <class T>
    static std::vector<T*> FindAll();
    template <class T>
    static T* FindFirst();

    // Once, when the first scene has come, after its creation hooks and before its first-frame hooks.
    static Event<>& OnFirstLoaded();
    static Event<Scene&>& OnLoaded();
    static Event<Scene&>& OnUnloaded();

 private:
    friend class Stage;

    static Scene& Keeper();
    static Ref<SceneChange> Ask(SceneChange* change);
    // The roots of all scenes, and then what is kept.
    static std::vector<SceneObject*> AllRoots();
};

template <class T>
std::vector<T*> Scenes::FindAll() {
    std::vector<T*> all;
    for (const SceneObject* root : AllRoots()) root->CollectBelow(Search::ActiveOnly, all);
    return all;
}

template <class T>
T* Scenes::FindFirst() {
    for (const SceneObject* root : AllRoots())
        if (T* found = root->GetBelow<T>()) return found;
    return nullptr;
}

}  // namespace engine
