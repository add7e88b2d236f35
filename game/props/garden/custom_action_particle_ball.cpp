#include "game/props/garden/custom_action_particle_ball.h"

#include <fmt/format.h>

#include "engine/motion/sequence.h"
#include "game/foundation/notification_center.h"
#include "game/frame/helpers/utilities.h"
#include "game/sandbox/light/global_particle.h"

namespace game::Sandbox {

COMPONENT(CustomActionParticleBall, "P004.CustomActionParticleBall");

void CustomActionParticleBall::OnFirstFrame() {
    ball_ = object().NeedBelow("Ball").Need<SandboxSlot>();
    ball_->onClick().Add(this, [this] {
        // There is nothing to tap until it is back.
        Need<SandboxObject>().interactiveLockers.insert(this);
        const auto unlock = [this] { Need<SandboxObject>().interactiveLockers.erase(this); };
        ScaleOut([=, this] { Interval([=, this] { ScaleIn(unlock); }); });
        ChangeWeather();
    });
}

int CustomActionParticleBall::number() const {
    std::string_view part = object().name();
    for (int i = 0; i < 2; i++) part.remove_prefix(std::min(part.find('_'), part.size() - 1) + 1);
    return Utilities::GetNumberIntFromString(part.substr(0, part.find('_')));
}

void CustomActionParticleBall::ChangeWeather() {
    GlobalParticle* weather = GlobalParticle::instance();
    if (!weather) return;
    const std::string effect = fmt::format("Particles/Prefabs/P004Garden/P004_Sence{:03}.prefab", number());
    const bool isOver = weather->playingParticlePath() == effect;
    if (isOver) {
        weather->StopParticle();
    } else {
        weather->PlayParticle(effect);
    }
    Framework::NotificationCenter::Post(NotificationName::OnWeatherChanged, this, isOver ? 0 : number());
}

void CustomActionParticleBall::ScaleOut(std::function<void()> callback) const {
    ScaleTo(ball_->object(), {0, 0}, 0.5f).OnComplete(std::move(callback));
}

void CustomActionParticleBall::Interval(std::function<void()> callback) {
    Sequence().Wait(scaleInInterval).Owner(this).OnComplete(std::move(callback));
}

void CustomActionParticleBall::ScaleIn(std::function<void()> callback) const {
    ScaleTo(ball_->object(), ball_->initialLocalScale(), 0.5f).OnComplete(std::move(callback));
}

}  // namespace game::Sandbox
