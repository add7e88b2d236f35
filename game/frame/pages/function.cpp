#include "game/frame/pages/function.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/animator.h"
#include "engine/drawing/particle_system.h"
#include "engine/drawing/sorting_group.h"
#include "engine/motion/curve.h"
#include "engine/motion/guarded.h"
#include "engine/motion/sequence.h"
#include "engine/scene/template.h"
#include "game/frame/helpers/utilities.h"
#include "game/frame/views/control_manager.h"
#include "game/frame/views/controller.h"
#include "game/sound/sound_manager.h"

namespace game {

using Framework::ControlObject;

Ref<SceneObject> Function::PlayParticleOnSandObject(std::string_view path, SceneObject& parent, int sortGroup,
                                                    float destroyTime, bool autoDestroy) {
    const auto found = Utilities::LoadByRelativePath<Template>(path);
    SceneObject* effect = found ? found->Make(&parent) : nullptr;
    // There is none, or the page is on its way out.
    if (!effect) return nullptr;
    effect->localScale({1, 1});
    effect->localPosition(Vec3{0, 0, 0});
    if (!effect->Get<SortingGroup>()) effect->Add<SortingGroup>()->order(sortGroup);
    const auto* particles = effect->GetBelow<ParticleSystem>(Search::InactiveToo);
    const float ownTime = particles ? particles->duration + particles->lifetime.y : 0;
    if (autoDestroy) Destroy(effect, std::max(destroyTime, ownTime));
    return effect;
}

static std::string BounceOf(const SceneObject& node) { return std::to_string(node.id()) + "playQAction"; }

float Function::PlayQAction(SceneObject& node, const Bounce& bounce) {
    const bool isFlat = std::hypot(bounce.originscale.x, bounce.originscale.y) < 1e-5f;
    const Vec2 rest = isFlat ? Vec2{1, 1} : bounce.originscale;
    const Vec2 grown = bounce.isP001Building ? Vec2{1 / bounce.power, bounce.power} : Vec2{bounce.power};
    StopQAction(node);
    node.localScale(rest);
    const auto curve =
        bounce.m_curve ? bounce.m_curve
                       : Utilities::LoadByRelativePath<Curve>("Contents/Common/Animations/CommonBtnQ.asset");
    if (bounce.playSound) {
        const SceneObject* sounds = node.FindChild("Sounds");
        SoundManager::PlaySound("Common_Bounce", sounds ? sounds : &node);
    }
    if (!curve) return 0;

    return ScaleTo(node, rest * grown, bounce.time)
        .Ease(curve)
        .Id(BounceOf(node))
        .OnComplete(bounce.callback)
        .OnEnded([object = Ref<SceneObject>(node), rest] {
            if (object) object->localScale(rest);
        })
        .duration();
}

void Function::StopQAction(const SceneObject& node) { KillTweens(BounceOf(node)); }

Routine Function::PlaySpecialQ(Ref<SceneObject> node, std::string parametername, Vec2 savedscale) {
    const Ref<Animator> animator = node->Need<Animator>();
    animator->SetBool(parametername, false);
    node->localScale(savedscale);
    co_await NextFrame();
    if (animator) animator->SetBool(parametername, true);
}

void Function::DelayActionWithLock(float delay, std::function<void()> action) {
    const auto control = ControlObject::Create();
    control->isLocked(true);
    Sequence().Wait(delay).Call([=] {
        control->isLocked(false);
        action();
    });
}

Routine Function::WaitFunc(Routine wait, std::function<void()> action) {
    const auto control = ControlObject::Create();
    control->isLocked(true);
    co_await Guarded(nullptr, "what was waited for", std::move(wait));
    control->isLocked(false);
    if (action) action();
}

void Function::WaitActionWithLock(Routine wait, std::function<void()> action) {
    Framework::ControllerManager::StartControllerCoroutine(WaitFunc(std::move(wait), std::move(action)));
}

Vec3 Function::HSVToRGB(Vec3 hsv) {
    const Vec3 offsets{1, 2 / 3.0f, 1 / 3.0f};
    const Vec3 hue = glm::clamp(glm::abs(glm::fract(hsv.x + offsets) * 6.0f - 3.0f) - 1.0f, 0.0f, 1.0f);
    return hsv.z * glm::mix(Vec3{1}, hue, std::clamp(hsv.y, 0.0f, 1.0f));
}

}  // namespace game
