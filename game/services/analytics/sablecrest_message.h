// What is sent to the statistics at once: who we are, and what has happened.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/services/analytics/sablecrest_event.h"

namespace game::Sablecrest {

class SablecrestMessage {
 public:
    // The device's own id; empty until the host knows it.
    std::string uid;
    std::string client;
    // Like "GMT+08:00".
    std::string timezone;
    std::vector<std::shared_ptr<SablecrestEvent>> events;

    virtual ~SablecrestMessage() = default;

    virtual void Initialize() { client = "Android"; }
    // Asks the host for the id.
    virtual void SetUID();
    virtual std::string ToJson() const;
    // All but who we are.
    virtual void Reset();
};

}  // namespace game::Sablecrest
