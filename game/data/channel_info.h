// What differs from shop to shop, like addresses and the name of the package.
#pragma once

#include <memory>
#include <string>

#include "game/data/table_rows.h"

namespace game {

// The row of a channel, or else that of "OPPO". Never null: where even that is missing, the row is empty.
std::shared_ptr<const rows::Common> ChannelInfo(const std::string& channel);

}  // namespace game
