// What an animated thing can do, and what makes it go from one to the other. Animators play it.
//
//     {
//       "parameters": {"isSitting": "bool", "aniBodyNum": "int", "aniInFloat": "float", "jump": "trigger"},
//       "layers": [{
//         "name": "Body Layer", "weight": 1, "start": "aniIdle",
//         "states": {
//           "aniIdle": {"loop": true, "speed": 1,
//                       "behaviours": {"Deployers.StateBaseBehaviour": {"dampTime": 0.1}},
//                       "transitions": [{"to": "aniDrag", "when": {"aniBodyNum": 3}, "seconds": 0.2}]},
//           "aniDrag": {"clip": "aniFly", "loop": true},
//           "aniIn": {"transitions": [{"to": "aniIdle"}]}
//         },
//         "anyState": [{"to": "aniIn", "when": {"aniBodyNum": 2}}]
//       }],
//       "clips": {"aniOpen": "Contents/Common/Animations/Open"},
//       "events": {"aniIn": [[0.5, "Callback", "landed"]]}
//     }
//
// A state plays the clip of its own name, unless it names another. A transition is taken as soon as all that
// stands in "when" is so: a value, or a comparison like [">", 0.5]. With "exitTime" it also waits until so
// much of the clip has played, where 1 is all of it; without either it comes at the end of the clip. A state
// does not lead to itself. "clips" are those of plain objects; a skeleton brings its own.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/clip_event.h"
#include "engine/storage/resources.h"

namespace engine {

class Clip;
class StateBehaviour;

// Numbers for the names of parameters, states ("aniIdle") and states with their layer ("Body Layer.aniIdle").
constexpr uint32_t NameHash(std::string_view name) {
    uint32_t hash = 2166136261u;
    for (const char letter : name) hash = (hash ^ static_cast<uint8_t>(letter)) * 16777619u;
    return hash;
}

enum class ParameterKind : uint8_t { Float = 1, Int = 3, Bool = 4, Trigger = 9 };

class Controller final : public Asset {
 public:
    struct Parameter {
        std::string name;
        uint32_t hash = 0;
        ParameterKind kind = ParameterKind::Float;
    };
    struct Condition {
        int parameter = 0;
        // '=', '!', '<' or '>'.
        char comparison = '=';
        float value = 0;
    };
    struct Transition {
        int to = 0;
        std::vector<Condition> when;
        std::optional<float> exitTime;
        // How long both are seen.
        float seconds = 0.15f;
    };
    struct State {
        std::string name;
        uint32_t hash = 0, fullHash = 0;
        // In `clips`.
        int clip = 0;
        float speed = 1;
        bool loop = false;
        std::vector<Transition> transitions;
        // Makes those of a new animator.
        std::vector<std::function<std::unique_ptr<StateBehaviour>()>> behaviours;
    };
    struct Layer {
        std::string name;
        float weight = 1;
        int start = 0;
        std::vector<State> states;
        std::vector<Transition> anyState;
    };
    struct NamedClip {
        std::string name;
        // Null when it is the skeleton's.
        Ref<Clip> clip;
        // All animators with this controller have them, also those that are added while the game runs.
        std::vector<ClipEvent> events;
    };

    std::vector<Parameter> parameters;
    std::vector<Layer> layers;
    std::vector<NamedClip> clips;
};

}  // namespace engine
