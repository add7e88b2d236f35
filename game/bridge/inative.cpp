/*
 * Writes the texts that requests carry, and ends the game when a request that needs the start
 * comes before it.
 */
#include "game/bridge/inative.h"

#include <fmt/core.h>

#include "engine/app/app.h"
#include "engine/base/log.h"

namespace game::PAVEN {

Part::Part(float number) : text(fmt::format("{}", number)) {}

Part Part::WithCents(float number) { return fmt::format("{:.2f}", number); }

std::string Join(std::string_view separator, std::initializer_list<Part> parts) {
    std::string joined;
    for (const Part& part : parts) {
        // Compares addresses, not texts, so equal parts are still separated: {0, 0} with "," gives
        // "0,0".
        if (&part != parts.begin()) joined += separator;
        joined += part.text;
    }
    return joined;
}

bool INative::NeedsStart(std::string_view error) const {
    if (s_started) return true;
    engine::LogError(error);
    engine::App::Quit();
    return false;
}

}  // namespace game::PAVEN
