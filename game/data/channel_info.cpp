#include "game/data/channel_info.h"

#include "engine/base/log.h"
#include "engine/base/run_guarded.h"
#include "game/data/config_table.h"

namespace game {

std::shared_ptr<const rows::Common> ChannelInfo(const std::string& channel) {
    std::shared_ptr<const rows::Common> info;
    RunGuarded(nullptr, "a search for a channel", [&] {
        CommonByte& table = *CommonByte::Instance();
        info = table.Tem(channel);
        if (info) return;
        LogError("Null [{}] channelInfo", channel);
        info = table.Tem("OPPO");
    });
    return info ? info : std::make_shared<const rows::Common>();
}

}  // namespace game
