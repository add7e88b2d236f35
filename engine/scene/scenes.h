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
};

// A load or unload under way. A routine can wait for it.
class SceneChange final : public Object {
public:
    bool done() const;
    // Did it come through? A scene that is missing or broken is logged, and the old ones stay.
    bool failed() const;
};

class Scenes {
public:
    // Makes an empty scene and makes it the active one, at once.
    static Scene* CreateEmpty(std::string name);

    // Loads a scene by name at the end of the frame, in place of all others: these go first, with their hooks, and are
    // told as unloaded. Then the new one is active, its creation hooks run, and it is told as loaded.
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

    // The first active object of that name (or path) in all scenes, kept ones included; null when there is none.
    static SceneObject* Find(std::string_view nameOrPath);

    // All active components of a type in all scenes, kept ones included, in tree order.
    template <class T>
    static std::vector<T*> FindAll();
    template <class T>
    static T* FindFirst();

    static Event<Scene&>& OnLoaded();
    static Event<Scene&>& OnUnloaded();
};

}  // namespace engine
