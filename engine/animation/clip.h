// An animation of plain objects: how the parts of a thing move, turn, grow, fade and change their picture.
//
//     {
//       "length": 0.5,
//       "tracks": {
//         ".": {"scale": [[0, 1, 1], [0.2, 1.2, 0.8], [0.5, 1, 1]]},
//         "Door/Knob": {"position": [[0, 0.1, 0], [0.5, 0.3, 0]], "rotation": [[0, 0], [0.5, 90]],
//                       "alpha": [[0, 1]], "active": [[0, true]], "sprite": [[0, "Contents/Common/Open"]]}
//       },
//       "events": [[0.3, "Callback", "opened"]]
//     }
//
// A track's name is the path from the animated object, which itself is "."; what it sets are the object's own
// local values. Without a length it ends with its last key.
#pragma once

#include <string>
#include <vector>

#include "engine/animation/clip_event.h"
#include "engine/animation/timeline.h"
#include "engine/drawing/sprite.h"
#include "engine/storage/resources.h"

namespace engine {

class SceneObject;

class Clip final : public Asset {
 public:
    float length = 0;
    std::vector<ClipEvent> events;

    // Sets everything as it is at that time; with a smaller weight, only as far from what it is now. What has
    // nothing in between, like pictures, changes only when the clip prevails.
    void Apply(SceneObject& object, float time, float weight = 1, bool prevails = true) const;

 private:
    friend class ClipReader;

    struct Track {
        std::string path;
        Timeline<Vec2> position, scale;
        Timeline<float> rotation, alpha;
        Steps<bool> active;
        Steps<Ref<Sprite>> sprite;

        void Apply(SceneObject& object, float time, float weight, bool prevails) const;
    };

    std::vector<Track> tracks_;
};

}  // namespace engine
