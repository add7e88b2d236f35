// Tissues wipe faces clean. They come out of a box, and are as good as new when they are put back into it.
#pragma once

#include <vector>

#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class CustomActionAfterDragTissue final : public Component, public ICustomActionDrag {
 public:
    // What it looks like dry, wet and crumpled.
    Ref<SceneObject> Wry, Wet, Crease;
    FIELDS(Wry, Wet, Crease)

    // Unseen while it lies in the box.
    HEARS(StartCustomActionDrag)
    void PutIntoBox();
};

// The tissues lie in the slot "Container".
class CustomActionAfterPlaceTissueBox final : public Component, public ICustomActionAfterPlace {
 public:
    // What sticks out of the box while several lie in it.
    std::vector<Ref<SceneObject>> TissueParts;
    FIELDS(TissueParts)

    void CheckTissueCount();

    void OnFirstFrame() override;
    HEARS(StartCustomActionAfterPlace)
    HEARS(EndCustomActionAfterPlace)
};

}  // namespace game::Sandbox
