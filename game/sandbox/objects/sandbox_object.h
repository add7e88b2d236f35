// A thing that a child can play with: a person, a cup, a fridge. Its slots are on objects below it.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/motion/tween.h"
#include "engine/pointer/drawn_thing.h"
#include "game/sandbox/objects/i_object_serializable.h"
#include "game/sandbox/objects/i_renderer_clipper.h"
#include "game/sandbox/objects/sandbox_component.h"
#include "game/sandbox/objects/sandbox_object_configs.h"
#include "game/sandbox/objects/sandbox_slot.h"

namespace game::Sandbox {

class SandboxBehaviour;
struct SandboxObjectDataT;
class IPerson;

class SandboxObject final : public SandboxComponent,
                            public IObjectSerializable,
                            public IRendererClipper,
                            public DrawnThing {
 public:
    // Its kind, like "Adult" or "HairMachine"; without one, its name.
    std::string variety;
    // Its template, from which it is made again tomorrow. Known by itself to all that was made from one.
    std::string path;
    // May it be saved?
    bool serializable = true;
    // What stands lower is drawn in front.
    bool isSortByLocalY = true;
    // Nothing reads it.
    bool isLightIntensityObject = true;
    // Once it is used up, another one appears in the same place some seconds later.
    bool recoverOnReset = false;
    SandboxObjectConfigs configs;

    FIELDS(variety, path, serializable, isSortByLocalY, isLightIntensityObject, recoverOnReset, configs)

    SandboxObject();
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnDestroy() override;

    // Has it had its first frame?
    bool isLoaded() const { return isLoaded_; }
    // Who it is; null for all that is no person.
    IPerson* person() const;

    // --- What fingers meet

    Kind kind() const override;
    float DistanceTo(Vec2 point) const override;
    const Collider* body() const override;

    // --- Its slots, in the order of their creation

    std::vector<SandboxSlot*> slots() const;
    // What is touched and carried. Null when the template has none.
    const Ref<SandboxSlot>& mainSlot() const { return mainSlot_; }
    // The first of that name; null when there is none.
    SandboxSlot* FindSlot(std::string_view slotName) const;
    void AddSlot(SandboxSlot& slot);
    void RemoveSlot(const SandboxSlot& slot);
    // One of its slots got or lost a thing.
    Event<SandboxSlot&, SandboxObject&> onSlotAddObject, onSlotRemoveObject;

    // --- Where it lies

    // The slot that holds it; null when it lies free in the world.
    Ref<SandboxSlot> belongSlot;
    // What holds all that holds it; itself when it lies free.
    SandboxObject* rootBelongObj();
    // Does it lie in one of the other's slots, or in something that does?
    bool LiesIn(const SandboxObject& other) const;

    // --- What happens to it

    // Counts how often it was picked up.
    int dragIndex = 0;
    // While one is set and says no, taps or drags don't count.
    std::function<bool()> clickPredicate, dragPredicate;
    // What was started with it last, and what before that.
    Ref<SandboxBehaviour> currentBehaviour, lastBehaviour;
    // Has it only made room for others, where it was already?
    bool hasSteppedAside() const { return currentBehaviour && currentBehaviour == lastBehaviour; }
    // Was its record reset? It is used up then.
    bool isReset = false;

    // Where it is on its way to by itself, seen from its parent; nothing while it rests or is carried. When
    // the page goes meanwhile, it is put there and recorded, so that it is found there tomorrow.
    std::optional<Vec2> destination;
    // Its drop to the ground. Whoever picks it up ends that, whatever began it.
    Tween fall;

    // --- Its size and shape

    // The scale at which it is as large in the world as at first, whatever furniture it stands on.
    Vec2 ownScale() const;
    // How much larger it is than that.
    Vec2 growth() const { return localScale() / ownScale(); }
    void growth(Vec2 factor) { localScale(factor * ownScale()); }

    // Is the main slot mirrored?
    bool isFlipMainSlot() const { return isFlipMainSlot_; }
    void isFlipMainSlot(bool flip);

    // How large the main slot is, and where in it, from 0 to 1, the object's own place lies. "Extra" counts
    // what hangs on it, too. Measured once: who changes its shape measures again. Clothes that lie folded
    // still count as spread out.
    Vec2 initialMainSlotRect() const { return mainSlotSize_; }
    // The same as it lies somewhere: clothes fold themselves.
    Vec2 lyingSize() const;
    // Where its foot is in the world, or would be if it were folded already: a finger holds it by its middle.
    Vec2 lyingFoot() const;
    // How much higher than other things it is there: what pets wear has its place in its middle, but stands
    // on boards like them, but for those on which it hangs. In a basket it lies as it comes.
    float HigherOn(const SandboxSlot& slot) const;
    Vec2 initialMainSlotExtraRect() const { return mainSlotExtraSize_; }
    Vec2 initialMainSlotAnchor() const { return mainSlotAnchor_; }
    Vec2 initialMainSlotExtraAnchor() const { return mainSlotExtraAnchor_; }
    void RefreshMainSlotInitialData();

    // What the thing covers on the ground; null when it covers nothing.
    Collider* territoryCollider() const { return object().Get<Collider>(); }
    // All of its slots together.
    Rect GetSlotCollidersBounds() const;
    // What stands furthest in front, of all that it would meet on the ground there.
    SandboxObject* GetObstacleAvoidanceObject(Vec2 worldPosition,
                                              SandboxObject* lowestObject = nullptr) const;

    // Where its sounds come from.
    SceneObject& soundTransform() const;

    // --- Its record

    SandboxObjectDataT& objectSerializeInfo() const { return *record_; }
    // The record may outlive the object.
    const std::shared_ptr<SandboxObjectDataT>& sharedRecord() const { return record_; }
    void Serialize() override;
    void Deserialize() override;
    // Keeps what its parts remember: they call it when that has changed.
    void Save();

    // --- Is it in view, or close to it?

    bool clipValid();
    Event<bool>& onClipValidChanged();
    Rect GetRendererRect() const override;
    void Cull(const Rect& clipRect, bool valid) override;

    // --- For those who make the world that the game comes with

    void MarkAsPresetObject();
    void DeletePresetObject();
    void PrintObjectID();
    void DeleteExtraDatas();

 private:
    void ListenToTaps();
    void RegisterClipper();

    std::shared_ptr<SandboxObjectDataT> record_;
    std::vector<Ref<SandboxSlot>> slots_;
    Ref<SandboxSlot> mainSlot_;
    bool isLoaded_ = false, isFlipMainSlot_ = false;
    Vec2 mainSlotSize_{0, 0}, mainSlotExtraSize_{0, 0}, mainSlotAnchor_{0, 0}, mainSlotExtraAnchor_{0, 0};

    bool clipperRegistered_ = false, clipValid_ = false;
    Event<bool> onClipValidChanged_;
};

}  // namespace game::Sandbox
