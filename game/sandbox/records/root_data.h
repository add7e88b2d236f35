// What one save file holds, and how its bytes are made and read; see sandbox_object_data.fbs.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/sandbox/records/sandbox_object_data.h"

namespace game::Sandbox {

struct SandboxObjectDataListT {
    std::string Key;
    std::vector<SandboxObjectDataPtr> SandboxObjects;
};

struct RootDataT {
    std::vector<SandboxObjectDataListT> SandboxObjectDataList;
    // Which things are away from home.
    std::vector<std::string> ForeignObjectList;

    std::string SerializeToBinary() const;
    // Whatever the bytes are, nothing worse happens than a std::runtime_error with the reason.
    static RootDataT DeserializeFromBinary(std::string_view bytes);
};

}  // namespace game::Sandbox
