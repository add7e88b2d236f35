// A name for this device that says nothing about it.
#pragma once

#include <string>
#include <string_view>

namespace game::PAVEN {

// Made up at the first call, and kept under that name in the preferences.
std::string KeptDeviceId(std::string_view preference);

}  // namespace game::PAVEN
