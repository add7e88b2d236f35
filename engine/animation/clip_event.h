// What a clip calls on its way.
#pragma once

#include <string>

#include "engine/base/value.h"

namespace engine {

// Calls the operation of that name on all components of the animator's object.
struct ClipEvent {
    // In seconds. One that lies beyond the clip's end comes at its end.
    float time = 0;
    std::string call;
    Value constant;
};

// Reads [0.5, "Callback", "chew"]; throws when it is something else.
ClipEvent ReadClipEvent(const Value& value);

}  // namespace engine
