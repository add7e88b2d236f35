#include "game/props/pet_room/custom_action_after_place_slider.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "engine/motion/sequence.h"
#include "game/frame/pages/function.h"
#include "game/props/pets/pet_state.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"
#include "game/sandbox/objects/sandbox_object_tween.h"

namespace game::Sandbox {

COMPONENT(CustomActionAfterPlaceSlider, "CustomActionAfterPlaceSlider");

void CustomActionAfterPlaceSlider::InitPoint() {
    startPos = object().ToLocal(startPoint->worldPosition());
    controlPos = object().ToLocal(controlPoint->worldPosition());
    controlPos2 = object().ToLocal(controlPoint2->worldPosition());
    endPos = object().ToLocal(endPoint->worldPosition());
}

Vec2 CustomActionAfterPlaceSlider::Bezier3(float t) const {
    const float rest = 1 - t;
    return rest * rest * rest * startPos + 3 * rest * rest * t * controlPos + 3 * rest * t * t * controlPos2 +
           t * t * t * endPos;
}

float CustomActionAfterPlaceSlider::ProgressAt(Vec2 worldPosition) const {
    const int axis = curMoveCheckDuration == Vertical ? 1 : 0;
    const float top = startPoint->worldPosition()[axis], bottom = endPoint->worldPosition()[axis];
    const float fallen = std::clamp(std::abs(worldPosition[axis] - top) / std::abs(top - bottom), 0.f, 1.f);
    constexpr float push = 0.1f;
    return fallen + (1 - fallen) * push;
}

std::string CustomActionAfterPlaceSlider::TweenId(const SandboxObject& rider) {
    return fmt::format("CustomActionAfterPlaceSlider_{}", rider.object().id());
}

void CustomActionAfterPlaceSlider::StartCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject& giver,
                                                               SandboxBehaviour& behaviour) {
    // Who is on the tower looks around first.
    if (receiver.object().name() != "Chute") return;
    KillTweens(TweenId(giver));
    if (auto* pet = giver.object().Get<PetState>()) pet->ChangeState(PetState::Idle);

    const float from = ProgressAt(giver.object().worldPosition());
    const auto progress = std::make_shared<float>(from);
    const Ref<SandboxObject> rider = giver;
    const Ref<SandboxBehaviour> ride = behaviour;
    const auto step = [this, rider, progress](float value) {
        *progress = value;
        if (rider) MoveOn(*rider, value);
    };
    Sequence()
        .Append(SandboxObjectTween::DoLocalMove(giver, Bezier3(from), 0.1f).Ease(Ease::Linear))
        .Append(Animate([progress] { return *progress; }, step, 1, totalDuration * (1 - from))
                    .Ease(curMoveCheckDuration == Vertical ? Ease::Linear : Ease::InSine))
        .Id(TweenId(giver))
        .Owner(giver)
        .OnComplete([this, rider, ride] {
            if (rider && ride) Land(*rider, *ride);
        });

    const auto wind = Function::PlayParticleOnSandObject("Particles/Prefabs/P006PetRoom/NpcSlider.prefab",
                                                         giver.object(), 100, 0, false);
    if (!wind) return;
    wind->name("NpcSlider");
    wind->localPosition(Vec2(0, 0));
    wind->active(playParticle);
}

void CustomActionAfterPlaceSlider::MoveOn(SandboxObject& rider, float progress) const {
    const Vec2 next = Bezier3(progress), now = rider.localPosition();
    if (curMoveCheckDuration == Vertical ? next.y < now.y : next.x < now.x) rider.localPosition(next);
}

void CustomActionAfterPlaceSlider::Land(SandboxObject& rider, SandboxBehaviour& ride) const {
    Landing::TakeOut(rider);
    ride.GiverCastBehaviourOrFall(rider.object().worldPosition());
}

void CustomActionAfterPlaceSlider::EndCustomActionAfterPlace(SandboxSlot&, SandboxObject& giver,
                                                             SandboxBehaviour& behaviour) {
    KillTweens(TweenId(giver));
    if (behaviour.lastStatus() != BehaviourStatus::Started) return;
    if (SceneObject* wind = giver.object().FindChild("NpcSlider")) Destroy(wind);
}

}  // namespace game::Sandbox
