#include "game/characters/bed.h"

#include "game/characters/playmate.h"

namespace game::Characters {

COMPONENT(Bed, "Characters.Bed");

void Bed::OnFirstFrame() {
    if (sleeper) sleeper->Need<Playmate>().Sleep(*this);
}

}  // namespace game::Characters
