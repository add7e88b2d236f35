#include "game/props/common/touch_effects.h"

#include "engine/drawing/particle_system.h"

namespace game::Sandbox {

namespace {

void PlayAll(const SceneObject& effect) {
    for (ParticleSystem* each : effect.GetAllBelow<ParticleSystem>(Search::InactiveToo)) each->PlayAlone();
}
void StopAll(const SceneObject& effect) {
    for (ParticleSystem* each : effect.GetAllBelow<ParticleSystem>(Search::InactiveToo)) each->StopAlone();
}

}  // namespace

bool FilterNode::Matches(const SandboxSlot& receiver) const {
    return receiver.sandboxObject()->variety == variety && receiver.object().name() == responseSlot;
}

void PlayEffect(const Template& effect, SceneObject& below, const std::string& name,
                std::optional<Vec2> place) {
    SceneObject* made = effect.Make(&below);
    if (!made) return;
    made->name(name);
    if (place) {
        made->worldPosition(*place);
    } else {
        made->localScale({1, 1});
    }
    made->GetOrAdd<SortingGroup>()->order(100);
    PlayAll(*made);
}

void EndEffect(const SceneObject& below, std::string_view name, float afterSeconds) {
    SceneObject* effect = below.FindChild(name);
    if (!effect) return;
    StopAll(*effect);
    Destroy(effect, afterSeconds);
}

void ShowEffect(SceneObject* effect) {
    if (!effect) return;
    effect->active(true);
    PlayAll(*effect);
}

Routine ShowEffectLater(Ref<SceneObject> effect, float afterSeconds) {
    co_await Seconds(afterSeconds);
    ShowEffect(effect.get());
}

void HideEffect(SceneObject* effect) {
    if (!effect) return;
    StopAll(*effect);
    effect->active(false);
}

}  // namespace game::Sandbox
