#include "engine/network/reachability.h"

#include <atomic>

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/socket.h>

namespace engine {

// Other threads ask as well. Negative while the machine is asked.
static std::atomic<int> given = -1;

void IsNetworkReachable(std::optional<bool> answer) { given = answer ? *answer : -1; }

bool IsNetworkReachable() {
    if (const int answer = given; answer >= 0) return answer != 0;
    ifaddrs* addresses = nullptr;
    if (getifaddrs(&addresses) != 0) return false;
    bool reachable = false;
    for (const ifaddrs* at = addresses; at && !reachable; at = at->ifa_next) {
        const unsigned flags = at->ifa_flags;
        const int family = at->ifa_addr ? at->ifa_addr->sa_family : AF_UNSPEC;
        reachable =
            (flags & IFF_RUNNING) && !(flags & IFF_LOOPBACK) && (family == AF_INET || family == AF_INET6);
    }
    freeifaddrs(addresses);
    return reachable;
}

}  // namespace engine
