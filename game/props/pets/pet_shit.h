// What pets leave behind on the toilet. Each has its own kind.
#pragma once

#include <string>

#include "game/sandbox/objects/i_object_serializable.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class PetShit final : public Component, public IObjectSerializable {
 public:
    // The name of its picture: "shit001".
    const std::string& PoopShit() const { return poopShit; }
    void PoopShit(std::string kind);
    // Draws it as its kind.
    void UpdateShit();
    // It is cleared away, and doesn't come back. Whoever destroys it calls this before.
    void ClearData();

    void Serialize() override;
    void Deserialize() override;

 private:
    std::string poopShit;
};

}  // namespace game::Sandbox
