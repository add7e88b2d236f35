// A thing that a child can play with, and the places in it where other things go.
#pragma once

#include <string>

#include "engine/scene/component.h"

namespace game::Sandbox {

using namespace engine;

class SandboxSlot;

class SandboxObject final : public Component {
 public:
    // Its kind, like "Adult" or "HairMachine".
    std::string variety;
    // The place in another thing that holds it, or null.
    Ref<SandboxSlot> belongSlot;

    FIELDS(variety, belongSlot)
};

class SandboxSlot final : public Component {
 public:
    // Whose place it is.
    Ref<SandboxObject> sandboxObject;

    FIELDS(sandboxObject)
};

}  // namespace game::Sandbox
