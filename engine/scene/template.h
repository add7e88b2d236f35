// A tree of objects kept in a file, from which any number of copies can be made.
#pragma once

#include <string>

#include "engine/scene/scene_object.h"
#include "engine/storage/resources.h"

namespace engine {

class Template final : public Asset {
public:
    // Makes a copy under a parent, or as a root of the active scene. The whole tree stands, with all fields set, before
    // the first creation hook runs; all of them run within the call. The copy bears the template's exact name.
    SceneObject* Make(SceneObject* parent = nullptr) const;
};

}  // namespace engine
