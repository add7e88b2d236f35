/*
 * Asks the system for its network addresses and gives back one of the wanted family as numeric
 * text.
 */
#include "game/spare/foundation/network_utils.h"

#include <filesystem>
#include <memory>
#include <set>

#include <ifaddrs.h>
#include <netdb.h>
#include <netinet/in.h>

namespace game {

std::optional<std::string> NetWorkUtils::GetIP(ADDRESSFAM family) {
    const bool isNew = family == ADDRESSFAM::IPv6;
    if (isNew && !std::filesystem::exists("/proc/net/if_inet6")) return std::nullopt;

    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return "";
    const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> owner(all, freeifaddrs);
    const socklen_t length = isNew ? sizeof(sockaddr_in6) : sizeof(sockaddr_in);
    std::set<std::string> seen;
    std::string found;
    for (const ifaddrs* at = all; at; at = at->ifa_next) {
        if (!at->ifa_addr || at->ifa_addr->sa_family != (isNew ? AF_INET6 : AF_INET)) continue;
        char text[NI_MAXHOST];
        if (!seen.insert(at->ifa_name).second) continue;
        if (getnameinfo(at->ifa_addr, length, text, sizeof text, nullptr, 0, NI_NUMERICHOST) == 0)
            found = text;
    }
    return found;
}

}  // namespace game
