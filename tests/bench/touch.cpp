#include "engine/drawing/camera.h"
#include "engine/geometry/collider.h"
#include "engine/pointer/hit.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"
#include "tests/bench/bench.h"

using namespace engine;

// A full room: 500 things to touch, each made of ten objects. A few of them lie under the finger.
BENCH(touch) {
    world::Reset();
    SceneObject::Create("Camera")->Add<Camera>();
    for (int i = 0; i < 500; i++) {
        SceneObject* thing = SceneObject::Create("Thing");
        thing->localPosition(Vec2(i % 25 * 0.7f - 8.4f, i / 25 * 0.5f - 5));
        thing->localRotation(static_cast<float>(i));
        if (i % 2) {
            thing->Add<BoxCollider>();
        } else {
            thing->Add<PolygonCollider>()->paths(
                {{{-0.5f, -0.5f}, {-0.7f, 0}, {0, 0.7f}, {0.7f, 0}, {0, -0.7f}}});
        }
        for (int part = 1; part < 10; part++) SceneObject::Create("Part", thing);
    }
    report.Time("touch_hit_500", 0.02, [] { bench::Keep(HitTest({960, 540})); });
    world::Reset();
}
