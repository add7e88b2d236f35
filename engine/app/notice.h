// Words on the screen while there is no game yet.
#pragma once

#include <string>

namespace engine {

// Opens a small window that says why the game can't start, until it is closed or touched. Without a display
// it does nothing.
void ShowNotice(const std::string& title, const std::string& words);

}  // namespace engine
