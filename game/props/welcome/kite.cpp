#include "game/props/welcome/kite.h"

#include <algorithm>
#include <cmath>

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/base/clock.h"
#include "engine/ui/canvas.h"

namespace game::Welcome {

namespace {

// In the kite's own coordinates.
constexpr Vec2 lowerTip{0, -2.4f};
// As it is drawn: from the hand to the kite.
constexpr Vec2 drawnLine{-1, 3.02f};
constexpr float longestLine = 6.5f;
constexpr float bowLength = 0.75f;

// The part of its way that something goes in this frame; the greater the pull, the faster.
float Part(float pull) { return 1 - std::exp(-pull * Clock::Delta()); }

// Goes up and down between -1 and 1.
float Wave(double seconds, double shift = 0) {
    return static_cast<float>(std::sin(2 * M_PI * (Clock::Now() / seconds + shift)));
}

// What hangs straight down has none.
float AngleOf(Vec2 hanging) { return glm::degrees(std::atan2(hanging.x, -hanging.y)); }

}  // namespace

COMPONENT(Kite, "Welcome.Kite");

void Kite::OnFirstFrame() {
    rest_ = object().worldPosition();
    restAngle_ = object().worldRotation();
    for (const Ref<SceneObject>& bow : tail)
        bowEnds_.push_back(Vec2(bow->worldPosition()) - Vec2(0, bowLength));
}

void Kite::OnFrame() {
    Fly();
    StretchLine();
    TrailTail();
}

void Kite::OnPointerDown(PointerEvent& event) {
    if (held()) return;
    finger_ = event;
    grip_ = Vec2(object().worldPosition()) - Canvas::ToWorld(object(), event.position);
}

void Kite::Fly() {
    const Vec2 here = object().worldPosition(), hand = line->worldPosition();
    const Vec2 wanted = held() ? Canvas::ToWorld(object(), finger_->position) + grip_
                               : rest_ + Vec2(0.35f * Wave(7), 0.2f * Wave(4.5));
    const Vec2 goal = hand + (wanted - hand) * std::min(1.0f, longestLine / glm::distance(wanted, hand));
    const Vec2 step = (goal - here) * Part(held() ? 15 : 1.5f);
    object().worldPosition(here + step);

    // It leans back from where it flies.
    const float angle = object().worldRotation();
    const float lean = restAngle_ + 4 * Wave(3.2) - std::clamp(step.x * 200, -35.0f, 35.0f);
    object().worldRotation(angle + (lean - angle) * Part(4));
}

void Kite::StretchLine() {
    const Vec2 toKite = object().worldPosition() - line->worldPosition();
    line->worldRotation(AngleOf(toKite) - AngleOf(drawnLine));
    line->localScale(Vec2(glm::length(toKite) / glm::length(drawnLine)));
}

void Kite::TrailTail() {
    Vec2 begin = object().ToWorld(lowerTip);
    for (size_t bow = 0; bow < tail.size(); bow++) {
        // The wind blows each bow a little later than the one above it.
        const Vec2 blown{-1.6f + 1.4f * Wave(2.4, -0.17 * static_cast<double>(bow)), -2.4f};
        const Vec2 hanging = bowEnds_[bow] + blown * Clock::Delta() - begin;
        const Vec2 straightened = hanging * (bowLength / std::max(glm::length(hanging), 0.01f));
        tail[bow]->worldPosition(begin);
        tail[bow]->worldRotation(AngleOf(straightened));
        begin = bowEnds_[bow] = begin + straightened;
    }
}

}  // namespace game::Welcome
