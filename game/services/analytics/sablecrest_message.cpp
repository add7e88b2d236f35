#include "game/services/analytics/sablecrest_message.h"

#include "engine/base/log.h"
#include "engine/base/text_parts.h"
#include "game/bridge/discreet.h"
#include "game/bridge/pv_native.h"
#include "game/services/analytics/broken_network_log.h"
#include "game/services/analytics/sablecrest_setting_asset.h"

namespace game::Sablecrest {

void SablecrestMessage::SetUID() {
    uid = PVNative::Instance().GetDeviceUID();
    Log(Discreet("[Sablecrest]==========> 供代码使用的UID:" + uid + " <=========="));
}

std::string SablecrestMessage::ToJson() const {
    const SablecrestSettingAsset& settings = SablecrestSettingAsset::InUse();
    Value::Record json = {{"$uid", uid.empty() ? Value() : Value(uid)}};
    if (settings.useSdk && !settings.facebookId.empty()) json.emplace_back("$fb_id", settings.facebookId);
    if (settings.useSdk && !settings.androidAdjustId.empty())
        json.emplace_back("$adjust_id", settings.androidAdjustId);
    json.emplace_back("$client", client);
    json.emplace_back("$timezone", timezone);
    Value::List all;
    for (const auto& event : events) all.push_back(event->GetJsonObject());
    json.emplace_back("$events", std::move(all));
    // Messages that have to wait lie in one file, with this mark between them.
    return ReplaceAll(WriteJson(json), BrokenNetworkLog::_SPLIT_MARK, R"(\u0023SCJsonSplit\u0023)");
}

void SablecrestMessage::Reset() {
    timezone.clear();
    events.clear();
}

}  // namespace game::Sablecrest
