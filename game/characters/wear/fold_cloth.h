// A piece of cloth in the three moments of being folded: flat, with its hem lifted, and with the hem on top.
// All three have the same corners, so that one can turn into the next.
#pragma once

#include "engine/drawing/mesh.h"

namespace game::Characters {

using namespace engine;

struct FoldCloth {
    // Their first part is the cloth's edge, which shows around the second, the cloth itself. Only the folded
    // one is thick enough for it: by so much its edge is larger.
    static Ref<Mesh> CreatePhase1(float outlinePower = 1);
    static Ref<Mesh> CreatePhase2(float outlinePower = 1);
    static Ref<Mesh> CreatePhase3(float outlinePower = 1);

    static constexpr float width = 100, height = 100;
    // Up to which part of its height the cloth is turned up.
    static constexpr float fold = 0.42f;
};

}  // namespace game::Characters
