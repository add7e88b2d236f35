#include "game/sandbox/records/memory.h"

#include <algorithm>
#include <cctype>

#include <fmt/format.h>

#include "engine/base/fail.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

SandboxObjectDataT& RecordOf(const SceneObject& part) {
    return part.NeedAbove<SandboxObject>().objectSerializeInfo();
}

std::string MemoryKey(const Component& part, std::string_view suffix) {
    return fmt::format("{}_{}{}", part.object().name(), part.typeName(), suffix);
}

std::optional<std::string> RecallFileName(const Component& part) {
    std::optional<std::string> name = Recall<std::string>(part);
    const auto isPlain = [](unsigned char letter) {
        return letter < 0x80 && (std::isalnum(letter) || letter == '_');
    };
    if (!name || name->empty() || !std::ranges::all_of(*name, isPlain)) return {};
    return name;
}

void Save(const Component& part) {
    auto& thing = part.object().NeedAbove<SandboxObject>();
    const auto isThere = [&](const SandboxComponent* each) { return &each->object() == &part.object(); };
    if (!isThere(&thing) && std::ranges::none_of(thing.slots(), isThere))
        Fail("{} is never asked what it keeps: it stands on no slot of {}", part.Describe(),
             thing.object().name());
    thing.Save();
}

}  // namespace game::Sandbox
