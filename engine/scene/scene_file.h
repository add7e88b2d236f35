// Scenes as files of the package.
#pragma once

#include <string_view>

namespace engine {

class Scene;

// Fills an empty scene from the file of that name: all objects stand with their fields set, and all of them
// sleep (see Stage). False, with a log line, when the file is missing or broken.
bool ReadScene(std::string_view name, Scene& into);

}  // namespace engine
