// Where the files of pets lie, and what their tables tell.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/sandbox/objects/interfaces.h"

namespace game::Sandbox {

class PetUtils {
 public:
    using PetDecoInfo = IPet::Placement;

    // The young or the grown body.
    static std::string PetPrefabPath(std::string_view key, IPet::Grade grade);
    // The pet itself.
    static std::string PetBasePrefabPath(std::string_view key);

    // How a worn thing lies on a pet, or on the dummy "PetModel". Nothing when it fits nobody like that.
    static std::optional<PetDecoInfo> GetPetDecoInfo(std::string_view petKey, std::string_view decoKey,
                                                     IPet::Grade grade);
};

}  // namespace game::Sandbox
