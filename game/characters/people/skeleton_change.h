// Gives somebody another body: a child's or a grown-up's, a mermaid's or one with legs.
#pragma once

#include <string_view>
#include "engine/base/ref.h"
#include "engine/motion/routine.h"

namespace game::Characters {

using namespace engine;

class NpcManager;

class SkeletonChange {
 public:
    explicit SkeletonChange(NpcManager& manager) : manager_(manager) {}

    // serialize: a potion does it. That is seen and heard, and kept in the record; who is like that already
    // only glitters.
    void ChangeAdult(bool isChild2Adult, bool serialize);
    // Takes a moment. Does nothing while another such change is under way.
    void ChangeMermaid(bool isMermaid2Human, bool serialize);

    bool isChanging() const { return changing_.running(); }

 private:
    static Routine BecomeMermaid(Ref<NpcManager> manager, bool isMermaid2Human);
    void TakeSkeleton(bool isMermaid2Human) const;
    void TakeBody(bool adult) const;
    // A mermaid has no feet.
    void TakeOffShoes() const;

    // An effect of the potions, around the whole body; and with its sound.
    void PlayPar(std::string_view name) const;
    void PlayMagic(std::string_view name) const;
    void Save() const;

    NpcManager& manager_;
    RoutineHandle changing_;
};

}  // namespace game::Characters
