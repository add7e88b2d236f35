// What is kept of a thing between two days.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/fields.h"

namespace game::Sandbox {

using namespace engine;

// How a thing came into the world.
enum class CreatedType : int8_t {
    // Not at all yet: it is never saved.
    None,
    // It stands in the scene's own file.
    Scene,
    // It is in the world that the game comes with.
    Preset,
    // It was made while the child played.
    New
};
ENUM_NAMES(CreatedType, None, Scene, Preset, New)

// A value that a component keeps, with the name of its type.
struct ExtraDataT {
    std::string Key, Vtype, Str;
    int32_t Index = 0;
    float Single = 0;
    Vec3 Pos{0, 0, 0};
    bool Toggle = false;
    std::vector<std::string> List;

    bool operator==(const ExtraDataT&) const = default;
};

// The place in another thing where it lies. Empty texts mean none.
struct SandboxSlotDataT {
    std::string ObjId, SlotId, BehaviourType;
    // In milliseconds since 1970.
    int64_t Timestamp = 0;

    bool operator==(const SandboxSlotDataT&) const = default;
};

struct SandboxObjectDataT {
    // Made of path, birth place and number; see Extensions::UpdateObjectId.
    std::string ObjectId;
    std::string Path, Variety;
    // Whose file holds the record.
    std::string BirthPlace;
    int32_t Number = 0;
    bool Serializable = false;
    Sandbox::CreatedType CreatedType = Sandbox::CreatedType::None;
    // Which page the thing is on.
    std::string CurrentPlace;
    // What lies in its slots.
    std::vector<std::string> SlotObjects;
    std::vector<ExtraDataT> ExtraDatas;
    SandboxSlotDataT BelongSlotInfo;
    std::optional<Vec2> LocalPosition = Vec2(0, 0);
    // False while a list keeps it: the page does not make it again then.
    bool Deserializable = true;
    // Its place in the list.
    double ListPriority = 0;
    bool IsDestroyed = false;

    bool operator==(const SandboxObjectDataT&) const = default;
};

// Files, live things and the queue of what is to be written share records.
using SandboxObjectDataPtr = std::shared_ptr<SandboxObjectDataT>;

}  // namespace game::Sandbox
