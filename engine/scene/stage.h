// Behind the scenes: how trees of objects are built asleep, woken, and taken away. For the engine only.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "engine/base/event.h"

namespace engine {

class Component;
class Scene;
class SceneChange;
class SceneObject;

class Stage {
 public:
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
    // All scenes. Never destroyed: what it holds ends with the program.
    static State& state();

    // Makes an object that sleeps, with all that is put below it: no hook runs there before Wake. Without a
    // parent it becomes a root of the active scene. Null, with a log line, where nothing can be created.
    static SceneObject* CreateAsleep(std::string name, SceneObject* parent);
    // The same as a root of a scene that is being read.
    static SceneObject* CreateAsleep(std::string name, Scene& scene);

    // Wakes what was created asleep. All of it counts as active before the first hook runs; then come the
    // creation and enabled hooks, parents before children, components in the order in which they were added.
    static void Wake(std::span<SceneObject* const> tops);

    // Takes objects away now, with all that stands below them: disabled hooks, destruction hooks, then Refs
    // read null.
    static void End(std::span<SceneObject* const> tops);
    static void End(Component& component);

    // Does what scenes were asked to do since the last time.
    static void ChangeScenes();
    // Tells the end, then takes all away, kept roots last. Nothing can be created from the first moment on.
    static void Quit();
    // Forgets all objects and scenes. No hook runs.
    static void Reset();

    // Grows whenever something comes, goes or moves in the tree, and when a component begins or ceases to
    // run. What was worked out from the tree holds until then.
    static inline uint64_t arrangement = 0;

 private:
    static SceneObject* FindAwakeChild(const std::vector<SceneObject*>& parents);
    static bool Load(const std::string& name, bool alone);
    static void Unload(std::vector<Scene*> scenes);
    static void Clear(const std::vector<Scene*>& scenes);
    // Makes it as if no hook had ever run there, so that none follows.
    static void Silence(SceneObject& top);
};

}  // namespace engine
