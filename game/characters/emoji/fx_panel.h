// The row of faces in the corner of a page. A face that is dropped on somebody's head becomes their
// expression, and the little picture comes back to its row.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/pointer/pointer_event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "game/characters/face/animator_deployer.h"

namespace game::Characters {

using namespace engine;

class FxPanel final : public Component {
 public:
    // The pictures, in the order of AnimatorManager::fxListKeys, where they lie when the row is open.
    Ref<SceneObject> fxGOListTrans;
    // What opens and closes the row: one of the two buttons in it is seen.
    Ref<SceneObject> panelSwitch, openBtn, closeBtn;
    // What lies behind the row, as wide as it is then.
    Ref<SceneObject> emojiListBg;
    // How the pictures fly in.
    Ref<Curve> curve;
    // From the finger to what it holds, in pixels.
    Vec2 pointerOffset{0, 0};

    FIELDS(fxGOListTrans, panelSwitch, openBtn, closeBtn, emojiListBg, curve, pointerOffset)

    void OnCreate() override;
    void OnFirstFrame() override;

    // Lets one of the pictures vanish.
    Tween DoFade(SceneObject& fx, float time, std::function<void()> completeCallBack);

    // Is the dragged face over a head, which has taken it on?
    bool IsAtFace() const { return triedOn_ != nullptr; }

 private:
    struct Fx {
        Ref<SceneObject> object;
        // Where it lies in the row, and how large it is there.
        Vec2 home{0, 0}, scale{1, 1};
        // Where it lies, or goes to, while another one is out.
        Vec2 goal{0, 0};
        Tween sidestep;
        bool held = false;
    };

    void Toggle();
    // A press that can be seen, and what it does.
    void PlayQAni(SceneObject& button, std::function<void()> call);
    Routine FlyIn();
    Routine FlyOut();

    void PickUp(Fx& fx, const PointerEvent& finger);
    void Carry(Fx& fx, const PointerEvent& finger);
    void LetGo(Fx& fx);
    // The expression that it gives.
    std::string_view KeyOf(const Fx& fx) const;
    // Gives the expression to whose face lies there, to keep if it is let go there.
    void TryFace(const Fx& fx, Vec2 screen);
    // Does the finger still touch whoever wears it, if only by the fringe?
    bool IsOfSame(const Collider& touched) const;
    // Whom it was only carried past looks as before.
    void GiveBack();
    // Closes the gap of the one that was taken out, or opens it again.
    void Arrange(const Fx* without);
    // No other list opens or closes before the last one has landed.
    void Lock(Tween& flight);
    void Ready();
    // Out of the way while the list of people is open.
    void MoveAway(bool away);

    std::vector<Fx> fxs_;
    // Who wears the dragged face, how they looked before, and whether they slept.
    Ref<AnimatorDeployer> triedOn_;
    std::string before_;
    bool wasAsleep_ = false;
    float bgWidth_ = 0;
    bool isPanelIn_ = false, canDragFx_ = false, canSwitch_ = true, isAway_ = false;
};

}  // namespace game::Characters
