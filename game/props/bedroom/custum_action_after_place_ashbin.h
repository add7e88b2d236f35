// The frog that is a waste bin. It swallows what is let go on it with all that lies in that, and spits out
// who does not want to be thrown away, and what the child painted. What it swallowed is back at its first
// place at the next visit.
#pragma once

#include <string>
#include <vector>

#include "engine/drawing/particle_system.h"
#include "game/props/common/play_skeleton_animation_once.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

class CustumActionAfterPlaceAshbin final : public Component, public ICustomActionContact {
 public:
    // It munches, or shakes its head and opens its mouth.
    Ref<PlaySkeletonAnimationOnce> m_player, spitter;
    // What flies around its mouth: the first two for people and pets, the third for all else.
    Ref<ParticleSystem> par1, par2, par3;
    // Its mouth, seen from its main slot.
    Vec2 offset{0, 0};
    // The varieties that it spits out, and what holds one of them.
    std::vector<std::string> spitobj;
    // How far from the bin that lands, from the least to the greatest.
    Vec2 RandmX{0, 0}, RandmY{0, 0};

    FIELDS(m_player, spitter, par1, par2, par3, offset, spitobj, RandmX, RandmY)

    HEARS(StartCustomActionContact)

 private:
    Routine Take(Ref<SandboxObject> thing);
    Routine SpitOut(Ref<SandboxObject> thing);
    bool Refuses(const SandboxObject& thing) const;
};

}  // namespace game::Sandbox
