// Something that happens between a slot and a thing: a cup is in a hand, somebody sits on a chair, a cat is
// carried. There is one for each kind, slot and thing; see SandboxBehaviourManager.
#pragma once

#include <functional>
#include <limits>
#include <optional>

#include "engine/base/run_guarded.h"
#include "engine/motion/tween.h"
#include "game/sandbox/behaviours/behaviour_type.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/objects/sandbox_object_tween.h"

namespace game::Sandbox {

// Entered: the thing is carried over the slot, and would go there if it were let go.
enum class BehaviourStatus { Ended, Entered, Started };

struct BehaviourArgs {
    static constexpr float nowhere = -std::numeric_limits<float>::infinity();

    // Where the thing was let go, or meets what lies below.
    Vec2 targetWorldPosition{nowhere, nowhere};
    // The finger that picks it up.
    Ref<PointerEvent> pointerEventData;
    // What was found below it.
    Ref<SandboxBehaviour> targetBehaviour;
};

// What is still so tomorrow. Those that don't fill it in are over when the page is left.
class IBehaviourSerializable {
 public:
    virtual ~IBehaviourSerializable() = default;
    virtual void Serialize() = 0;
    // Puts the thing back into the slot, as its record says, at once and without a sound.
    virtual void Deserialize() = 0;
};

class SandboxBehaviour : public Object {
 public:
    using OnEnded = std::function<void()>;

    // The slot that takes, and the thing that is given. Both fail when it is gone.
    SandboxSlot& receiver() const { return *receiver_; }
    SandboxObject& giver() const { return *giver_; }
    bool complete() const { return receiver_ && giver_; }
    // Whose slot that is.
    SandboxObject& receiverObject() const { return *receiver().sandboxObject(); }

    BehaviourStatus status() const { return status_; }
    // What it was before the last change.
    BehaviourStatus lastStatus() const { return lastStatus_; }
    // Is it only remembered from an earlier day?
    bool isDeserializing() const { return isDeserializing_; }
    BehaviourType& type() const { return *type_; }

    // --- What each kind says for itself

    // Does it exist at all for such a slot and such a thing?
    virtual bool Filt() const { return false; }
    // Could it start now?
    virtual bool IsEnabled() const { return true; }
    // Does the thing lie over the slot?
    virtual bool Overlap() const { return false; }

    // --- What happens. What already runs is ended first

    void Enter(const BehaviourArgs* args = nullptr);
    void Start(const BehaviourArgs* args = nullptr, OnEnded onEnd = {});
    // Also when it never started, or is over: its hooks have to stand that.
    void End();
    // As it was left, without all that happens at a start.
    void DeserializeStart();

    // --- Putting a thing down after something was done with it

    // What takes the thing below a point; its point is where it meets that. Nothing when there is only air.
    static std::optional<BehaviourArgs> CastBehaviour(SandboxObject& obj, Vec2 castWorldPositon);
    // Lets it land there. False when there is nothing, and it stays where it is.
    static bool PutDown(SandboxObject& obj, Vec2 castWorldPositon);
    // Lets the giver land there, or fall.
    void GiverCastBehaviourOrFall(Vec2 castWorldPositon);
    // The same for a giver that does not stay with the receiver.
    void EndAndLand(Vec2 castWorldPositon);
    // Lets the giver drop to the ground, where it lies free.
    void Fall();

    std::string Describe() const override;

 protected:
    virtual void OnEnter(const BehaviourArgs* /*args*/) {}
    virtual void OnStart(const BehaviourArgs* /*args*/) {}
    virtual void OnEnd() {}

    template <class Hook>
    using HookCall = void (Hook::*)(SandboxSlot&, SandboxObject&, SandboxBehaviour&);

    // Calls a hook on all components of an object that have it:
    // Tell(giver(), &ICustomActionDrag::StartCustomActionDrag).
    template <class Hook>
    void Tell(const SandboxObject& target, HookCall<Hook> hook) {
        for (Hook* each : target.object().GetAll<Hook>()) {
            if (!complete()) return;
            RunGuarded(dynamic_cast<Component*>(each), "a custom action",
                       [&] { (each->*hook)(receiver(), giver(), *this); });
        }
    }

    // The same on the slot's object, or on the giver and then on the slot's object, if both are still there.
    template <class Hook>
    void TellReceiver(HookCall<Hook> hook) {
        if (complete()) Tell(receiverObject(), hook);
    }
    template <class Hook>
    void TellBoth(HookCall<Hook> hook) {
        if (complete()) Tell(giver(), hook);
        TellReceiver(hook);
    }

    // Whatever moves the giver on its behalf, except for a fall. An end and a new start kill it.
    Tween tween;

 private:
    friend class SandboxBehaviourManager;

    void BecomeStarted();
    // What lies in a masked thing is masked, too.
    void TakeMaskOfReceiver() const;

    BehaviourType* type_ = nullptr;
    Ref<SandboxSlot> receiver_;
    Ref<SandboxObject> giver_;
    BehaviourStatus status_ = BehaviourStatus::Ended, lastStatus_ = BehaviourStatus::Ended;
    bool isDeserializing_ = false;
    OnEnded onBehaviourEnded_;
};

}  // namespace game::Sandbox
