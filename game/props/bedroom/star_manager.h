// The first lipstick, the first hair dye and the first face paint of a run each let a star drop, which flies
// away when it is tapped.
#pragma once

#include "engine/base/event.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class StarManager final : public Component {
 public:
    // Null only when the program ends.
    static Ref<StarManager> instance();

    // What was used, and where on somebody.
    Event<SandboxObject&, SandboxSlot&> useLipstick, useHairdye, wearFacePainting;

    void OnCreate() override;

 private:
    void FirstUseOrWearThing(const SandboxObject& giver, const SandboxSlot& receiver);
    static void Fly(SceneObject& star);
};

}  // namespace game::Sandbox
