// A potion, known by the sign on its bottle: it makes ugly or beautiful, grown up or a child, a mermaid or a
// human. Pets only sparkle.
#pragma once

#include <set>
#include <string>

#include "engine/scene/scene_object.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Characters {
class DeployersGenerator;
}

namespace game::Sandbox {

using namespace engine;

// Stands on the bottle's root, whose name ends with the potion's number.
class CustumActionAfterDragMagicPotions final : public Component,
                                                public ICustomActionDrag,
                                                public ICustomActionContact {
 public:
    // How it sounds to become beautiful, a pig and a frog.
    std::string magictransformSoundEventName, disfigureSoundEventName, flySoundEventName;
    // It is off while the bottle is carried.
    Ref<SceneObject> bottleCapGO;

    FIELDS(magictransformSoundEventName, disfigureSoundEventName, flySoundEventName, bottleCapGO)

    HEARS(StartCustomActionDrag)
    HEARS(EndCustomActionDrag)
    HEARS(EnterCustomActionContact)

 private:
    void WorkOn(const Characters::DeployersGenerator& person) const;

    // Whom the statistics know of already, since it was picked up.
    std::set<std::string> _receivers;
};

}  // namespace game::Sandbox
