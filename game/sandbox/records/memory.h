// What the parts of a thing keep in its record, each under a key of its own. How they use it is told on top
// of game/sandbox/objects/i_object_serializable.h.
#pragma once

#include "engine/scene/scene_object.h"
#include "game/sandbox/records/extensions.h"

namespace game::Sandbox {

// The record of the thing to which an object belongs. Fails when it belongs to none.
SandboxObjectDataT& RecordOf(const SceneObject& part);

// "Bulb_Sandbox.Lamp": the component's object and type, and what else tells its values apart.
std::string MemoryKey(const Component& part, std::string_view suffix = {});

inline void Remember(const Component& part, ExtraValue value, std::string_view suffix = {}) {
    Extensions::UpdateExtraData(RecordOf(part.object()), MemoryKey(part, suffix), std::move(value));
}
// Nothing when it never kept anything.
template <class T>
std::optional<T> Recall(const Component& part, std::string_view suffix = {}) {
    return Extensions::GetExtraData<T>(RecordOf(part.object()), MemoryKey(part, suffix));
}
// The same for the name of a file. Nothing also when it could lead elsewhere, as in a damaged record.
std::optional<std::string> RecallFileName(const Component& part);

// What the part keeps has changed: asks the whole thing, and writes that down within a second. Fails when the
// part stands neither on the thing itself nor on one of its slots, where it would never be asked.
void Save(const Component& part);

}  // namespace game::Sandbox
