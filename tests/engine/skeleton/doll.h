// A small skeleton to play with: a trunk with an arm of two parts, and a hat.
#pragma once

#include <filesystem>

#include "engine/drawing/texture.h"
#include "engine/scene/scene_object.h"
#include "engine/skeleton/skeleton_body.h"
#include "engine/storage/resources.h"
#include "tests/engine/temporary_folder.h"

class Doll {
 public:
    Doll() {
        const auto put = [&](const char* name, int width, int height, engine::Color32 color) {
            folder.Put(name, engine::Picture(width, height, color).EncodePng());
        };
        put("Doll/trunk.png", 20, 40, {255, 0, 0, 255});
        put("Doll/arm.png", 10, 10, {0, 255, 0, 255});
        put("Doll/hat.png", 10, 10, {0, 0, 255, 255});
        put("Doll/cap.png", 10, 10, {255, 255, 255, 255});
        put("Doll/clear.png", 1, 1, {0, 0, 0, 0});
        folder.Put("Doll.skeleton", file);
        engine::Resources::Open(folder.path);
    }

    static engine::SkeletonBody* Make(const char* data = "Doll.asset") {
        auto* body = engine::SceneObject::Create("Doll")->Add<engine::SkeletonBody>();
        body->data(engine::Resources::Load<engine::SkeletonData>(data));
        return body;
    }

    TemporaryFolder folder;

 private:
    static constexpr const char* file = R"({
        "pictures": "Doll",
        "bones": {
            "root": {},
            "trunk": {"parent": "root", "position": [0, 0.1]},
            "arm": {"parent": "trunk", "position": [0.1, 0.1]},
            "hand": {"parent": "arm", "position": [0.2, 0]},
            "grip": {"parent": "root", "position": [0.5, 0.2]},
            "head": {"parent": "trunk", "position": [0, 0.2], "rotation": 10}
        },
        "slots": {
            "arm": {"bone": "arm"},
            "trunk": {"bone": "trunk"},
            "hat": {"bone": "head"},
            "dress": {"bone": "trunk", "attachment": null}
        },
        "ik": {"grip": {"bones": ["arm", "hand"], "target": "grip", "mix": 0}},
        "skins": {
            "default": {
                "arm": {"arm": {"picture": "arm", "position": [0.05, 0]}},
                "trunk": {"trunk": {"picture": "trunk"}},
                "hat": {"hat": {"picture": "hat", "rotation": -10}, "cap": {"picture": "cap"}},
                "dress": {"dress": {"picture": "hat", "mesh": {
                    "vertices": [[-0.05, -0.05], [-0.05, 0.05], [0.05, 0.05], [0.05, -0.05]],
                    "triangles": [0, 1, 2, 0, 2, 3],
                    "bones": {"trunk": [1, 1, 1, 0], "arm": [0, 0, 1, 2]}}}}
            },
            "party": {"hat": {"hat": {"picture": "cap"}}}
        },
        "animations": {
            "wave": {"bones": {"arm": {"rotation": [[0, 0], [1, 90, "linear"], [2, 0]]}}},
            "nod": {"length": 1, "bones": {"head": {"rotation": [[0, 40]]}, "arm": {"position": [[0, 0, 1]]}}},
            "dress": {"slots": {"hat": {"attachment": [[0, "cap"], [1, null]], "color": [[0, "#ff000080"]]}},
                      "order": [[0, {"hat": "arm"}], [1, {}]]},
            "hide": {"slots": {"hat": {"color": [[0, "#ffffff00", "step"]]}}}
        }
    })";
};
