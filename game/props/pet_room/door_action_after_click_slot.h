// A door. Once it is open, a tap leads to another page.
#pragma once

#include "engine/scene/scene_object.h"
#include "game/foundation/page_number.h"

namespace game::Sandbox {

using namespace engine;

// Stands on the slot that is tapped.
class DoorActionAfterClickSlot final : public Component {
 public:
    PageNumber pageNumber = PageNumber::None;
    // Is shown while the door is open.
    Ref<SceneObject> openGo;

    FIELDS(pageNumber, openGo)

    void OnFirstFrame() override;

 private:
    Routine GoThrough();
};

}  // namespace game::Sandbox
