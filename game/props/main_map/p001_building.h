// A house of the town. Whoever lives there is glad of a visit, and its door opens into its page.
#pragma once

#include <vector>

#include "engine/animation/animator.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/motion/routine.h"
#include "game/foundation/page_number.h"
#include "game/sandbox/objects/sandbox_slot.h"

namespace game::P001 {

using namespace engine;

class P001Building final : public Component {
 public:
    // What moves when it is entered, and who stands before it: three people at most.
    std::vector<Ref<Animator>> aniList, npcList;
    // What the child taps.
    Ref<Sandbox::SandboxSlot> slot;
    // Where it leads; None is nowhere.
    PageNumber pageNumber = PageNumber::None;
    // What shines at night.
    Ref<SceneObject> windowsTf;

    FIELDS(aniList, npcList, slot, pageNumber, windowsTf)

    void OnFirstFrame() override;

    // Lit at once, as they are found at night.
    void ShowWindows() const;
    // They light up in the evening, and go out in the morning.
    void FadeWindows(bool isNight) const;

 private:
    // The house is glad, and its page opens.
    Routine DoSceneChange();
    // Only one house can be entered.
    void OnBuildingClicked() const { slot->eventCollider()->enabled(false); }

    // Where its effects come from.
    Ref<SceneObject> parsTF;
    // The pictures of its windows.
    std::vector<Ref<SpriteRenderer>> srs;
};

}  // namespace game::P001
