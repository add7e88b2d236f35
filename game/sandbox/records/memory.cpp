#include "game/sandbox/records/memory.h"

#include <fmt/format.h>

#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

SandboxObjectDataT& RecordOf(const SceneObject& part) {
    return part.NeedAbove<SandboxObject>().objectSerializeInfo();
}

std::string MemoryKey(const Component& part, std::string_view suffix) {
    return fmt::format("{}_{}{}", part.object().name(), part.typeName(), suffix);
}

}  // namespace game::Sandbox
