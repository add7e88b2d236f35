#pragma once

#include <string>

namespace game::Sandbox {

class SandboxObject;

// Tells the makers that a child has brought one thing to another: soap to a pet, food to the chocolate.
void TrackInteract(const SandboxObject& thing, const std::string& other);

}  // namespace game::Sandbox
