// A building of the main map, that leads into its page.
#pragma once

#include "engine/motion/routine.h"
#include "engine/scene/component.h"
#include "game/foundation/page_number.h"

namespace game::P001 {

using namespace engine;

// It stands on an object that is a button.
class P001Building final : public Component {
 public:
    // Where it leads; None is nowhere.
    PageNumber pageNumber = PageNumber::None;

    FIELDS(pageNumber)

    void OnFirstFrame() override;

 private:
    // Stretches, so that the child sees which one it chose, and opens its page.
    Routine Enter();
};

}  // namespace game::P001
