#include "game/painting/pen_effect.h"

#include "engine/drawing/particle_system.h"
#include "engine/drawing/sorting_group.h"
#include "engine/scene/template.h"
#include "game/frame/helpers/utilities.h"
#include "game/painting/particle_auto_destruction.h"
#include "game/sound/sound_manager.h"

namespace game {

namespace {

// Above all parts of the dress.
constexpr int order = 100;

}  // namespace

void PenEffect::SetTypeEffect(const rows::PenTypeTemplate& type) {
    Destroy(drawParticle);
    type_ = type;
}

void PenEffect::Begin(Vec2 point, Color paint) {
    SoundManager::PlaySound(type_.PaintSoundKey);
    Destroy(drawParticle);
    const auto found = Utilities::LoadByRelativePath<Template>(type_.PaintParticle);
    drawParticle = found ? found->Make() : nullptr;
    if (!drawParticle) return;
    drawParticle->GetOrAdd<SortingGroup>()->order(order);
    for (ParticleSystem* each : drawParticle->GetAllBelow<ParticleSystem>())
        if (each->object().name() == "Paint") each->startColor = each->otherStartColor.emplace(paint);
    Follow(point);
    if (isBurst()) Destroy(drawParticle, drawParticle->NeedBelow<ParticleSystem>().duration);
}

void PenEffect::Follow(Vec2 point) const {
    if (drawParticle) drawParticle->worldPosition(point);
}

void PenEffect::End() {
    if (isBurst()) return;
    SoundManager::PlaySound(type_.PaintSoundKey + "_Stop");
    if (!drawParticle) return;
    // What has come already lives on.
    for (ParticleSystem* each : drawParticle->GetAllBelow<ParticleSystem>()) each->StopAlone();
    drawParticle->Add<ParticleAutoDestruction>();
    drawParticle = nullptr;
}

}  // namespace game
