// The waves around somebody who is in the water, which hide what is below them.
#pragma once

#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class WaterWave final : public Component {
 public:
    // Who swims. The waves go with them.
    SandboxObject* targetObj() const { return targetObj_.get(); }
    void targetObj(SandboxObject& obj);
    // How wide the waves are, and how deep the water hides things.
    void SetSize(Vec2 size);

    void OnCreate() override;
    void OnFrame() override;

 private:
    Ref<SandboxObject> targetObj_;
    bool hadTarget_ = false;
};

}  // namespace game::Sandbox
