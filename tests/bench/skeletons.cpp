#include <fmt/core.h>

#include "engine/base/clock.h"
#include "engine/drawing/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/skeleton/skeleton_body.h"
#include "engine/skeleton/skeleton_player.h"
#include "engine/skeleton/skeleton_renderer.h"
#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;

namespace {

constexpr int slotCount = 75, boneCount = 45, partCount = 8;

std::string Name(std::string_view kind, int number) { return fmt::format("{}{:02}", kind, number); }

// About what a character has: a bone for every other slot, some cloth that several of them bend, and a face
// that changes.
Value Character() {
    Value file;
    for (int i = 0; i < boneCount; i++) {
        Value& bone = file["bones"][Name("bone", i)];
        if (i > 0) bone["parent"] = Name("bone", (i - 1) / 2);
        bone["position"] = Value::List{0.1f, 0.2f};
        for (const char* animation : {"idle", "wave"}) {
            if (animation == std::string("wave") && i % 4 > 0) continue;
            Value& track = file["animations"][animation]["bones"][Name("bone", i)];
            track["rotation"] = ReadJson("[[0, 0], [0.3, 20], [0.6, -10], [0.8, 5], [1, 0]]");
            if (i % 5 == 0) track["scale"] = ReadJson("[[0, 1, 1], [0.5, 1.1, 0.9], [1, 1, 1]]");
        }
    }
    const Value cloth =
        ReadJson(R"({"triangles": [0, 1, 4, 0, 4, 3, 1, 2, 5, 1, 5, 4, 3, 4, 7, 3, 7, 6, 4, 5, 8, 4, 8, 7],
        "vertices": [[-0.1, -0.1], [0, -0.1], [0.1, -0.1], [-0.1, 0], [0, 0], [0.1, 0], [-0.1, 0.1], [0, 0.1], [0.1, 0.1]],
        "bones": {"bone01": [1, 1, 1, 0.5, 0.5, 0.5, 0, 0, 0], "bone02": [0, 0, 0, 0.5, 0.5, 0.5, 1, 1, 1]}})");
    for (int i = 0; i < slotCount; i++) {
        const std::string name = Name("slot", i);
        file["slots"][name]["bone"] = Name("bone", i % boneCount);
        Value& shown = file["skins"]["default"][name];
        shown[name]["picture"] = "dot";
        if (i % 5 == 0) shown[name]["mesh"] = cloth;
        if (i % 25 > 0) continue;
        shown["shut"]["picture"] = "dot";
        file["animations"]["idle"]["slots"][name]["attachment"] = ReadJson(R"([[0, "shut"], [0.4, null]])");
    }
    return file;
}

}  // namespace

BENCH(skeletons) {
    const TemporaryFolder folder;
    folder.Put("dot.png", Picture(20, 20, {255, 255, 255, 255}).EncodePng());
    folder.Put("Character.skeleton", WriteJson(Character()));
    Resources::Open(folder.path);
    const bench::UnseenScreen screen;
    Clock::Step(1.0 / 60);

    Camera* camera = SceneObject::Create("Camera")->Add<Camera>();
    for (int i = 0; i < 30; i++) {
        SceneObject* object = SceneObject::Create("Character");
        object->localPosition(Vec2(i % 10 - 5, i / 10 - 2));
        auto* body = object->Add<SkeletonBody>();
        body->data(Resources::Load<SkeletonData>("Character"));
        body->onPosed.Add([body] { body->skeleton().FindBone("bone05")->rotation += 1; });
        // Everybody wears something else.
        for (int slot = 0; slot < slotCount; slot += 2) {
            const Ref<Material> worn = Material::Create();
            worn->Set("_MainTex", Texture::Create(Picture(4, 4)));
            worn->Set("_HSVRange", 1.0f);
            worn->Set("_ResultColor", Color());
            body->skeleton().slots()[slot].material = worn;
            body->skeleton().slots()[(slot + 1) % slotCount].material = worn;
        }
        auto* player = object->Add<SkeletonPlayer>();
        player->Play("idle", true);
        player->Play("wave", true, 1);
        for (int part = 0; part < partCount; part++) {
            auto* renderer = SceneObject::Create("Part", object)->Add<SkeletonRenderer>();
            renderer->from(Name("slot", slotCount * part / partCount));
            renderer->to(Name("slot", slotCount * (part + 1) / partCount - 1));
            renderer->onRebuilt.Add([renderer] { renderer->mesh()->shaderUvs = renderer->mesh()->vertices; });
        }
    }
    const auto move = [] {
        Clock::BeginFrame();
        SkeletonPlayer::StepAll();
        SkeletonBody::PoseAll();
        SkeletonPart::BuildAll();
    };
    report.Time("characters_30_move", 2.5, move);
    report.Allocations("characters_30_move_for_2_s", 0, [&] {
        for (int frame = 0; frame < 120; frame++) move();
    });
    report.Time("characters_30_frame", bench::noLimit, [&] {
        move();
        camera->Draw();
        screen.Finish();
    });
    Clock::Step(0);
}
