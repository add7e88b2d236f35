// What can be done with the record of a thing.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "game/sandbox/records/sandbox_object_data.h"

namespace game::Sandbox {

// A value that components keep. What else a file holds reads as none of them.
using ExtraValue =
    std::variant<std::monostate, int, std::string, float, Vec3, Vec2, bool, std::vector<std::string>>;

class Extensions {
 public:
    // --- Ids, like "Props/Cup_P003_-2"

    // Brings ObjectId up to date, and answers it.
    static const std::string& UpdateObjectId(SandboxObjectDataT& record);
    static bool IsSameID(const SandboxObjectDataT& a, const SandboxObjectDataT& b);
    // The birth place that an id names; empty when it names none.
    static std::string_view BirthPlaceOf(std::string_view objectId);
    // What people call a thing in statistics: "Npc003" for ".../Npc003.prefab_Human_3".
    static std::string TemplateName(SandboxObjectDataT& record);

    // copyAll: also path, variety and whether it may be saved, which otherwise stay the target's own.
    static void CopyFrom(SandboxObjectDataT& target, const SandboxObjectDataT& source, bool copyAll);

    // --- What components keep, each under a key of its own

    static void UpdateExtraData(SandboxObjectDataT& record, std::string_view key, ExtraValue value);
    // Nothing when there is none of that key and type.
    template <class T>
    static std::optional<T> GetExtraData(const SandboxObjectDataT& record, std::string_view key) {
        const ExtraValue value = GetExtraData(record, key);
        const T* found = std::get_if<T>(&value);
        return found ? std::optional(*found) : std::nullopt;
    }
    static ExtraValue GetExtraData(const SandboxObjectDataT& record, std::string_view key);

    // --- What holds it

    static bool IsEmptyBelongSlotInfo(const SandboxObjectDataT& record);
    static void ClearBelongSlotInfo(SandboxObjectDataT& record) { record.BelongSlotInfo = {}; }
};

}  // namespace game::Sandbox
