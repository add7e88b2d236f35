#include "tests/game/sandbox/behaviours/ear.h"

#include <string_view>
#include <utility>

namespace game::Sandbox {

COMPONENT(Ear, "Test.Ear");

std::string Ear::Heard(const SandboxObject& by) {
    return std::exchange(by.object().GetOrAdd<Ear>()->heard_, {});
}

void Ear::Hear(std::string hook, const SandboxBehaviour& behaviour) {
    constexpr std::string_view common = "CustomAction";
    hook.erase(hook.find(common), common.size());
    if (!heard_.empty()) heard_ += ' ';
    heard_ += hook;
    if (behaviour.isDeserializing()) heard_ += '+';
}

}  // namespace game::Sandbox
