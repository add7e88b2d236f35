#include "engine/drawing/particle_system.h"

#include "engine/base/clock.h"
#include "engine/drawing/camera.h"
#include "engine/scene/scene_object.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"

using namespace engine;

BENCH(particles) {
    const bench::UnseenScreen screen;
    Clock::Step(1.0 / 60);
    Camera* camera = SceneObject::Create("Camera")->Add<Camera>();
    camera->background = {1, 1, 1, 1};
    auto* snow = SceneObject::Create("Snow")->Add<ParticleSystem>();
    snow->sprite = Sprite::Create(Texture::Create(Picture(8, 8, {255, 255, 255, 255})));
    snow->bursts = {{0, 1000}};
    snow->lifetime = {1e6f, 1e6f};
    snow->speed = {0, 0};
    snow->boxSize = {19, 10};
    snow->shape = ParticleShape::Box;
    snow->sizeOverLife = {0, 1, 1, 0};
    snow->colorOverLife = {{1, 1, 1, 0}, {1, 1, 1, 1}, {1, 1, 1, 0}};
    report.Time("particles_1000", 0.2, [&] {
        Clock::BeginFrame();
        ParticleSystem::StepAll();
        camera->Draw();
    });
    Clock::Step(0);
}
