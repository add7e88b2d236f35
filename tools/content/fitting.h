// What lies somewhere on the first day can also be put back there: worlds ask what slots ask in the game.
#pragma once

#include <filesystem>

#include "engine/base/math.h"
#include "engine/base/value.h"

// Throws std::runtime_error with the reason when a slot would refuse a thing. Both are complete objects of
// templates. The slot is shown as large as `scale` says; the package has the pictures.
void CheckFits(const engine::Value& thing, const engine::Value& slot, engine::Vec2 scale,
               const std::filesystem::path& package);

// Two numbers in a list.
engine::Vec2 PairOf(const engine::Value& value, engine::Vec2 fallback);
