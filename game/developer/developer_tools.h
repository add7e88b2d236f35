// What only developers may reach, for a child would erase or break something with it: ./play --developer
#pragma once

namespace game {

class DeveloperTools {
 public:
    // Makes them, for all scenes.
    static void Open();
};

}  // namespace game
