// What hides a gift: a tap leaves the gift in its place, or in the hand that held it.
#pragma once

#include <string>

#include "engine/scene/scene_object.h"
#include "game/sandbox/objects/i_object_serializable.h"

namespace game::Sandbox {

using namespace engine;

// Stands on the ball's "Main".
class ClickSlotSeagullBall : public Component, public IObjectSerializable {
 public:
    // The template of what is in it. A ball in which there is nothing bounces.
    std::string giftPrefab;

    FIELDS(giftPrefab)

    virtual void OnClickBall();

    void OnFirstFrame() override;
    void Serialize() override;
    void Deserialize() override;
};

// The same for a box.
class ClickSlotGiftBox final : public ClickSlotSeagullBall {};

}  // namespace game::Sandbox
