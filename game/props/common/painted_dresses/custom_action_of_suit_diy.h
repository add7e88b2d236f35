// A dress that the child has painted shows the same picture tomorrow.
#pragma once

#include "engine/motion/routine.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

using namespace engine;

class CustomActionOfSuitDiy final : public Component, public IObjectSerializable {
 public:
    void Serialize() override;
    void Deserialize() override;

 private:
    Routine Show(int dress);
};

}  // namespace game::Sandbox
