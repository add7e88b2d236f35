// A thing stands in a list that can be scrolled, between the two where it was let go.
#pragma once

#include "game/sandbox/behaviours/sandbox_behaviour.h"

namespace game::Sandbox {

class SandboxScrollListAdaptor;

class SandboxBehaviourScrollList final : public SandboxBehaviour, public IBehaviourSerializable {
 public:
    bool Filt() const override;
    bool IsEnabled() const override;
    bool Overlap() const override;

    void Serialize() override {}
    void Deserialize() override { InsertObject(true); }

 protected:
    void OnStart(const BehaviourArgs* args) override;
    void OnEnd() override;

 private:
    SandboxScrollListAdaptor& adaptor() const;
    void InsertObject(bool isUnserialize);
    void Lean(bool atOnce);
    // Which place it takes that was let go here; beyond all that can be seen when it is the last.
    struct Place {
        int index = 0;
        bool isBeyondView = false;
    };
    Place FindPlace() const;
    // What keeps it there tomorrow.
    double ListPriorityAt(int index) const;
    void TrackMT(int trackid) const;
};

}  // namespace game::Sandbox
