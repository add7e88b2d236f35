// Components of which there is one, on an object of its own that outlives every scene.
#pragma once

#include <string>

#include "engine/scene/scenes.h"

namespace game {

using namespace engine;

// The one there is, or a new one on the object of that name, which is made when it is missing. Null only when
// the program ends.
template <class T>
Ref<T> FindOrKeep(const std::string& name) {
    static Ref<T> instance;
    if (instance) return instance;
    if ((instance = Scenes::FindFirst<T>())) return instance;
    SceneObject* home = Scenes::Find(name);
    if (!home) home = SceneObject::Create(name);
    if (!home) return nullptr;
    Scenes::Keep(home);
    return instance = home->Add<T>();
}

}  // namespace game
