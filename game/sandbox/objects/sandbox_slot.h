// A place of a thing where others can go: a hand, a seat, a shelf. Each thing has a main one, its body, by
// which fingers take it.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/geometry/collider.h"
#include "engine/pointer/pointer_event.h"
#include "game/sandbox/objects/sandbox_component.h"
#include "game/sandbox/objects/sandbox_layer.h"
#include "game/sandbox/objects/sandbox_slot_configs.h"

namespace game::Sandbox {

class SandboxDragTrigger;
class SlotGesture;

class SandboxSlot final : public SandboxComponent {
 public:
    // What happens to things there. Saved files don't hold the numbers, but tables and tests do.
    enum class SlotTag {
        None = 0,
        Mouth = 5,
        Hand = 10,
        Seat = 20,
        Bed = 30,
        Wearable = 50,
        Floor = 60,
        Platform = 65,
        Pool = 70,
        Tableware = 80,
        Ground = 90,
        ScrollList = 100,
        Contact = 110
    };
    // Whether things go to one point, stand along a line or lie anywhere in an area.
    enum class SlotType { Point, Line, Plane };
    using ClickedEvent = Event<>;

    bool isMain = false;
    SlotTag slotTag = SlotTag::None;
    SlotType slotType = SlotType::Point;
    // Where things go; without it, to the slot's own place.
    Ref<Collider> placeCollider;
    // How many find room; below 0 any number.
    int maxObjectCount = 1;
    // Things that are let go over its collider don't reach what lies behind it.
    bool isEventBlock = false;
    SandboxSlotConfigs configs;

    // What takes fingers, and tells what lies over the slot; its own object's unless another was given.
    Collider* eventCollider() const;
    void eventCollider(Ref<Collider> collider) { eventCollider_ = std::move(collider); }
    // Does that reach a point of the world?
    bool Covers(Vec2 worldPoint) const;
    // Is the thing held over it? A child looks at its foot, but has it by its middle.
    bool IsUnder(const SandboxObject& thing) const;
    // Straight above the slot's own place, halfway up that collider: where a finger holds what stands on its
    // foot.
    Vec2 middle() const;

    // A short tap. Whoever asks for it makes the slot feel fingers.
    ClickedEvent& onClick();
    // The same for templates: "onTap": [{"object": "Door", "call": "Open"}].
    ClickedEvent onTap;

    FIELDS(isMain, slotTag, slotType, eventCollider, placeCollider, maxObjectCount, isEventBlock, configs,
           onTap)

    void OnCreate() override;
    void OnFirstFrame() override;

    // --- Whose it is, and what lies there

    // Null when it has none, which is an error in the template.
    SandboxObject* sandboxObject() const { return sandboxObject_.get(); }
    // The main slot of that object.
    SandboxSlot* main() const;

    // In the order in which they came; in a row, from the back to the front.
    std::vector<SandboxObject*> objects() const;
    int objectCount() const { return static_cast<int>(objects_.size()); }
    bool isFull() const { return maxObjectCount >= 0 && objectCount() >= maxObjectCount; }

    // The thing keeps its place in the world. As a child it moves along from now on.
    void AddObject(SandboxObject& obj, bool asParent = true);
    // What was a child of the slot goes to the new parent, or to the top of the scene.
    void RemoveObject(SandboxObject& obj, SceneObject* newParent);
    // Without a word to anybody: the thing is going.
    void Forget(const SandboxObject& obj);

    // Are things drawn in the order in which they came, and not by where they lie? The last one is in front.
    bool isRow() const;
    void PutBehind(SandboxObject& obj, const SandboxObject& other);
    // Keeps their order for tomorrow.
    void SaveRow() const;

    // Can it be touched, and what it belongs to?
    bool Interactive() const override;

    // --- Where a thing goes that is let go here

    // isCenter: its middle counts instead of its foot. isStick: it will stand on its end. aside: as if it
    // were let go so far beside.
    Vec2 ClosestWorldPoint(const SandboxObject& obj, bool isCenter, bool isStick, Vec2 aside = {0, 0}) const;
    Vec2 ClosestLocalPoint(const SandboxObject& obj, bool isCenter, bool isStick) const;
    // From 0 at the bottom of the place to 1 at its top.
    float GetPlaceYRatio(float worldY) const;

    // --- Fingers

    // What tells of them, added when it is missing. The slot can be touched from then on.
    template <class T>
    T& GetTrigger() {
        object().layer(SandboxLayer::Default);
        return *object().GetOrAdd<T>();
    }
    // Lends the thing's gestures to somebody else, like the list in which it lies, until they turn out to be
    // meant for the thing.
    void AddDragEventThief(Ref<SandboxDragTrigger> thief) { dragEventThief_ = std::move(thief); }
    // Takes them back. The other one's drag ends, if there is one.
    void CheckRemoveThief(PointerEvent* data);
    SandboxDragTrigger* dragEventThief() const { return dragEventThief_.get(); }
    // Has the thing been picked up since the finger came down?
    bool isDragged() const { return isDragged_; }

 private:
    friend class SlotGesture;

    void SortRow() const;

    Ref<Collider> eventCollider_;
    Ref<SandboxObject> sandboxObject_;
    std::vector<Ref<SandboxObject>> objects_;
    bool clickTriggerInstalled_ = false;

    Ref<SandboxDragTrigger> dragEventThief_;
    bool isDragged_ = false;
};

ENUM_NAMES(SandboxSlot::SlotTag, None, Mouth, Hand, Seat, Bed, Wearable, Floor, Platform, Pool, Tableware,
           Ground, ScrollList, Contact)
ENUM_NAMES(SandboxSlot::SlotType, Point, Line, Plane)

}  // namespace game::Sandbox
