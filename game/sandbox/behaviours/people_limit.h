// Keeps a page from filling up with people: when one more is put down, another one goes back into the cart.
#pragma once

#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

// The cart in which people and pets wait, as far as it concerns the world.
class IPeopleCart {
 public:
    virtual ~IPeopleCart() = default;
    virtual SandboxObject& cart() = 0;
    // Lists all who are not in the world.
    virtual void InitHumanAndPetList() = 0;
    // Lists a person last. They come to lie there as if they always had.
    virtual void TakeBack(SandboxObject& person) = 0;

    // That of the page; null when it has none.
    static inline Ref<IPeopleCart> instance;
};

class PeopleLimit {
 public:
    // Called when somebody was put down, who stays.
    static void Keep(SandboxObject& justPutDown);
};

}  // namespace game::Sandbox
