// The home button of a page: it leads to the main map, and from there to the first page.
#pragma once

#include "engine/scene/component.h"

namespace game {

using namespace engine;

class Homebtn final : public Component {
 public:
    // Shows the house, or else the arrow that the main map has.
    void SetStyle(bool isDefault);

    void OnFirstFrame() override;

 private:
    void GoHome();
};

}  // namespace game
