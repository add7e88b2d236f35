#include "game/services/ad_manager.h"

namespace game {

COMPONENT(AdManager, "AdManager");

}  // namespace game
