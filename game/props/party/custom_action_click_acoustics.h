// The party's loudspeaker: a tap turns the stage's music on and off. It goes with the stage's look.
#pragma once

#include "engine/drawing/sprite_renderer.h"
#include "game/sandbox/objects/i_object_serializable.h"
#include "game/sandbox/objects/sandbox_slot.h"

namespace game {

using namespace engine;

class CustomActionClickAcoustics final : public Component, public Sandbox::IObjectSerializable {
 public:
    Ref<SpriteRenderer> sprite;
    Ref<Sandbox::SandboxSlot> m_slot;

    FIELDS(sprite, m_slot)

    // The stage that is chosen, from 0 on. What is set is kept, too.
    int CurrentIndex() const { return currentIndex; }
    void CurrentIndex(int index);

    void OnCreate() override;
    void OnFirstFrame() override;
    void Serialize() override;
    void Deserialize() override;

 private:
    void Show(int index);
    std::string key() const;

    int currentIndex = 0;
};

}  // namespace game
