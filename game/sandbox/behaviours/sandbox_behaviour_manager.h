// Where behaviours come from: SandboxBehaviourManager::GetBehaviour<SandboxBehaviourHold>(hand, cup).
#pragma once

#include <vector>

#include "game/sandbox/behaviours/sandbox_behaviour.h"

namespace game::Sandbox {

class SandboxBehaviourManager {
 public:
    // The one of that kind for that slot and thing. Null when they don't go together.
    template <class T>
    static T* GetBehaviour(SandboxSlot& receiver, SandboxObject& giver) {
        return static_cast<T*>(GetBehaviour(BehaviourType::Of<T>(), receiver, giver));
    }
    static SandboxBehaviour* GetBehaviour(BehaviourType& type, SandboxSlot& receiver, SandboxObject& giver);

    // All of that kind, in the order in which they were made.
    static std::vector<SandboxBehaviour*> GetBehaviours(BehaviourType& type);
    static std::vector<SandboxBehaviour*> GetReceiverBehaviours(BehaviourType& type,
                                                                const SandboxSlot& receiver);
    static std::vector<SandboxBehaviour*> GetGiverBehaviours(BehaviourType& type, const SandboxObject& giver);

    // Drops those that have to do with a thing that goes, or all, without ending them.
    static void Forget(const SandboxObject& obj);
    static void Clear();
};

}  // namespace game::Sandbox
