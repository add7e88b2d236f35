// A pet wears a necklace, glasses or a hat.
#pragma once

#include "game/sandbox/behaviours/lasting_behaviour.h"
#include "game/sandbox/objects/interfaces.h"

namespace game::Sandbox {

class SandboxBehaviourPetWear final : public LastingBehaviour {
 public:
    bool Filt() const override;
    bool Overlap() const override;

    void Deserialize() override;

 protected:
    void OnStart(const BehaviourArgs* args) override;
    void OnArrive() override;
    void OnEnd() override;

 private:
    // Into the slot; answers how it lies there.
    IPet::Placement PutOn();
    // Lets fall what the pet wore there before.
    void TakeOffOldOne();
    // Glasses look different on some faces.
    void ShowGlasses(std::string_view folder);
};

}  // namespace game::Sandbox
