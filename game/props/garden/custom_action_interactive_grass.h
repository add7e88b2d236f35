// Tall grass that parts over a hiding place, and closes again.
#pragma once

#include <vector>

#include "game/props/common/switch_active_child.h"
#include "game/sandbox/objects/sandbox_slot.h"

namespace game::Sandbox {

// Its slot "Container" is the hiding place.
class CustomActionInteractiveGrass final : public Component {
 public:
    struct GrassInfo {
        // What moves, from where it stands to that point and back.
        Ref<SceneObject> grass, closePoint;
        Vec3 openPosition{0, 0, 0}, closePosition{0, 0, 0};

        FIELDS(grass, closePoint)
    };

    // Shows "Open" or "Close".
    Ref<SwitchActiveChild> swithcer;
    std::vector<GrassInfo> grassInfos;

    FIELDS(swithcer, grassInfos)

    void SetGrassPosition(bool isOpen) const;

    void OnCreate() override;

 private:
    void OnSwitch(int index);
};

}  // namespace game::Sandbox
