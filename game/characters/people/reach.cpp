#include "game/characters/people/reach.h"

#include "game/characters/face/animator_hash_ids.h"
#include "game/sandbox/objects/sandbox_slot.h"

namespace game::Sandbox {

void Reach(Animator& animator, const SandboxSlot& hand, bool reaches) {
    const std::string& name = hand.object().name();
    if (name == "HandL") animator.SetBool(Characters::AnimatorHashIDs::handLTakingBool, reaches);
    if (name == "HandR") animator.SetBool(Characters::AnimatorHashIDs::handRTakingBool, reaches);
}

}  // namespace game::Sandbox
