// What a prop moves by itself, or what is busy, can't be touched meanwhile: neither a tap nor a second finger
// reaches it.
//
//     Routine Frog::Swallow(Ref<SandboxObject> fly) {
//         const OutOfReach inTheAir(*fly, *this);
//         co_await JumpTo(fly->object(), mouth, 1, 1, 0.5f);
//     }
#pragma once

#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

// For as long as this lives. However the routine ends that has it, the thing can be touched again.
class OutOfReach {
 public:
    OutOfReach(SandboxObject& thing, const Component& holder);
    ~OutOfReach();
    OutOfReach(const OutOfReach&) = delete;

 private:
    Ref<SandboxObject> thing_;
    const Component* holder_;
};

}  // namespace game::Sandbox
