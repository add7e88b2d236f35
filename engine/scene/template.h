// A tree of objects kept in a file, from which any number of copies can be made.
#pragma once

#include <memory>
#include <string>

#include "engine/scene/scene_object.h"
#include "engine/storage/resources.h"

namespace engine {

class Blueprint;

class Template final : public Asset {
 public:
    explicit Template(Blueprint blueprint);
    ~Template() override;

    // Makes a copy under a parent, or as a root of the active scene. The whole tree stands, with all fields
    // set, before the first creation hook runs; all of them run within the call. The copy bears the
    // template's exact name. Null, with a log line, where nothing can be created.
    SceneObject* Make(SceneObject* parent = nullptr) const;

    // What it is made of, for templates and scenes that contain it.
    const Blueprint& blueprint() const { return *blueprint_; }

 private:
    std::unique_ptr<const Blueprint> blueprint_;
};

}  // namespace engine
