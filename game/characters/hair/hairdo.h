// New hair for somebody, with what is seen and heard of it.
#pragma once

#include <string_view>

#include "game/sandbox/objects/sandbox_object.h"

namespace game::Characters {

struct Hairdo {
    // They drop to the floor, if the person wears any.
    static void TakeOffCurlers(const Sandbox::SandboxObject& person);
    // It has the colour of the old one. The sparkles appear at a place of the world.
    static void Change(const Sandbox::SandboxObject& person, int hairIndex, std::string_view sparkles,
                       engine::Vec2 at);
};

}  // namespace game::Characters
