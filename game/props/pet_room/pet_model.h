// A cloth dog that wears what pets wear.
#pragma once

#include "engine/scene/scene_object.h"
#include "game/sandbox/objects/interfaces.h"

namespace game::Sandbox {

class PetModel final : public Component, public IPet {
 public:
    const std::string& key() const override { return object().name(); }
    Grade grade() const override { return Adult; }
    bool CanEat() const override { return false; }
    std::string dragSound() const override { return {}; }
    std::string fallSound() const override { return {}; }
    std::string voice() const override { return {}; }
    std::optional<Placement> PlaceFor(std::string_view decoration) const override;
};

}  // namespace game::Sandbox
