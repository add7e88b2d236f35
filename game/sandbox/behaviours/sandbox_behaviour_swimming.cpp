#include "game/sandbox/behaviours/sandbox_behaviour_swimming.h"

#include <algorithm>

#include "engine/scene/template.h"
#include "game/frame/helpers/utilities.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/behaviours/sight.h"
#include "game/sandbox/light/water_wave.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/sandbox_object_maskable.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

BEHAVIOUR(SandboxBehaviourSwimming);

bool SandboxBehaviourSwimming::Filt() const {
    return receiver().slotTag == SandboxSlot::SlotTag::Pool && giver().configs.drag.isGiver &&
           receiver().configs.list.IsMatched(receiver(), giver());
}

Vec2 SandboxBehaviourSwimming::depth() const {
    return {0, (0.5f - giver().initialMainSlotExtraAnchor().y) * giver().initialMainSlotExtraRect().y};
}

Vec2 SandboxBehaviourSwimming::EndAt(Vec2 aside) const {
    Vec2 water = receiver().ClosestWorldPoint(giver(), true, false, aside);
    // Toys make way for faces, also to the water before them, where a pool is seen from its side.
    constexpr float forward = 0.6f, flat = 0.5f;
    const Collider* place = receiver().placeCollider.get();
    if (place && place->bounds().size().y < flat && !Sight::IsSomebody(giver()))
        water.y += std::clamp(aside.y, -forward, 0.f);
    // The waves are in the water, and children's are below their middle: they have large heads.
    water.y -= giver().configs.swimming.swimmingOffset.y;
    return giver().TransformPoint(giver().InverseTransformPoint(water) - depth());
}

float SandboxBehaviourSwimming::RankAt(Vec2 end) const {
    const Vec2 offset{0, giver().configs.swimming.swimmingOffset.y};
    const Vec2 water = giver().TransformPoint(giver().InverseTransformPoint(end) + depth()) + offset;
    if (receiver().configs.swimming.toWorld) return OrderInWorld(water);
    const bool isPlane = receiver().slotType == SandboxSlot::SlotType::Plane;
    // Every other number is left to the waves.
    return isPlane ? static_cast<float>(giver().person() ? 2 : DepthAt(water.y) * 2 + 4)
                   : LastingBehaviour::RankAt(end);
}

void SandboxBehaviourSwimming::SortAt(Vec2 end) {
    giver().order(static_cast<int>(RankAt(giver().TransformPoint(end))));
}

void SandboxBehaviourSwimming::OnStart(const BehaviourArgs*) {
    // They would be lost to sight below the water.
    Landing::LetGoOf(giver(), Sight::IsSomebody);
    receiver().AddObject(giver(), !receiver().configs.swimming.toWorld);
    const Vec2 end = FindEnd();
    SortAt(end);
    Travel(end, Straight(end));
}

void SandboxBehaviourSwimming::OnArrive() {
    Serialize();
    waterWaveGo_ = MakeWaves(giver(), waterLine());
    Splash();
    if (IPerson* person = giver().person()) person->Landed();
    TellReceiver(&ICustomActionAfterSwimming::StartCustomActionAfterSwimming);
}

SceneObject* SandboxBehaviourSwimming::MakeWaves(SandboxObject& swimmer, Vec2 waterLine) {
    const auto made =
        Utilities::LoadByRelativePath<Template>("Contents/Common/Prefabs/Pool/WaterWave.prefab");
    SceneObject* wave = made ? made->Make(swimmer.object().parent()) : nullptr;
    if (!wave) return nullptr;

    const auto& configs = swimmer.configs.swimming;
    const Vec2 body = swimmer.initialMainSlotExtraRect();
    const float toTheMiddle = body.x * (0.5f - swimmer.initialMainSlotExtraAnchor().x);
    wave->localPosition(Vec3(waterLine + configs.swimmingOffset + Vec2(toTheMiddle, 0), 0));
    auto& waves = wave->Need<WaterWave>();
    waves.targetObj(swimmer);
    waves.SetSize(body * configs.correctScale);

    wave->GetOrAdd<SandboxObjectMaskable>()->SetMask(MaskMode::Outside, false, true);
    SandboxObjectMaskable::GetMaskable(swimmer).SetMask(MaskMode::Outside, false, true);
    return wave;
}

void SandboxBehaviourSwimming::Splash() const {
    const Ref<SceneObject> spray = Function::PlayParticleOnSandObject(
        "Particles/Prefabs/P006PetRoom/P006_BathSpray.prefab", giver().object());
    if (!spray || !waterWaveGo_) return;
    spray->localScale({waterWaveGo_->localScale().x, 1});
    spray->worldPosition(Vec2(waterWaveGo_->worldPosition()));
    SoundManager::PlaySound("Common_FallInto_Water", spray.get());
}

void SandboxBehaviourSwimming::OnEnd() {
    TellReceiver(&ICustomActionAfterSwimming::EndCustomActionAfterSwimming);
    Destroy(waterWaveGo_);
}

void SandboxBehaviourSwimming::Deserialize() {
    Restore(!receiver().configs.swimming.toWorld);
    SortAt(giver().localPosition());
    waterWaveGo_ = MakeWaves(giver(), waterLine());
    TellReceiver(&ICustomActionAfterSwimming::StartCustomActionAfterSwimming);
}

}  // namespace game::Sandbox
