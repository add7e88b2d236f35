// Whether there is a network at all.
#pragma once

namespace engine {

// Is the machine connected to anything but itself? Cheap enough to ask at any time; no server is asked.
bool IsNetworkReachable();

}  // namespace engine
