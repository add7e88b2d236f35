// Fills the panel with the game's own buttons, and shows it when F4 is pressed or four fingers are down.
#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace engine {
class Texture;
}

namespace game::DebugTools {

using namespace engine;

class AddDebugButtons final : public Component {
 public:
    void OnFirstFrame() override;
    void OnFrame() override;

 private:
    void AddTestTextures(int count);

    // They only take memory.
    std::vector<Ref<Texture>> testTextures;
};

}  // namespace game::DebugTools
