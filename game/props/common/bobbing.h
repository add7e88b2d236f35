// Water rocks all that is in it, each thing in its own time. That goes on where it was when the page opens
// again.
#pragma once

#include <vector>

#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class Bobbing {
 public:
    void Add(SandboxObject& swimmer);
    void Remove(const SandboxObject& swimmer);
    // Called each frame. Some swim to and fro, unless the water only moves up and down.
    void Step(SandboxObject& water, bool onlyUpAndDown) const;

 private:
    std::vector<Ref<SandboxObject>> _upDownObjects;
};

}  // namespace game::Sandbox
