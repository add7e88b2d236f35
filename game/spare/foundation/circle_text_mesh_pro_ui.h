// Bends a line of text along a circle.
#pragma once

#include <vector>

#include "engine/ui/text.h"

namespace game {

using namespace engine;

// Sits beside the text, which it shows letter by letter in its place.
class CircleTextMeshProUI final : public Component {
 public:
    // Of the circle. Less than 0 bends the line down at its middle, and 0 leaves it straight.
    int radius = 100;
    // How far apart the letters are along the circle; 1 is as on the line.
    float spaceCoff = 1;

    FIELDS(radius, spaceCoff)

    void OnLateFrame() override;

 private:
    void Place(size_t number, const Text& whole, std::string_view letter, float x);

    std::vector<Ref<Text>> letters_;
};

}  // namespace game
