#include "game/bridge/server_addresses.h"

#include <set>

#include "engine/base/log.h"
#include "engine/base/utf8.h"

namespace game {

SETTINGS(ServerAddresses);

ServerAddresses& ServerAddresses::Instance() {
    static Ref<ServerAddresses> instance;
    if (!instance) instance = Resources::Load<ServerAddresses>("ServerAddresses");
    if (!instance) instance = new ServerAddresses;
    return *instance;
}

static bool IsSafe(std::string_view address) {
    if (Lower(address.substr(0, 8)) == "https://") return address.size() > 8;
    constexpr std::string_view here = "http://127.0.0.1";
    if (!address.starts_with(here)) return false;
    // Not 127.0.0.1.example.org, nor a name before an "@".
    const std::string_view rest = address.substr(here.size());
    const std::string_view host = rest.substr(0, rest.find('/'));
    return host.empty() || (host[0] == ':' && host.find_first_not_of("0123456789", 1) == host.npos);
}

std::string Server(std::string_view address, std::string_view path) {
    if (address.empty()) return "";
    if (IsSafe(address)) {
        if (path.starts_with('/') && address.ends_with('/')) address.remove_suffix(1);
        return std::string(address).append(path);
    }
    static std::set<std::string, std::less<>> refused;
    if (refused.emplace(address).second) LogError("This is no address that begins with https: {}", address);
    return "";
}

}  // namespace game
