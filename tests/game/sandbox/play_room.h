// The small world for tests: TEST_F(PlayRoom, ...).
#pragma once

#include <gtest/gtest.h>

#include "tests/game/sandbox/play_world.h"

namespace game::Sandbox {

struct PlayRoom : testing::Test, PlayWorld {};

}  // namespace game::Sandbox
