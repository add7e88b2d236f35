// Something that happened in the game, as the statistics hear of it.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/value.h"
#include "game/services/analytics/props.h"

namespace game::Sablecrest {

using namespace engine;

// A game may derive its own, which tells more.
class SablecrestEvent {
 public:
    std::string action;
    // In seconds since 1970.
    int64_t time = 0;
    // Counts the events of this device.
    int64_t seq = 0;
    // "WIFI" or "4G".
    std::string networkType;
    // Tells apart groups of players whose game differs.
    std::string confVersion;
    std::vector<std::string> parameters;
    int level = -1;

    virtual ~SablecrestEvent() = default;

    Value GetJsonObject();
    virtual void Reset();

 protected:
    // Adds what only this game tells.
    virtual void AddOwnMembers(Value::Record& /*json*/) const {}

 private:
    void AddParameters(Value::Record& json) const;

    Props props;
};

}  // namespace game::Sablecrest
