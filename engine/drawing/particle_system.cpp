#include "engine/drawing/particle_system.h"

#include <algorithm>
#include <cmath>
#include <random>

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/base/clock.h"
#include "engine/drawing/painter.h"
#include "engine/scene/scene_object.h"

namespace engine {

COMPONENT(ParticleSystem, "Engine.ParticleSystem");

namespace {

constexpr float beforeBegin = -1, shortestLife = 0.001f;

// Effects have a chance of their own: how something sparkles must not change what happens in the game.
float Chance(float from = 0, float to = 1) {
    static std::minstd_rand next;
    return glm::mix(from, to, static_cast<float>(next()) / static_cast<float>(next.max()));
}
float Chance(Vec2 range) { return Chance(range.x, range.y); }

// From 0 to 1 as well, but always far from the last ones: chance alone sends half a burst the same way.
float Spread() {
    static float last = 0;
    constexpr float goldenSection = 0.618034f;
    return last = glm::fract(last + goldenSection);
}

Vec2 Direction(float degrees) { return {std::cos(glm::radians(degrees)), std::sin(glm::radians(degrees))}; }

float Mix(float a, float b, float part) { return glm::mix(a, b, part); }

// A value at a part of the way through evenly spread ones.
template <class T>
T At(const std::vector<T>& values, float part, T otherwise) {
    if (values.empty()) return otherwise;
    const float place = part * static_cast<float>(values.size() - 1);
    const auto before = static_cast<size_t>(place), after = std::min(before + 1, values.size() - 1);
    return Mix(values[before], values[after], place - static_cast<float>(before));
}

}  // namespace

// --- Begin and end

void ParticleSystem::PlayAlone() {
    if (playing_) return;
    playing_ = true;
    time_ = beforeBegin;
    due_ = 0;
}

void ParticleSystem::ClearAlone() {
    playing_ = false;
    particles_.clear();
}

void ParticleSystem::Play() {
    for (auto* each : object().GetAllBelow<ParticleSystem>(Search::InactiveToo)) each->PlayAlone();
}

void ParticleSystem::Stop() {
    for (auto* each : object().GetAllBelow<ParticleSystem>(Search::InactiveToo)) each->StopAlone();
}

void ParticleSystem::Clear() {
    for (auto* each : object().GetAllBelow<ParticleSystem>(Search::InactiveToo)) each->ClearAlone();
}

void ParticleSystem::OnEnable() {
    if (playsAtOnce) PlayAlone();
}

// --- Each frame

void ParticleSystem::StepAll() {
    for (ParticleSystem* each : Listed<ParticleSystem>::all())
        if (each->running()) each->Step(Clock::Delta());
}

void ParticleSystem::Step(float seconds) {
    // Down is down, however the object is turned.
    const Affine& place = object().placement();
    Vec2 down{0, -1};
    if (inWorld) {
        down *= glm::length(place.y);
    } else if (const Vec2 turned = place.Inverse().ApplyDirection(down); turned != Vec2(0)) {
        down = glm::normalize(turned);
    }
    const Vec2 pull = down * gravity * seconds;
    const float kept = std::exp(-drag * seconds);
    for (Particle& each : particles_) {
        each.age += seconds;
        each.velocity = each.velocity * kept + pull;
        each.position += each.velocity * seconds;
        each.rotation += each.spin * seconds;
    }
    std::erase_if(particles_, [](const Particle& each) { return each.age >= each.lifetime; });
    if (!playing_) return;

    const float before = time_;
    time_ = before == beforeBegin ? 0 : before + seconds;
    EmitBursts(before, std::min(time_, duration));
    if (before != beforeBegin) due_ += rate * seconds;
    for (; due_ >= 1; due_--) Emit();
    if (time_ < duration) return;
    playing_ = loop && duration > 0;
    if (!playing_) return;
    time_ = std::fmod(time_, duration);
    EmitBursts(beforeBegin, time_);
}

void ParticleSystem::EmitBursts(float after, float until) {
    for (const ParticleBurst& burst : bursts)
        if (burst.time > after && burst.time <= until)
            for (int i = 0; i < burst.count; i++) Emit();
}

void ParticleSystem::Emit() {
    const float spread = Spread();
    Vec2 position{0, 0}, direction = Direction(360 * spread);
    if (shape == ParticleShape::Circle) position = direction * radius * std::sqrt(Chance());
    if (shape == ParticleShape::Box) position = boxSize * Vec2(spread - 0.5f, Chance() - 0.5f);
    if (shape == ParticleShape::Box) direction = {0, 1};
    if (shape == ParticleShape::Cone) direction = Direction(90 + angle * (spread - 0.5f));

    Particle born{.position = position,
                  .velocity = direction * Chance(speed),
                  .size = Chance(size),
                  .rotation = Chance(rotation),
                  .spin = Chance(spin),
                  .age = 0,
                  .lifetime = std::max(Chance(lifetime), shortestLife),
                  .color = Mix(startColor, otherStartColor.value_or(startColor), Chance())};
    if (inWorld) {
        const Affine& place = object().placement();
        born.position = place.Apply(born.position);
        born.velocity = place.ApplyDirection(born.velocity);
        born.size *= glm::length(place.y);
        born.rotation += object().worldRotation();
    }
    particles_.push_back(born);
}

// --- Looks

Affine ParticleSystem::home() const { return inWorld ? Affine() : object().placement(); }

Corners ParticleSystem::CornersOf(const Particle& particle, const Affine& home) const {
    const float scale = particle.size * At(sizeOverLife, particle.age / particle.lifetime, 1.0f);
    const Vec2 x = Direction(particle.rotation) * scale;
    return engine::CornersOf(sprite->place(), Affine{x, {-x.y, x.x}, particle.position}.Inside(home));
}

Rect ParticleSystem::worldBounds() const {
    if (!sprite || particles_.empty()) return {};
    const Affine around = home();
    Rect bounds = BoundsOf(CornersOf(particles_[0], around));
    for (const Particle& each : particles_) bounds = bounds.With(BoundsOf(CornersOf(each, around)));
    return bounds;
}

void ParticleSystem::Draw(Painter& painter) {
    if (!sprite) return;
    const Affine around = home();
    const Rect uv = sprite->uv();
    for (const Particle& each : particles_) {
        const Color now = At(colorOverLife, each.age / each.lifetime, Color());
        painter.Quad(*sprite->texture, CornersOf(each, around), uv, color * each.color * now);
    }
}

}  // namespace engine
