// A skeleton as files describe it: bones, what hangs on them, and how it all moves. Everything that stands in
// the scene with it shares it.
//
//     {
//       "material": "Materials/Skin",                      // draws all slots; may be left out
//       "pictures": "Spines/Npc/images",                   // pictures below start here, but for "/Pets/Eyes"
//       "bones": {                                         // parents first
//         "root": {},
//         "body": {"parent": "root", "position": [0, 1.2], "rotation": 0, "scale": [1, 1]},
//         "armL": {"parent": "body", "position": [-0.5, 0.8]}
//       },
//       "slots": {                                         // the first one is drawn first, behind all others
//         "armL": {"bone": "armL", "attachment": "armL", "color": "#ffffff"},
//         "dress": {"bone": "body"}
//       },
//       "ik": {"ikL": {"bones": ["armL", "foreArmL"], "target": "ikL", "bend": 1, "mix": 0}},
//       "skins": {
//         "default": {
//           "armL": {"armL": {"picture": "arm/armL", "position": [0, -0.3], "rotation": 0, "scale": [1, 1]}},
//           "dress": {"dress": {"picture": "dress/cloth001_dress", "mesh": {
//             "vertices": [[-1, -1], [0, 1], [1, -1]], "triangles": [0, 1, 2],
//             "bones": {"body": [1, 1, 0.5], "armL": [0, 0, 0.5]}}}}
//         }
//       },
//       "animations": {
//         "aniIdle": {
//           "length": 4,                                   // left out: until the last key
//           "bones": {"armL": {"rotation": [[0, 0], [2, 3], [4, 0]], "position": [], "scale": []}},
//           "slots": {"armL": {"attachment": [[0, "armL"], [1.9, null]], "color": [[0, "#ffffff"]]}},
//           "order": [[0, {"armL": "dress"}], [1, {}]]     // armL is drawn right before dress, then as ever
//         }
//       }
//     }
//
// One that differs little from another starts from that, and tells only what is other:
//
//     {"like": "Spines/Pet/Pet_SkeletonData", "pictures": "Pets/Fox", "bones": {"head": {"rotation": 5}}}
//
// Lengths are world units, and y points up. A slot shows what its skin has under the name of its attachment:
// left out, that is the slot's own name; null shows nothing. The middle of the uncut picture lies on the
// place of the bone, plus the attachment's own. An attachment without a picture waits for one to be put
// there.
//
// Keys are told in engine/animation/timeline.h. Position and rotation are added to how the bone rests, the
// scale multiplies it. "ik" turns one or two bones so that their end reaches for the target, which stands
// there at rest; "bend" is -1 for a joint that bends clockwise. The vertices of a mesh lie on the slot's bone
// at rest; left out, "uvs" are where they fall on the picture, and "bones" that bone alone.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/drawing/material.h"
#include "engine/skeleton/skeleton_animation.h"
#include "engine/skeleton/skin.h"
#include "engine/storage/resources.h"

namespace engine {

// Where a bone stands on its parent.
struct BonePose {
    Vec2 position{0, 0};
    float rotation = 0;
    Vec2 scale{1, 1};

    Affine placement() const;
};

class SkeletonData final : public Asset {
 public:
    struct Bone {
        std::string name;
        // None for a root; a parent comes before its children.
        int parent = none;
        BonePose rest = {};
    };
    struct Slot {
        std::string name;
        int bone = 0;
        std::string attachment = {};
        Color color = {};
    };
    struct Ik {
        std::string name;
        // The last one has the end that reaches for the target; the other one, if there is any, is its
        // parent.
        int bone = 0, upper = none;
        int target = 0;
        // Where that end is, on the last bone.
        Vec2 end{0, 0};
        bool clockwise = false;
        float mix = 1;
    };

    static constexpr int none = -1;

    Ref<Material> material;
    std::vector<Bone> bones;
    // In the order in which they are drawn.
    std::vector<Slot> slots;
    std::vector<Ik> iks;
    // The first one is the default: what the others lack is taken from there.
    std::vector<std::shared_ptr<const Skin>> skins;
    std::vector<SkeletonAnimation> animations;

    // Their numbers, or `none`.
    int FindBone(std::string_view name) const;
    int FindSlot(std::string_view name) const;
    int FindAnimation(std::string_view name) const;
    // Null when there is none of that name.
    std::shared_ptr<const Skin> FindSkin(std::string_view name) const;
};

}  // namespace engine
