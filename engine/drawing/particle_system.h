// Small pictures that come, fly about and vanish: sparkles, hearts, bubbles.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/base/listed.h"
#include "engine/drawing/renderer.h"
#include "engine/drawing/sprite.h"

namespace engine {

// Point: from the object's place, in all directions. Circle: from anywhere in it, away from its middle. Box:
// from anywhere in it, upwards. Cone: from the object's place, upwards and a little to the sides.
enum class ParticleShape : uint8_t { Point, Circle, Box, Cone };
ENUM_NAMES(ParticleShape, Point, Circle, Box, Cone)

// Many that come at once.
struct ParticleBurst {
    // Seconds after the start.
    float time = 0;
    int count = 10;

    FIELDS(time, count)
};

// An effect can have several below one object. All lengths grow with the object.
class ParticleSystem final : public Renderer {
 public:
    // What each of them looks like.
    Ref<Sprite> sprite;

    // For so many seconds new ones come, and then again if it loops.
    float duration = 1;
    bool loop = false;
    // How many come in a second, beside the bursts.
    float rate = 0;
    std::vector<ParticleBurst> bursts;
    // Does it begin by itself whenever it is switched on? Whoever makes it has moved it by then.
    bool playsAtOnce = true;

    // --- What a new one is like: chance takes something between the two numbers, the least and the greatest

    // In seconds.
    Vec2 lifetime{1, 1};
    // In units a second.
    Vec2 speed{1, 1};
    // 1 is as large as the sprite.
    Vec2 size{1, 1};
    // In degrees, and in degrees a second.
    Vec2 rotation{0, 0}, spin{0, 0};
    // What is changed here is seen on new ones only.
    Color startColor;
    // With a second one, each has a colour between the two.
    std::optional<Color> otherStartColor;

    // --- Where they come from, and how they go on

    ParticleShape shape = ParticleShape::Point;
    // Of the circle.
    float radius = 0.5f;
    // Of the box.
    Vec2 boxSize{1, 1};
    // Of the cone, from side to side.
    float angle = 50;

    // What they have lost of their speed after a second, roughly: 0 nothing, 1 two thirds, 5 all of it.
    float drag = 0;
    // By how many units a second their fall becomes faster in each second.
    float gravity = 0;
    // These multiply size and colour, from the first moment of a life to the last, in even steps.
    std::vector<float> sizeOverLife;
    std::vector<Color> colorOverLife;
    // Do they stay behind when the object moves?
    bool inWorld = false;

    MORE_FIELDS(Renderer, sprite, duration, loop, rate, bursts, playsAtOnce, lifetime, speed, size, rotation,
                spin, startColor, otherStartColor, shape, radius, boxSize, angle, drag, gravity, sizeOverLife,
                colorOverLife, inWorld, Play, Stop, Clear)

    // --- These act on all systems on this object and below it; on those that are off as soon as they are on

    // Begins, unless it has begun already.
    void Play();
    // No more come. Those that are there live on.
    void Stop();
    // Stops, and takes away those that are there.
    void Clear();
    // The same for this one only.
    void PlayAlone();
    void StopAlone() { playing_ = false; }
    void ClearAlone();

    // Do new ones come, or are some still there?
    bool playing() const { return running() && (playing_ || !particles_.empty()); }

    Rect worldBounds() const override;

    void OnEnable() override;
    void OnDisable() override { ClearAlone(); }

    // Moves all of them on. Called once a frame.
    static void StepAll();

 private:
    struct Particle {
        // In the object's own coordinates, or in the world.
        Vec2 position, velocity;
        float size, rotation, spin;
        float age, lifetime;
        Color color;
    };

    void Step(float seconds);
    void Emit();
    // Those of the bursts between two moments, the first left out.
    void EmitBursts(float after, float until);
    Corners CornersOf(const Particle& particle, const Affine& home) const;
    void Draw(Painter& painter) override;

    // What the positions of particles are measured in.
    Affine home() const;

    std::vector<Particle> particles_;
    bool playing_ = false;
    // Seconds since the start; negative until the first step.
    float time_ = 0;
    // The fraction of a particle that the rate has added up to since the last one came.
    float due_ = 0;
    Listed<ParticleSystem> listed_{this};
};

}  // namespace engine
