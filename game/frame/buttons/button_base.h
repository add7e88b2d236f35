// A button or a switch of the painting page: it wobbles when it is tapped, and answers again when it is
// still.
#pragma once

#include <functional>
#include <string_view>

#include "engine/base/math.h"
#include "engine/motion/sequence.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
class ParticleSystem;
class Toggle;
}  // namespace engine

namespace game {

using namespace engine;

class ButtonBase : public Component {
 public:
    enum EventTypes { BUTTON, TOGGLE };
    // How it moves: not at all, in and out, or like jelly.
    enum EffectTypes { NONE, SCALE, JELLY };
    // Gets the button's object, and whether it was switched on.
    using PointClick = std::function<void(SceneObject&, bool)>;
    using TouchAnimDone = std::function<void(SceneObject&)>;

    // A mark that the lists of pens leave here.
    bool curUnlock = false;
    EventTypes eventType = BUTTON;
    EffectTypes effectType = SCALE;
    // Plays with each tap.
    Ref<ParticleSystem> clickParticle;
    // Told of a tap at once, and when the button is still again.
    PointClick OnPointClick;
    TouchAnimDone OnTouchAnimDone;
    // How much the jelly changes its shape, and for how many seconds it moves.
    float scaleChange = 0.25f, scaleTime = 0.3f;
    // What moves; the object itself, if nothing else is said.
    Ref<SceneObject> target;
    // Shown by others while this one is chosen.
    Ref<SceneObject> TgSelectedObject;

    FIELDS(curUnlock, clickParticle, scaleChange, scaleTime, target, TgSelectedObject)

    // No button has a voice of its own: the key is for the lists that name one.
    void InitListeners(PointClick onPointClick, TouchAnimDone onTouchAnimDone, EventTypes eventTypes,
                       std::string_view voiceKey);
    void ClearListeners();
    // Does what a tap does.
    void Invoke(bool isPlay = true);

    void BtnClick();
    // Only switching on counts.
    void TgClick(bool isOn);

    // Puts the button back to how it is at rest, and ends its movement without telling anybody.
    virtual void StopButtonClickAni();
    virtual void PlayButtonClickAni();
    // Takes the scale it has now as the one at rest.
    virtual void InitComponent(EventTypes type, std::string_view voiceKey);

    void OnCreate() override;

 protected:
    Tween animSeq;
    // False from a tap until the movement has ended.
    bool canTouch = true;
    Vec2 markScale{1, 1};
    Ref<Button> triggerButton;
    Ref<Toggle> triggerToggle;
};

}  // namespace game
