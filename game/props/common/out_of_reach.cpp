#include "game/props/common/out_of_reach.h"

namespace game::Sandbox {

OutOfReach::OutOfReach(SandboxObject& thing, const Component& holder) : thing_(thing), holder_(&holder) {
    thing.interactiveLockers.insert(holder_);
    // A drag asks the lockers only of the slot in which the thing lies.
    thing.mainSlot()->eventCollider()->enabled(false);
}

OutOfReach::~OutOfReach() {
    if (!thing_) return;
    thing_->interactiveLockers.erase(holder_);
    if (thing_->mainSlot()) thing_->mainSlot()->eventCollider()->enabled(true);
}

}  // namespace game::Sandbox
