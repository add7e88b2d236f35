// Something that keeps a part of itself on the graphics card.
#pragma once

#include "engine/base/listed.h"

namespace engine {

class OnCard {
 public:
    OnCard();
    virtual ~OnCard() = default;

 protected:
    // Takes back what would be lost: the card closes. It may go there again when the next one opens.
    virtual void LeaveCard() = 0;

 private:
    Listed<OnCard> listed_{this};
};

}  // namespace engine
