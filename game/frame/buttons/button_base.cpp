/*
 * Turns a tap on a Button or a Toggle into a callback and a movement. InitComponent has to come
 * first, as it makes the trigger and records the scale at rest. A tap then tells OnPointClick and
 * starts a sequence, whose last step tells OnTouchAnimDone and sets canTouch again. Meanwhile
 * canTouch holds back further taps on a Button, but not on a Toggle.
 */
#include "game/frame/buttons/button_base.h"

#include <cmath>
#include <utility>

#include "engine/drawing/particle_system.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "game/sound/sound_manager.h"

namespace game {

COMPONENT(ButtonBase, "ButtonBase");

void ButtonBase::OnCreate() {
    eventType = BUTTON;
    effectType = SCALE;
    if (!target) target = object();
    animSeq = {};
    canTouch = true;
}

void ButtonBase::InitListeners(PointClick onPointClick, TouchAnimDone onTouchAnimDone, EventTypes eventTypes,
                               std::string_view voiceKey) {
    OnPointClick = std::move(onPointClick);
    OnTouchAnimDone = std::move(onTouchAnimDone);
    InitComponent(eventTypes, voiceKey);
}

void ButtonBase::ClearListeners() {
    OnPointClick = nullptr;
    OnTouchAnimDone = nullptr;
}

void ButtonBase::InitComponent(EventTypes type, std::string_view) {
    eventType = type;
    if (type == TOGGLE) {
        triggerToggle = object().GetOrAdd<Toggle>();
        // Emptied first, so that a second call doesn't make one tap count twice; handlers that
        // others added here go as well.
        triggerToggle->onChange.Clear();
        triggerToggle->onChange.Add(this, [this](bool isOn) { TgClick(isOn); });
    } else {
        triggerButton = object().GetOrAdd<Button>();
        triggerButton->onClick.Clear();
        triggerButton->onClick.Add(this, [this] { BtnClick(); });
    }
    markScale = target->localScale();
}

void ButtonBase::Invoke(bool) {
    if (eventType == TOGGLE) {
        triggerToggle->on(true);
    } else {
        BtnClick();
    }
}

void ButtonBase::BtnClick() {
    // Reads and closes the gate in one step, so a tap or an Invoke during the movement is dropped
    // before any sound or callback.
    if (!std::exchange(canTouch, false)) return;
    SoundManager::PlaySound("UI_Button");
    // Called as a copy, like all handlers here: it may replace or clear them.
    if (const PointClick tell = OnPointClick) tell(object(), false);
    PlayButtonClickAni();
}

void ButtonBase::TgClick(bool isOn) {
    // It answers also while it wobbles: that it is on can be seen already.
    if (!isOn) return;
    canTouch = false;
    if (const PointClick tell = OnPointClick) tell(object(), true);
    PlayButtonClickAni();
}

void ButtonBase::PlayButtonClickAni() {
    // A Toggle can get here in mid-movement, so the old one is ended and the new one starts from
    // the scale at rest.
    StopButtonClickAni();
    if (clickParticle) clickParticle->Play();

    Sequence moves;
    const Vec2 rest = markScale;
    const auto scale = [&](Vec2 to, float seconds, Ease ease) {
        moves.Append(ScaleTo(target, to, seconds).Ease(ease));
    };
    if (effectType == SCALE) {
        scale(rest * 1.05f, 0.25f, Ease::Linear);
        scale(rest * 0.95f, 0.1f, Ease::Linear);
        scale(rest * 1.05f, 0.12f, Ease::Linear);
        scale(rest, 0.1f, Ease::Linear);
    } else if (effectType == JELLY) {
        // Each change takes the sign of its axis, so a mirrored button is stretched the same way.
        // A rest of (1, 1) with a change of 0.25 gives wide (1.25, 0.75) and tall (0.75, 1.25); a
        // rest of (-1, 1) gives wide (-1.25, 0.75).
        const Vec2 change(std::copysign(scaleChange, rest.x), std::copysign(scaleChange, rest.y));
        const Vec2 wide = rest + change * Vec2(1, -1), tall = rest + change * Vec2(-1, 1);
        const bool isUpright = rest.x * rest.y > 0;
        scale(isUpright ? wide : tall, scaleTime / 4, defaultEase);
        scale(isUpright ? tall : wide, scaleTime / 4, defaultEase);
        scale(rest, scaleTime / 4, defaultEase);
    } else {
        // Nothing moves, but the wait still delays OnTouchAnimDone and holds back the next tap.
        moves.Wait(scaleTime);
    }
    // The handler is told while canTouch is still false, so a BtnClick from inside it does
    // nothing.
    moves.Call([this] {
        if (const TouchAnimDone tell = OnTouchAnimDone) tell(object());
        animSeq = {};
        canTouch = true;
    });
    moves.Owner(this);
    animSeq = moves;
}

void ButtonBase::StopButtonClickAni() {
    // The movements end before the scale is put back, or they could overwrite it.
    animSeq.Kill();
    KillTweens(target);
    target->localScale(markScale);
}

}  // namespace game
