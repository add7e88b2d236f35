#include "game/characters/emoji/fx_panel.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/drawing/camera.h"
#include "engine/geometry/colliders.h"
#include "engine/motion/sequence.h"
#include "engine/pointer/hit.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/ui_rect.h"
#include "game/characters/face/animator_manager.h"
#include "game/characters/people/deployers_generator.h"
#include "game/foundation/data_page.h"
#include "game/foundation/notification_center.h"
#include "game/foundation/touch_event_trigger.h"
#include "game/frame/buttons/button_clickable.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/touch/sandbox_drag_trigger.h"
#include "game/services/ktasc_helper.h"
#include "game/sound/sound_manager.h"

namespace game::Characters {

using Framework::NotificationCenter;
using Sandbox::SandboxDragTrigger;

COMPONENT(FxPanel, "FxPanel");

namespace {

std::string Page() { return NameOf(DataPage::instance().currentPage()); }

// Null when it is nobody's face.
AnimatorDeployer* FaceAt(const Collider& touched) {
    if (touched.object().name() != "SpriteMask") return nullptr;
    const SceneObject* items = touched.object().FindAbove("AllItems");
    const SceneObject* main = items && items->parent() ? items->parent()->FindChild("Main") : nullptr;
    const auto* person = main ? main->Get<DeployersGenerator>() : nullptr;
    return person ? person->animatorDeployer() : nullptr;
}

}  // namespace

void FxPanel::OnCreate() {
    NotificationCenter::AddObserver(
        NotificationName::OnNpcListOpenChanged, this,
        [this](Object*, const std::any& isOpen) { MoveAway(std::any_cast<bool>(isOpen)); });
}

void FxPanel::MoveAway(bool away) {
    if (std::exchange(isAway_, away) != away)
        object().localPosition(Vec2(object().localPosition()) + Vec2(0, away ? -1000 : 1000));
}

void FxPanel::OnFirstFrame() {
    for (SceneObject* each : fxGOListTrans->children())
        fxs_.push_back({each, Vec2(each->localPosition()), each->localScale(), Vec2(each->localPosition())});
    for (size_t i = 0; i < fxs_.size(); i++) {
        auto& trigger = *fxs_[i].object->GetOrAdd<SandboxDragTrigger>();
        trigger.onPointerDown.Add(this, [this, i](PointerEvent& finger) { PickUp(fxs_[i], finger); });
        trigger.onDrag.Add(this, [this, i](PointerEvent& finger) { Carry(fxs_[i], finger); });
        trigger.onPointerUp.Add(this, [this, i](PointerEvent&) { LetGo(fxs_[i]); });
    }
    TouchEventTrigger::Get(*panelSwitch).onClick.Add(this, [this](SceneObject&, TouchEventData&) {
        Toggle();
    });

    auto& background = UiRect::Of(*emojiListBg);
    bgWidth_ = background.width();
    background.width(0);
    for (const Fx& fx : fxs_) fx.object->localPosition(Vec2(0, fx.home.y));
    fxGOListTrans->active(false);
    closeBtn->active(false);
}

// --- Open and close

void FxPanel::Toggle() {
    if (!ButtonClickable::canClick() || !std::exchange(canSwitch_, false)) return;
    isPanelIn_ = !isPanelIn_;
    canDragFx_ = false;
    if (isPanelIn_) {
        KTASCHelper::Track("clickButton", {Page(), object().name()});
        PlayQAni(*openBtn, [this] { Start(FlyIn()); });
    } else {
        PlayQAni(*closeBtn, [this] { Start(FlyOut()); });
    }
    SoundManager::PlaySound("UI_ListOpen");
}

void FxPanel::PlayQAni(SceneObject& button, std::function<void()> call) {
    constexpr float time = 0.1f;
    Sequence()
        .Append(ScaleTo(button, {0.8f, 0.8f}, time).Ease(Ease::Linear))
        .Append(ScaleTo(button, {1, 1}, time).Ease(Ease::Linear))
        .Call(std::move(call))
        .Owner(this);
}

Routine FxPanel::FlyIn() {
    fxGOListTrans->active(true);
    openBtn->active(false);
    closeBtn->active(true);
    NotificationCenter::Post(NotificationName::OnFacialListOpenChanged, true);
    Animate(UiRect::Of(*emojiListBg), &UiRect::width, &UiRect::width, bgWidth_, 0.5f);
    Tween flight;
    for (size_t i = fxs_.size(); i-- > 0;) {
        co_await Seconds(0.04);
        flight = MoveXTo(fxs_[i].object, fxs_[i].home.x, 0.5f).Ease(Ease::OutBack).Ease(curve);
        const float row = static_cast<float>(i);
        RotateBy(fxs_[i].object, -360, 0.6f * (row + 1) / (row + 4));
    }
    Lock(flight);
    co_await flight;
    Ready();
}

Routine FxPanel::FlyOut() {
    closeBtn->active(false);
    openBtn->active(true);
    NotificationCenter::Post(NotificationName::OnFacialListOpenChanged, false);
    Animate(UiRect::Of(*emojiListBg), &UiRect::width, &UiRect::width, 0.0f, 0.5f);
    Tween flight;
    for (size_t i = fxs_.size(); i-- > 0;) {
        co_await Seconds(0.02);
        flight = MoveXTo(fxs_[i].object, 0, 0.3f);
    }
    Lock(flight);
    co_await flight;
    fxGOListTrans->active(false);
    canSwitch_ = true;
}

void FxPanel::Lock(Tween& flight) {
    ButtonClickable::lockers.insert(this);
    flight.OnEnded([this] { ButtonClickable::lockers.erase(this); });
}

void FxPanel::Ready() { canDragFx_ = canSwitch_ = isPanelIn_; }

// --- One of them is carried

void FxPanel::PickUp(Fx& fx, const PointerEvent& finger) {
    if (!std::exchange(canDragFx_, false)) return;
    canSwitch_ = false;
    fx.held = true;
    fx.object->index(fxGOListTrans->childCount() - 1);
    ScaleTo(fx.object, fx.scale * 1.2f, 0.1f);
    Carry(fx, finger);
    KTASCHelper::Track("interact", {Page(), 2, fx.object->name()});
    SoundManager::PlaySound("UI_ClickIcon");
}

void FxPanel::Carry(Fx& fx, const PointerEvent& finger) {
    if (!fx.held) return;
    const Vec2 screen = finger.position + pointerOffset;
    fx.object->worldPosition(Canvas::ToWorld(*fx.object, screen));
    // Who is only tapped keeps their place.
    const Vec2 away = Vec2(fx.object->localPosition()) - fx.home;
    if (std::max(std::abs(away.x), std::abs(away.y)) > UiRect::Of(*fx.object).width() / 2) Arrange(&fx);
    TryFace(fx, screen);
}

std::string_view FxPanel::KeyOf(const Fx& fx) const {
    return AnimatorManager::fxListKeys.at(static_cast<size_t>(&fx - fxs_.data()));
}

void FxPanel::TryFace(const Fx& fx, Vec2 screen) {
    const std::vector<Collider*> touched = FromTop(Colliders::At(Camera::Main()->ToWorld(screen)));
    // Over empty space it stays with whom it was.
    if (touched.empty()) return;
    AnimatorDeployer* face = nullptr;
    for (size_t i = 0; i < touched.size() && !face; i++)
        face = IsOfSame(*touched[i]) ? triedOn_.get() : FaceAt(*touched[i]);
    if (face == triedOn_) return;

    GiveBack();
    triedOn_ = face;
    if (!face) return;
    before_ = face->SerializedFxKey();
    wasAsleep_ = face->isSleeping();
    face->DoFacialExpression(KeyOf(fx), {.playPartical = true, .playFxAni = true});
    const DeployersGenerator& person = face->generator();
    KTASCHelper::Track("interact", {Page(), 2, fx.object->name(), person.sandboxObject()->path});
    SoundManager::PlaySound("Common_Take", person.soundsTF.get());
}

bool FxPanel::IsOfSame(const Collider& touched) const {
    return triedOn_ && touched.object().GetAbove<DeployersGenerator>() == &triedOn_->generator();
}

void FxPanel::GiveBack() {
    if (!triedOn_) return;
    triedOn_->DoFacialExpression(before_, {.playFxAni = true});
    if (wasAsleep_) triedOn_->StartSleeping();
}

void FxPanel::LetGo(Fx& fx) {
    if (!std::exchange(fx.held, false)) return;
    Arrange(nullptr);
    const auto back = [&fx](float time) { return MoveTo(fx.object, fx.home, time); };
    const Ref<AnimatorDeployer> face = std::exchange(triedOn_, nullptr);
    if (!face) {
        ScaleTo(fx.object, fx.scale, 0.1f);
        back(0.4f).OnEnded([this] { Ready(); }).Owner(this);
        return;
    }
    // It stays with the face, and another one comes up in its place.
    face->DoFacialExpression(KeyOf(fx), {.canSerialize = true});
    KillTweens(fx.object);
    ScaleTo(fx.object, {0, 0}, 0.3f).Owner(this).OnComplete([this, &fx, back] {
        fx.object->localPosition(fx.home - Vec2(0, 100));
        fx.object->localScale(fx.scale);
        back(0.2f).OnEnded([this] { Ready(); }).Owner(this);
    });
}

Tween FxPanel::DoFade(SceneObject& fx, float time, std::function<void()> completeCallBack) {
    return FadeTo(fx.Get<Image>(), 0, time).Owner(this).OnComplete(std::move(completeCallBack));
}

void FxPanel::Arrange(const Fx* without) {
    size_t place = 0;
    for (Fx& fx : fxs_) {
        if (&fx == without) continue;
        const Vec2 to = fxs_[without ? place++ : static_cast<size_t>(&fx - fxs_.data())].home;
        if (std::exchange(fx.goal, to) == to) continue;
        fx.sidestep.Kill();
        fx.sidestep = MoveTo(fx.object, to, 0.3f);
    }
}

}  // namespace game::Characters
