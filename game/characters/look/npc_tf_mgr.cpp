#include "game/characters/look/npc_tf_mgr.h"

namespace game::Characters {

COMPONENT(NpcTFMgr, "Characters.NpcTFMgr");

}  // namespace game::Characters
