// Lists again what a slot held, in the order in which it stood there. The things themselves come with their
// rows.
#pragma once

#include "engine/scene/component.h"
#include "game/sandbox/objects/i_object_serializable.h"

namespace game::Sandbox {

using namespace engine;

class SandboxScrollListSerializable final : public Component, public IObjectSerializable {
 public:
    void Serialize() override {}
    void Deserialize() override;
};

}  // namespace game::Sandbox
