#include "game/sandbox/records/extensions.h"

#include <algorithm>

#include <fmt/format.h>

namespace game::Sandbox {

namespace {

// In the order of ExtraValue. Files name the types so.
constexpr std::string_view typeNames[] = {"",        "Int32",   "String",  "Single",
                                          "Vector3", "Vector2", "Boolean", "List`1"};

}  // namespace

const std::string& Extensions::UpdateObjectId(SandboxObjectDataT& record) {
    // While it is right it stays where it is: callers hold on to it.
    std::string id = fmt::format("{}_{}_{}", record.Path, record.BirthPlace, record.Number);
    if (record.ObjectId != id) record.ObjectId = std::move(id);
    return record.ObjectId;
}

bool Extensions::IsSameID(const SandboxObjectDataT& a, const SandboxObjectDataT& b) {
    return a.Path == b.Path && a.BirthPlace == b.BirthPlace && a.Number == b.Number;
}

std::string_view Extensions::BirthPlaceOf(std::string_view objectId) {
    const size_t end = objectId.rfind('_');
    if (end == objectId.npos) return {};
    const std::string_view head = objectId.substr(0, end);
    return head.substr(head.rfind('_') + 1);
}

std::string Extensions::TemplateName(SandboxObjectDataT& record) {
    const std::string& id = UpdateObjectId(record);
    const std::string last = id.substr(id.rfind('/') + 1);
    return last.substr(0, last.find(".prefab"));
}

void Extensions::CopyFrom(SandboxObjectDataT& target, const SandboxObjectDataT& source, bool copyAll) {
    if (&target == &source) return;
    SandboxObjectDataT copy = source;
    if (!copyAll) {
        copy.Path = std::move(target.Path);
        copy.Variety = std::move(target.Variety);
        copy.Serializable = target.Serializable;
    }
    target = std::move(copy);
}

void Extensions::UpdateExtraData(SandboxObjectDataT& record, std::string_view key, ExtraValue value) {
    ExtraDataT entry{.Key = std::string(key), .Vtype = std::string(typeNames[value.index()])};
    if (const int* number = std::get_if<int>(&value)) entry.Index = *number;
    if (std::string* text = std::get_if<std::string>(&value)) entry.Str = std::move(*text);
    if (const float* number = std::get_if<float>(&value)) entry.Single = *number;
    if (const Vec3* place = std::get_if<Vec3>(&value)) entry.Pos = *place;
    if (const Vec2* place = std::get_if<Vec2>(&value)) entry.Pos = Vec3(*place, 0);
    if (const bool* yes = std::get_if<bool>(&value)) entry.Toggle = *yes;

    const auto known = std::ranges::find(record.ExtraDatas, key, &ExtraDataT::Key);
    if (known != record.ExtraDatas.end()) {
        *known = std::move(entry);
    } else {
        record.ExtraDatas.push_back(std::move(entry));
    }
}

ExtraValue Extensions::GetExtraData(const SandboxObjectDataT& record, std::string_view key) {
    const auto entry = std::ranges::find(record.ExtraDatas, key, &ExtraDataT::Key);
    if (entry == record.ExtraDatas.end()) return {};
    switch (std::ranges::find(typeNames, entry->Vtype) - std::begin(typeNames)) {
        case 1:
            return entry->Index;
        case 2:
            return entry->Str;
        case 3:
            return entry->Single;
        case 4:
            return entry->Pos;
        case 5:
            return Vec2(entry->Pos);
        case 6:
            return entry->Toggle;
        case 7:
            return entry->List;
        default:
            return {};
    }
}

bool Extensions::IsEmptyBelongSlotInfo(const SandboxObjectDataT& record) {
    return record.BelongSlotInfo.ObjId.empty() || record.BelongSlotInfo.SlotId.empty();
}

}  // namespace game::Sandbox
