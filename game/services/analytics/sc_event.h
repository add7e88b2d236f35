// What the statistics call the things that happen in every game.
#pragma once

#include "engine/scene/fields.h"

namespace game::Sablecrest {

struct SCEvent {
    static constexpr const char* SC_EVENT_DAMN_IT = "$damnit";
    static constexpr const char* SC_EVENT_INSTALL = "$install";
    static constexpr const char* SC_EVENT_LOGIN = "$login";
    static constexpr const char* SC_EVENT_PAY = "$pay";
    static constexpr const char* SC_EVENT_SESSION = "$session";
    static constexpr const char* SC_EVENT_LEVELSTART = "levelStart";
    static constexpr const char* SC_EVENT_LEVELEND = "levelEnd";
    static constexpr const char* SC_EVENT_BACKGROUND = "background";
    static constexpr const char* SC_EVENT_IAP = "iap";
    static constexpr const char* SC_EVENT_GDPR = "gdpr";
    static constexpr const char* SC_EVENT_HOT_UPDATE = "hotUpdate";
};

// Why an advert did not appear.
enum class AdsFailReason { None, NetworkNotReachable, NotReady, UserCancel, Timeout, Cooldown };
ENUM_NAMES(AdsFailReason, None, NetworkNotReachable, NotReady, UserCancel, Timeout, Cooldown)

}  // namespace game::Sablecrest
