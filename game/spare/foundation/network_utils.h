// Where this machine is in its network.
#pragma once

#include <optional>
#include <string>

namespace game {

class NetWorkUtils {
 public:
    enum class ADDRESSFAM { IPv4, IPv6 };

    // The first address of the last network interface that has one, or an empty text. Nothing when the
    // machine knows no IPv6 and that was asked for.
    static std::optional<std::string> GetIP(ADDRESSFAM family);
};

}  // namespace game
