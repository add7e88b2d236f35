/*
 * Lets somebody on the map speak: PlayPlot picks a random plot, plays one of its sounds, sets a
 * movement in the animator and fills the given bubble with the matching picture. Without plots it
 * does nothing, and the bubble stays empty.
 */
#include "game/props/main_map/p001_spine.h"

#include <fmt/format.h>

#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/skeleton/skeleton_renderer.h"
#include "game/characters/face/animator_hash_ids.h"
#include "game/frame/helpers/utilities.h"
#include "game/sound/sound_manager.h"

namespace game {

COMPONENT(P001Spine, "P001Spine");

void P001Spine::PlayPlot(SceneObject& bubble) const {
    if (plots.empty()) return;
    const Plot& plot = Random::Pick(plots);
    if (!plot.AudioKeys.empty()) SoundManager::PlaySound(Random::Pick(plot.AudioKeys), soundsTF.get());
    Move();
    // An animal with bubbleInt 7 gets a file name that ends in "PetDem007.dyn".
    SetBubble(bubble, fmt::format("Contents/P001Main/Textures/UI/{}{}Dem{:03}.dyn", NameOf(poltPage),
                                  variety(), plot.bubbleInt));
}

void P001Spine::Move() const {
    if (isNpc) {
        object().NeedPath("Main").Need<Animator>().SetInt(Characters::AnimatorHashIDs::bodyInt,
                                                          Random::Int(31, 34));
    } else {
        Need<Animator>().SetInt("aniInt", Random::Int(0, 2) == 0 ? 10 : 5);
    }
}

void P001Spine::SetBubble(SceneObject& bubble, const std::string& path) {
    Log("P001NpcBubble_DynamicTexturePath:{}", path);
    const auto picture = Utilities::LoadByRelativePath<Sprite>(path);
    // Leaves before the animation is played, so a bubble without its picture is not started.
    if (!picture) return LogError("{}", path);
    bubble.NeedBelow("Sprite").Need<SpriteRenderer>().sprite = picture;
    bubble.Need<Animator>().Play("SenceBubble_Idle");
}

void P001Spine::SetStencil(SceneObject& transform) {
    // Inactive parts are included, so that one switched on later is not masked either.
    for (auto* part : transform.GetAllBelow<SkeletonRenderer>(Search::InactiveToo))
        part->mask = MaskMode::None;
}

}  // namespace game
