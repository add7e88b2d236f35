// Gives somebody another body: a child's or a grown-up's, a mermaid's or one with legs.
#pragma once

#include <string_view>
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
    // An effect of the potions, around the whole body; with its sound.
    void PlayPar(std::string_view name) const;
    void PlayMagic(std::string_view name) const;
    void Save() const;
    void TakeBody(bool adult) const;

    NpcManager& manager_;
    RoutineHandle changing_;
};

}  // namespace game::Characters
