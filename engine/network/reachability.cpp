#include "engine/network/reachability.h"

#include <atomic>
#include <chrono>

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/socket.h>

namespace engine {

namespace {

// Other threads ask as well. Negative while the machine is asked.
std::atomic<int> given = -1;

bool AskMachine() {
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

}  // namespace

bool IsNetworkReachable() {
    if (const int answer = given; answer >= 0) return answer != 0;
    // Some ask many times in a frame. Nobody notices half a second.
    using namespace std::chrono;
    static std::atomic<steady_clock::rep> holdsUntil = 0;
    static std::atomic<bool> known = false;
    const steady_clock::time_point now = steady_clock::now();
    if (now.time_since_epoch().count() >= holdsUntil) {
        known = AskMachine();
        holdsUntil = (now + milliseconds(500)).time_since_epoch().count();
    }
    return known;
}

void IsNetworkReachable(std::optional<bool> answer) { given = answer ? *answer : -1; }

}  // namespace engine
