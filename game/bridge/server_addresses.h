// Whom the game may speak with. Comes with the package, as "ServerAddresses"; as delivered, it is empty, and
// the game speaks with nobody.
#pragma once

#include <string>
#include <string_view>

#include "engine/scene/settings.h"

namespace game {

using namespace engine;

// Servers are written like "https://example.org"; what stands behind that is known to those who ask.
class ServerAddresses final : public Asset {
 public:
    // Who knows the maker's other games, whom it is told what was seen of them, and who manages them.
    std::string promotion, reports, management;
    // Who tells whether a device is in mainland China, where one shop may not offer the game.
    std::string regionCheck;
    // The maker's pages in the stores; the second is for games that teach.
    std::string storeIOS, storeIOSEducation, storeAndroid;

    FIELDS(promotion, reports, management, regionCheck, storeIOS, storeIOSEducation, storeAndroid)

    static ServerAddresses& Instance();
};

// The way to ask one of these servers, or any other from the settings: Server(addresses.regionCheck, "/cn").
// Empty when there is none. Only https counts, and http to this machine itself; all else is refused, with an
// error line.
std::string Server(std::string_view address, std::string_view path = "");

}  // namespace game
