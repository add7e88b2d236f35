#include <vector>

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"
#include "tests/bench/bench.h"

using namespace engine;

namespace {

class Quiet : public Component {};
COMPONENT(Quiet, "Bench.Quiet");

constexpr int count = 5000;
constexpr int depth = 5;

// Many trees of which each root has one object below the other.
struct Forest {
    std::vector<SceneObject*> objects;

    Forest() {
        for (int i = 0; i < count; i++) {
            SceneObject* object = SceneObject::Create("Leaf", i % depth ? objects.back() : nullptr);
            object->localRotation(5);
            object->localPosition({1, 2, 0});
            objects.push_back(object);
        }
    }

    void Move(float to) {
        for (int i = 0; i < count; i += depth) objects[i]->localPosition({to, 1, 0});
        for (const SceneObject* object : objects) bench::Keep(object->worldPosition());
    }
};

// The same without any objects.
struct PlainForest {
    struct Leaf {
        Affine local, world;
        float z, worldZ;
    };
    std::vector<Leaf> leaves{count};

    void Move(float to) {
        for (int i = 0; i < count; i += depth) leaves[i].local.origin = {to, 1};
        for (int i = 0; i < count; i++) {
            Leaf& leaf = leaves[i];
            const bool isRoot = i % depth == 0;
            leaf.world = isRoot ? leaf.local : leaf.local.Inside(leaves[i - 1].world);
            leaf.worldZ = isRoot ? leaf.z : leaf.z + leaves[i - 1].worldZ;
            bench::Keep(leaf.world);
        }
    }
};

void RunHooks() {
    world::RunFirstFrames();
    world::RunFrames();
    world::RunLateFrames();
    world::RunDestruction();
}

}  // namespace

BENCH(objects) {
    world::Reset();
    Forest forest;
    PlainForest plain;
    float to = 0;
    report.Ratio("move_5000", 5, [&] { forest.Move(to++); }, [&] { plain.Move(to++); });

    for (SceneObject* object : forest.objects)
        for (int i = 0; i < 4; i++) object->Add<Quiet>();
    report.Time("hookless_20000", 0.02, RunHooks);
    world::Reset();
}
