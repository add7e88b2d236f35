/*
 * Looks the one counter up by a fixed name, and makes it if there is none.
 */
#include "game/props/main_map/p001_scene_enter_count.h"

#include "game/foundation/kept.h"

namespace game {

COMPONENT(P001SceneEnterCount, "P001SceneEnterCount");

Ref<P001SceneEnterCount> P001SceneEnterCount::instance() {
    return FindOrKeep<P001SceneEnterCount>("[P001SceneEnterCount]");
}

}  // namespace game
