// Shows one of its children at a time: a lamp that is on or off, a box that is open or closed. The child
// finds it so tomorrow. It stands on a slot, or on the thing itself.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/scene_object.h"
#include "game/sandbox/objects/i_object_serializable.h"

namespace game::Sandbox {

using namespace engine;

class SwitchActiveChild final : public Component, public IObjectSerializable {
 public:
    int currentIndex = 0;
    // It shows another one now.
    Event<int> onSwitch;

    FIELDS(currentIndex)

    int childCount() const { return object().childCount(); }
    // Goes on to the next one.
    void Switch();
    // Shows that one; none when there is no such child.
    void SwitchChild(int index);

    void OnFirstFrame() override;
    void Serialize() override;
    void Deserialize() override;
};

}  // namespace game::Sandbox
