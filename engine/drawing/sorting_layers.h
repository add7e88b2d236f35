// The sorting layers: all of one is drawn before anything of the next.
#pragma once

#include <string>
#include <vector>

namespace engine {

class SortingLayers {
 public:
    // In the order in which they are drawn.
    static const std::vector<std::string>& names();
    // A game may list its own, before it makes anything that draws. "Default" must be among them.
    static void names(std::vector<std::string> names);

    // How many places a layer comes after "Default"; negative when it comes before. An unknown one is logged
    // and counts as "Default".
    static int Find(const std::string& name);
    static const std::string& NameOf(int place);
};

}  // namespace engine
