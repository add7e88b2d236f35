// To whom the statistics go, and how. Comes with the package, as "SablecrestSetting".
#pragma once

#include <string>

#include "engine/scene/settings.h"

namespace game::Sablecrest {

using namespace engine;

class SablecrestSettingAsset final : public Asset {
 public:
    // The game's name there, and the key that signs what it sends. Without them nothing is sent.
    std::string appID, appKey;
    // Like "https://example.org/v1/track/"; the game's name follows.
    std::string sablecrestUrlPrefix;
    // Like "https://example.org/installs.do/sable/", for those who want to know which shop a new player came
    // from.
    std::string domesticActiveUrl;
    // Is that never told?
    bool overrideSendDomesticActiveUser = false;
    bool logEnable = true;
    // What waits to be sent; all beyond is dropped.
    int maxCacheEventCount = 50;
    // Are the names told that others know the device by?
    bool useSdk = false;
    std::string facebookId, androidAdjustId, otherAdjustId;
    // Seconds between two messages, and between two looks at what could not be sent.
    float sendGapTime = 2, noNetworkSaveGapTime = 1;
    // How often a message is tried, and how many seconds each time may take.
    int resendNum = 2, timeOut = 40;
    // Nothing depends on these.
    bool isDamnIt = false;
    std::string damnItUid;

    FIELDS(appID, appKey, sablecrestUrlPrefix, domesticActiveUrl, overrideSendDomesticActiveUser, logEnable,
           maxCacheEventCount, useSdk, facebookId, androidAdjustId, otherAdjustId, sendGapTime,
           noNetworkSaveGapTime, resendNum, timeOut, isDamnIt, damnItUid)

    // Null, with an error line, when the package has none.
    static Ref<SablecrestSettingAsset> Instance();
    // The same, or else one that is as it was delivered: silent.
    static const SablecrestSettingAsset& InUse();

    static bool IsAutoDamnIt() { return false; }
    // Where messages go; empty when there is no such server.
    std::string SablecrestUrl() const;
};

}  // namespace game::Sablecrest
