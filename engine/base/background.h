// Work that goes on beside the frames, on a thread of its own.
#pragma once

#include <functional>
#include <stop_token>

namespace engine {

// Starts it. When the program ends, or when what this gives back asks for it, the token tells the work to
// stop. It must do so soon, because the end of the program waits for it. It may throw nothing.
std::stop_source RunInBackground(std::function<void(std::stop_token)> work);

}  // namespace engine
