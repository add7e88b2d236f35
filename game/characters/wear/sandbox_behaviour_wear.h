// Somebody wears a thing: a suit, a hat, wings, face paint. What they wore there before lands beside them.
#pragma once

#include "engine/base/event.h"
#include "game/sandbox/behaviours/lasting_behaviour.h"

namespace game::Sandbox {

class SandboxBehaviourWear final : public LastingBehaviour {
 public:
    // A person got this to wear, there. What they wore already yesterday does not count.
    static inline Event<SandboxObject&, SandboxSlot&> onDressed;

    bool Filt() const override;
    bool IsEnabled() const override;
    bool Overlap() const override;

 protected:
    void OnStart(const BehaviourArgs* args) override;
    void OnArrive() override;
    void OnEnd() override;
    void Deserialize() override;

 private:
    struct Kind;
    const Kind& kind() const;
    // A person, not a dummy?
    bool isOnPerson() const;

    // Changes how the wearer looks, within so many seconds.
    void PutOn(float seconds);
    void PutOnSuit();
    void PutOnShoes();
    void PutOnHairroll();
    void ShowHair(bool shown) const;
    // Throws out what was worn there before.
    void TakeOffOldOne();
    // Worn things look like parts of their wearer; others like things of their own.
    void LookLikeAThing() const;
    Routine WearAgain();
    void Track() const;
};

}  // namespace game::Sandbox
