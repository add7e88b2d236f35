// Which release of the game this is.
#pragma once

#include <string_view>

namespace game {

// Changed by a release and by nothing else: a new version makes the game begin anew, without what the child
// has made.
inline constexpr std::string_view releaseVersion = "1.0.0";

}  // namespace game
