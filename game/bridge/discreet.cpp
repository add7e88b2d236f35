/*
 * Cleans a text in two passes: the device's id is replaced first, then each run of exactly 32 hex
 * digits.
 */
#include "game/bridge/discreet.h"

#include <algorithm>

#include "engine/base/text_parts.h"
#include "game/bridge/pv_native.h"

namespace game {

// Signatures are MD5 digests, and nothing else here is written like one.
static std::string WithoutSignatures(const std::string& text) {
    constexpr size_t signatureLength = 32;
    const auto isDigit = [](unsigned char letter) { return std::isxdigit(letter) != 0; };
    std::string discreet;
    for (auto at = text.begin(); at != text.end();) {
        const auto end = std::find_if_not(at, text.end(), isDigit);
        // The whole run is measured, so one of 31 or 33 digits is copied as it stands and no piece
        // is cut out of a longer number.
        if (static_cast<size_t>(end - at) == signatureLength)
            discreet += "…";
        else
            discreet.append(at, end);
        at = std::find_if(end, text.end(), isDigit);
        discreet.append(end, at);
    }
    return discreet;
}

std::string Discreet(std::string text) {
    return WithoutSignatures(engine::ReplaceAll(std::move(text), PVNative::Instance().GetDeviceUID(), "…"));
}

}  // namespace game
