// What keeps something of its own in the record of its thing, so that the child finds it again. It stands on
// the thing itself or on one of its slots; nothing else is asked.
//
// Deserialize comes right before the thing returns to its slot: before the first frame of what is made anew,
// after that of furniture. With this shape neither matters:
//
//     void Lamp::OnCreate() { bulb_ = object().NeedBelow("Bulb"); }
//     void Lamp::OnFirstFrame() {
//         Need<SandboxSlot>().onClick().Add(this, [this] { Switch(); });
//         Show();
//     }
//     void Lamp::Switch() {
//         isLit_ = !isLit_;
//         Show();
//         Save(*this);
//     }
//     void Lamp::Show() { bulb_->active(isLit_); }
//
//     void Lamp::Serialize() { Remember(*this, isLit_); }
//     void Lamp::Deserialize() {
//         isLit_ = Recall<bool>(*this).value_or(false);
//         Show();
//     }
#pragma once

namespace game::Sandbox {

class IObjectSerializable {
 public:
    virtual ~IObjectSerializable() = default;
    // Writes it into the record, or takes it from there: see game/sandbox/records/memory.h.
    virtual void Serialize() = 0;
    virtual void Deserialize() = 0;
};

}  // namespace game::Sandbox
