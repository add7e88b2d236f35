// Whether there is a network at all.
#pragma once

#include <optional>

namespace engine {

// Is the machine connected to anything but itself? Cheap enough to ask at any time; no server is asked.
bool IsNetworkReachable();
// For tests: from now on this is the answer, until the machine is asked again.
void IsNetworkReachable(std::optional<bool> answer);

}  // namespace engine
