// What fingers and keys do on the painting page. A finger on a button or a list draws to it all others that
// touch the interface: none of them can press a second button. Whoever touches the dress or the paper is
// free, and holds nobody up. Keys speak to the object that is selected.
#pragma once

#include "engine/pointer/input_module.h"

namespace game {

using namespace engine;

// Filled in by a component that wants to hear of keys while its object is selected.
class HandlesKeys {
 public:
    virtual ~HandlesKeys() = default;

    virtual void OnSelect() {}
    virtual void OnDeselect() {}
    // Each frame, and for each step of the arrow keys. True when the keys have done their work by that.
    virtual bool OnUpdateSelected() { return false; }
    virtual bool OnMove(Vec2 /*direction*/) { return false; }
    // Return, and escape.
    virtual void OnSubmit() {}
    virtual void OnCancel() {}
};

class ModifiedInputModule final : public InputModule {
 public:
    // Selected when the page opens.
    Ref<SceneObject> firstSelected;
    // While an arrow key is held: steps in a second, and the seconds before the second step.
    float inputActionsPerSecond = 10, repeatDelay = 0.5f;

    FIELDS(firstSelected, inputActionsPerSecond, repeatDelay)

    const Ref<SceneObject>& selected() const { return selected_; }
    void Select(Ref<SceneObject> object);

    void Process() override;

    void OnEnable() override { Select(firstSelected); }
    void OnDisable() override;

 protected:
    Hit Look(const PointerEvent& event) override;
    void Press(PointerEvent& event) override;
    void PrepareDrag(PointerEvent& event) override;
    void Release(PointerEvent& event) override;

 private:
    // Is a finger that touches this drawn to where the first one is?
    bool follows(const PointerEvent& event, const Hit& hit) const {
        return m_FocusedPointer && m_FocusedPointer != &event && m_FocusedPointer->hit.onUi && hit.onUi;
    }
    // Says whether it has used the keys.
    bool SendMoveEvent();

    // The finger that is on a button or a list.
    Ref<const PointerEvent> m_FocusedPointer;
    Ref<SceneObject> selected_;

    // The last step of the arrow keys, and how many went that way.
    Vec2 m_LastMoveVector{0, 0};
    double m_PrevActionTime = 0;
    int m_ConsecutiveMoveCount = 0;
};

}  // namespace game
