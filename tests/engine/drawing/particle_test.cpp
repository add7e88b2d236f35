/*
 * Runs particle effects on a clock that goes on by 0.1 seconds a frame and looks at the pixels or
 * bounds they have then. Effects come from Make with fixed values, and a test changes what it
 * needs before the next frame. Count draws a frame, so a call is also a step in time, and the
 * number and order of calls are part of what is expected.
 */
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/drawing/particle_system.h"
#include "tests/engine/drawing/small_screen.h"

using namespace engine;

namespace {

// Effects whose particles are single pixels that stand still in a row, unless a test says otherwise.
class Particles : public SmallScreen {
 protected:
    Particles() { Clock::Step(0.1); }

    static ParticleSystem* Make(SceneObject* parent = nullptr) {
        auto* system = SceneObject::Create("Effect", parent)->Add<ParticleSystem>();
        system->sprite = Sprite::Create(Texture::Create(Picture(1, 1, white)));
        system->shape = ParticleShape::Box;
        system->boxSize = {1.9f, 0};
        system->speed = {0, 0};
        // Ends between two frames: a particle that comes at 0 is seen in ten of them, from 0 to
        // 0.9, and is gone at 1.0.
        system->lifetime = {0.95f, 0.95f};
        return system;
    }

    // How many pixels the next frame shows in that colour.
    static int Count(Color32 color = white) {
        RunFrame();
        const Picture seen = Screen::Read();
        return static_cast<int>(std::ranges::count(seen.pixels, color));
    }
    static std::vector<int> Counts(int frames) {
        std::vector<int> counts;
        for (int i = 0; i < frames; i++) counts.push_back(Count());
        return counts;
    }
};

}  // namespace

TEST_F(Particles, ComeInBurstsAndByRate) {
    ParticleSystem* system = Make();
    system->duration = 0.45f;
    system->bursts = {{0, 5}, {0.25f, 2}};
    // The second burst, due at 0.25, is first seen in the fourth frame, at 0.3. The five leave
    // after the tenth frame, and the two stay for three more.
    EXPECT_EQ(Counts(14), (std::vector{5, 5, 5, 7, 7, 7, 7, 7, 7, 7, 2, 2, 2, 0}));
    EXPECT_FALSE(system->playing());

    system->loop = true;
    system->bursts = {{0, 1}};
    system->Play();
    // A round lasts 0.45 seconds, so new ones begin at 0.45 and 0.9 and are seen in the sixth and
    // tenth frames, at 0.5 and 0.9.
    EXPECT_EQ(Counts(10), (std::vector{1, 1, 1, 1, 1, 2, 2, 2, 2, 3}));
    system->Clear();

    system->bursts = {};
    system->rate = 30;
    system->Play();
    EXPECT_EQ(Count(), 0);
    EXPECT_NEAR(Count(), 3, 1);
    for (int i = 0; i < 20; i++) RunFrame();
    // 30 a second times 0.95 seconds of life is 28.5 at a time.
    EXPECT_NEAR(Count(), 28, 2) << "as many come as go";
}

TEST_F(Particles, BeginWhereTheirMakerPutsThem) {
    ParticleSystem* system = Make();
    system->boxSize = {0, 0};
    system->inWorld = true;
    system->bursts = {{0, 1}};
    // The extra half pixel makes the dot fill exactly one: 100 + 50.5 is the middle of column 150,
    // and 50 + 20.5 that of row 70.
    system->object().localPosition(Vec2(0.505f, 0.205f));
    EXPECT_EQ(PixelAt(150, 70), white);
    // What flies in the world stays behind, and the rest comes along.
    system->object().localPosition(Vec2(0.605f, 0.205f));
    EXPECT_EQ(PixelAt(150, 70), white);
    // The place it has, (0.505, 0.205), now counts from the object, so with that at -0.5 it shows
    // at (0.005, 0.205), pixel (100, 70).
    system->inWorld = false;
    system->object().localPosition(Vec2(-0.5f, 0));
    EXPECT_EQ(PixelAt(100, 70), white);
}

TEST_F(Particles, StopLetsThemLiveAndClearDoesNot) {
    ParticleSystem* system = Make();
    ParticleSystem* below = Make(&system->object());
    for (ParticleSystem* each : {system, below}) {
        each->loop = true;
        each->duration = 0.35f;
        each->bursts = {{0, 3}};
    }
    EXPECT_EQ(Count(), 6);
    // Stops the one below as well: otherwise a new round at 0.35 would add to the six.
    system->Stop();
    RunFrame();
    EXPECT_EQ(Counts(8), (std::vector{6, 6, 6, 6, 6, 6, 6, 6}));
    EXPECT_EQ(Count(), 0);

    system->PlayAlone();
    EXPECT_EQ(Count(), 3);
    system->Play();
    EXPECT_EQ(Count(), 6) << "it goes on, and the other begins";
    system->Clear();
    EXPECT_EQ(Count(), 0);

    system->object().active(false);
    system->object().active(true);
    EXPECT_EQ(Count(), 6) << "they begin by themselves";
    system->playsAtOnce = below->playsAtOnce = false;
    system->object().active(false);
    system->object().active(true);
    EXPECT_EQ(Count(), 0);
}

TEST_F(Particles, KeepTheColorTheyCameWith) {
    ParticleSystem* system = Make();
    system->bursts = {{0, 3}, {0.15f, 4}};
    system->startColor = {1, 0, 0, 1};
    EXPECT_EQ(Count(red), 3);
    system->startColor = {0, 1, 0, 1};
    RunFrame();
    EXPECT_EQ(Count(red), 3);
    EXPECT_EQ(Count(green), 4);
    system->colorOverLife = {{1, 1, 1, 1}, {1, 1, 1, 0}};
    RunFrame();
    EXPECT_EQ(Count(red), 0) << "they fade";
}

TEST_F(Particles, FlyAndFallAsTheirObjectStands) {
    struct {
        const char* what;
        float turn;
        bool inWorld;
    } cases[] = {{"upright", 0, false}, {"turned", 90, false}, {"turned in the world", 90, true}};
    for (const auto& each : cases) {
        ParticleSystem* system = Make();
        system->boxSize = {0, 0};
        system->bursts = {{0, 1}};
        system->speed = {1, 1};
        system->inWorld = each.inWorld;
        system->object().localRotation(each.turn);
        system->object().localScale({2, 2});
        RunFrame();
        RunFrame();
        // The box sends them upwards, as the object sees it.
        const Vec2 flown = system->worldBounds().center();
        const Vec2 upwards = each.turn == 0 ? Vec2(0, 0.2f) : Vec2(-0.2f, 0);
        EXPECT_NEAR(flown.x, upwards.x, 1e-4f) << each.what;
        EXPECT_NEAR(flown.y, upwards.y, 1e-4f) << each.what;
        EXPECT_NEAR(system->worldBounds().size().y, 0.02f, 1e-4f) << each.what;

        system->gravity = 10;
        // Gravity changes the speed before the step is made: 10 * 0.1 is 1, times 0.1 is 0.1, and
        // the scale doubles it to 0.2. It pulls down in the world even when the object is turned.
        RunFrame();
        const Vec2 fallen = system->worldBounds().center() - flown - upwards;
        EXPECT_NEAR(fallen.x, 0, 1e-4f) << each.what;
        EXPECT_NEAR(fallen.y, -0.2f, 1e-4f) << each.what;
    }
}

TEST_F(Particles, LeaveTheChanceOfTheGameAlone) {
    const auto draw = [&](bool sparkles) {
        Random::Seed(7);
        ParticleSystem* system = Make();
        system->bursts = {{0, sparkles ? 20 : 0}};
        system->size = {1, 3};
        RunFrame();
        // The next number after the same seed must not depend on whether 20 particles of random
        // size came before it.
        return Random::Int(0, 1'000'000);
    };
    EXPECT_EQ(draw(true), draw(false));
}
