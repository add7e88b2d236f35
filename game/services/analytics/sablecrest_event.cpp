#include "game/services/analytics/sablecrest_event.h"

#include <fmt/core.h>

#include "game/bridge/release.h"
#include "game/services/analytics/sc_event.h"

namespace game::Sablecrest {

Value SablecrestEvent::GetJsonObject() {
    Value::Record json = {{"$action", action},
                          {"$time", time},
                          {"$seq", seq},
                          {"$network_type", networkType},
                          {"$app_version", std::string(releaseVersion)},
                          {"$conf_version", confVersion}};
    AddParameters(json);
    if (action == SCEvent::SC_EVENT_INSTALL) json.emplace_back("$props", props.GetJsonObject());
    AddOwnMembers(json);
    json.emplace_back("level", level);
    return json;
}

void SablecrestEvent::AddParameters(Value::Record& json) const {
    if (action != SCEvent::SC_EVENT_PAY) {
        for (size_t i = 0; i < parameters.size(); i++)
            json.emplace_back(fmt::format("v{}", i + 1), parameters[i]);
        return;
    }
    size_t next = 0;
    for (const char* name : {"$revenue", "$currency", "$revenue_usd", "$product_id", "$product_type"})
        json.emplace_back(name, next < parameters.size() ? parameters[next++] : "");
}

void SablecrestEvent::Reset() {
    action = networkType = confVersion = "";
    time = seq = 0;
    parameters.clear();
    level = -1;
}

}  // namespace game::Sablecrest
