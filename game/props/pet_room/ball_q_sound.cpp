#include "game/props/pet_room/ball_q_sound.h"

#include "engine/animation/animator.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sound/sound_manager.h"

namespace game {

STATE_BEHAVIOUR(BallQSound, "BallQSound");

// Where the ball's sounds come from: a place that stays when it bounces.
static SceneObject& SoundsOf(SceneObject& ball) {
    const SceneObject* const main = ball.FindAbove("Main");
    SceneObject& anchor = main && main->parent() ? *main->parent() : ball;
    SceneObject* const sounds = anchor.FindChild("Sounds");
    return sounds ? *sounds : anchor;
}

static void Splash(Sandbox::SandboxObject& ball, SceneObject& wave, const SceneObject& sounds) {
    const Ref<SceneObject> spray = Function::PlayParticleOnSandObject(
        "Particles/Prefabs/P006PetRoom/P006_BathSpray.prefab", ball.object());
    if (spray) {
        spray->localScale({ball.initialMainSlotExtraRect().x, 1});
        spray->worldPosition(Vec2(wave.worldPosition()));
    }
    SoundManager::PlaySound("Common_FallInto_Water", &sounds);
}

// Twice, as it comes up again.
static Routine SplashInWater(Ref<Sandbox::SandboxObject> ball, Ref<SceneObject> sounds) {
    co_await Seconds(0.2);
    const SceneObject* const pool = ball->object().parent();
    const int next = ball->object().index() + 1;
    const Ref<SceneObject> wave = pool && next < pool->childCount() ? pool->child(next) : nullptr;
    if (!wave || !sounds) co_return;
    Splash(*ball, *wave, *sounds);
    co_await Seconds(0.5);
    if (wave && sounds) Splash(*ball, *wave, *sounds);
}

void BallQSound::OnEnter(Animator& animator, const Controller::State& /*state*/, int /*layer*/) {
    SceneObject& sounds = SoundsOf(animator.object());
    auto* const ball = animator.object().Get<Sandbox::SandboxObject>();
    const Sandbox::SandboxObject* const holder =
        ball && ball->belongSlot ? ball->belongSlot->sandboxObject() : nullptr;
    if (!holder || holder->variety != "GeneralObject") {
        SoundManager::PlaySound("P006PetRoom_Ball_01", &sounds);
    } else if (holder->object().name().find("Fishtank") == std::string::npos) {
        ball->Start(SplashInWater(ball, sounds));
    }
}

}  // namespace game
