#include "game/bridge/device_id.h"

#include <random>

#include <fmt/core.h>

#include "engine/storage/preferences.h"

namespace game::PAVEN {

using engine::Preferences;

namespace {

// Not from the game's own chance, which a seed can repeat: no two devices may have the same.
std::string NewGuid() {
    std::random_device chance;
    const unsigned a = chance(), b = chance(), c = chance(), d = chance();
    // The fixed digits say that it is random.
    return fmt::format("{:08x}-{:04x}-4{:03x}-{:04x}-{:04x}{:08x}", a, b >> 16, b & 0xfff,
                       0x8000 | (c >> 16 & 0x3fff), c & 0xffff, d);
}

}  // namespace

std::string KeptDeviceId(std::string_view preference) {
    std::string id = Preferences::Text(preference);
    if (!id.empty()) return id;
    id = NewGuid();
    Preferences::Set(preference, id);
    Preferences::Save();
    return id;
}

}  // namespace game::PAVEN
