// Brush, tongs, dryer, clippers, scissors: each moves in its own way while it is carried or touches
// somebody's hair, and some of them cut it.
#pragma once

#include <string_view>

#include "engine/motion/routine.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

// The main slot's first child has two children: what the tool looks like at rest, and at work. The scissors
// ("HairTool_P003_005") are both halves at once, which an Animator moves.
class CustumActionAfterDragHairTool final : public Component,
                                            public ICustomActionDrag,
                                            public ICustomActionContact {
 public:
    HEARS(StartCustomActionDrag)
    HEARS(EndCustomActionDrag)

    HEARS(EnterCustomActionContact)
    HEARS(EndCustomActionContact)

 private:
    bool Is(std::string_view number) const;
    bool isBrush() const;
    // Is that somebody's hair, and does the tool care?
    bool Touches(const SandboxSlot& receiver) const;

    Routine Wiggle();
    void PlaySpecialEffect() { Work(true); }
    void StopSpecialEffect() { Work(false); }
    void Work(bool atWork);
    // The tool has to stay there for a moment.
    Routine DoHairCut(Ref<SandboxSlot> receiver, int hairIndex);

    RoutineHandle wiggling_, haircutCor_;
};

}  // namespace game::Sandbox
