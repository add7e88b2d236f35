// Keeps the text beside it within its rectangle, whatever a server calls its games.
#pragma once

#include <string>

#include "engine/scene/component.h"

namespace engine {
class Text;
}

namespace game {

using namespace engine;

// A long text gets smaller letters. One that is too long for these as well ends in "…".
class FittingText final : public Component {
 public:
    // As small as its letters may get.
    float smallest = 30;

    FIELDS(smallest)

    void OnCreate() override;
    void OnLateFrame() override;

 private:
    void Fit(Text& label) const;

    // The size of its letters when there is room.
    float size_ = 0;
    // What was fitted last.
    std::string shown_;
};

}  // namespace game
