// Whoever is put down on its collider sits down there.
#pragma once

#include "engine/scene/component.h"

namespace game::Characters {

using namespace engine;

class Seat final : public Component {};

}  // namespace game::Characters
