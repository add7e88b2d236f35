// The world as a child finds it on the first day: content/Worlds/P003.world.json tells what there is in the
// bedroom that can be carried.
//
//     [
//       // On the floor: units from the middle of the world's lower edge.
//       {"template": "Contents/Common/Prefabs/Toys/SoccerBall", "place": [2.4, 0.5]},
//       // In a slot of something else. Its place is told from the slot's own.
//       {"template": "Contents/Common/Prefabs/Toys/Basket", "place": [-1.75, 0.4], "holds": {
//         "Inside": [{"template": "Contents/Common/Prefabs/Toys/Apple", "place": [0.3, 0]}]
//       }},
//       // On furniture, which stands in the scene's file: it is told by its name there.
//       {"furniture": "UpperShelf", "holds": {
//         "Top": [{"template": "Contents/Common/Prefabs/Toys/Sunflower", "place": [-0.5, 0]}]
//       }}
//     ]
//
// Held things hold others in the same way, as deep as you like. How a thing lies in a slot follows from the
// slot: on boards it stands, in hands it is held, it is worn where clothes go, and so on; "behaviour" tells
// another way, like "Sandbox.SandboxBehaviourHold".
//
// People stand in Human.world.json, pets in Pet.world.json, with what they wear in "holds". They wait in the
// list, in that order, unless "page" tells where they are: "page": "P003", "place": [-3, 1.4]. Such a place
// can also be one on furniture: "page": "P006", "on": {"furniture": "Nest", "slot": "Top"}, "place": [-1, 0].
// That furniture stands in the page's own world then, too.
#pragma once

#include <filesystem>
#include <string>

#include "engine/base/value.h"

// Is this file a world? "P003.world.json" is one.
bool IsWorld(const std::filesystem::path& source);

// Where the game looks for it.
std::filesystem::path WorldProduct(const std::filesystem::path& source);

// Answers the bytes of a world's product. The content folder has its templates and scenes, the package its
// pictures. Throws std::runtime_error with the reason, also when a slot would refuse what lies there.
std::string PackWorld(const engine::Value& world, const std::filesystem::path& source,
                      const std::filesystem::path& content, const std::filesystem::path& package);
