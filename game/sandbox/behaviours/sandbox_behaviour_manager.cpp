#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"

#include <algorithm>

namespace game::Sandbox {

namespace {

uint64_t KeyOf(const SandboxSlot& receiver, const SandboxObject& giver) {
    return uint64_t{receiver.id()} << 32 | giver.id();
}

template <class Matches>
std::vector<SandboxBehaviour*> Collect(const BehaviourType& type, const Matches& matches) {
    std::vector<SandboxBehaviour*> found;
    for (const auto& [key, behaviour] : type.live)
        if (matches(*behaviour)) found.push_back(behaviour);
    std::ranges::sort(found, {}, &SandboxBehaviour::id);
    return found;
}

}  // namespace

SandboxBehaviour* SandboxBehaviourManager::GetBehaviour(BehaviourType& type, SandboxSlot& receiver,
                                                        SandboxObject& giver) {
    const uint64_t key = KeyOf(receiver, giver);
    if (const auto found = type.live.find(key); found != type.live.end()) return found->second;

    if (!type.prototype) type.prototype = type.make();
    type.prototype->receiver_ = receiver;
    type.prototype->giver_ = giver;
    if (!type.prototype->Filt()) return nullptr;

    SandboxBehaviour* behaviour = type.make();
    behaviour->type_ = &type;
    behaviour->receiver_ = receiver;
    behaviour->giver_ = giver;
    return type.live[key] = behaviour;
}

std::vector<SandboxBehaviour*> SandboxBehaviourManager::GetBehaviours(BehaviourType& type) {
    return Collect(type, [](const SandboxBehaviour&) { return true; });
}

std::vector<SandboxBehaviour*> SandboxBehaviourManager::GetReceiverBehaviours(BehaviourType& type,
                                                                              const SandboxSlot& receiver) {
    return Collect(type, [&](const SandboxBehaviour& each) { return each.receiver_ == &receiver; });
}

std::vector<SandboxBehaviour*> SandboxBehaviourManager::GetGiverBehaviours(BehaviourType& type,
                                                                           const SandboxObject& giver) {
    return Collect(type, [&](const SandboxBehaviour& each) { return each.giver_ == &giver; });
}

void SandboxBehaviourManager::Forget(const SandboxObject& obj) {
    for (BehaviourType* type : BehaviourType::all())
        std::erase_if(type->live, [&](const auto& entry) {
            SandboxBehaviour& behaviour = *entry.second;
            const SandboxSlot* receiver = behaviour.receiver_.get();
            const bool concerned = behaviour.giver_ == &obj || !receiver || receiver->sandboxObject() == &obj;
            if (concerned) Bury(behaviour);
            return concerned;
        });
}

void SandboxBehaviourManager::Clear() {
    for (BehaviourType* type : BehaviourType::all()) {
        for (const auto& entry : type->live) Bury(*entry.second);
        type->live.clear();
    }
}

}  // namespace game::Sandbox
