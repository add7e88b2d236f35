/*
 * Sums up the notches reported between two calls of Latch, which shows the sum to readers and
 * starts again from zero.
 */
#include "engine/input/wheel.h"

#include <utility>

namespace engine {

namespace {

Vec2 reported{0, 0}, latched{0, 0}, place{0, 0};

}  // namespace

Vec2 Wheel::turned() { return latched; }

Vec2 Wheel::position() { return place; }

void Wheel::Turn(Vec2 notches, Vec2 position) {
    reported += notches;
    place = position;
}

void Wheel::Latch() { latched = std::exchange(reported, Vec2(0)); }

}  // namespace engine
