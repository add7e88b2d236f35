#include "game/services/analytics/sablecrest_helper.h"

namespace game::Sablecrest {

COMPONENT(SablecrestHelper, "SablecrestHelper");

}  // namespace game::Sablecrest
