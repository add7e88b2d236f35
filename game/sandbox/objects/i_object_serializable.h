// What keeps something of its own in the record of its object, so that the child finds it again.
#pragma once

namespace game::Sandbox {

class IObjectSerializable {
 public:
    virtual ~IObjectSerializable() = default;
    // Writes it into the record, or takes it from there.
    virtual void Serialize() = 0;
    virtual void Deserialize() = 0;
};

}  // namespace game::Sandbox
