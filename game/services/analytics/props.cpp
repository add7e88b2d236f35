#include "game/services/analytics/props.h"

#include <cmath>

#include "engine/app/machine.h"
#include "engine/screen/screen.h"
#include "game/bridge/pv_language.h"
#include "game/bridge/pv_native.h"

namespace game::Sablecrest {

using namespace engine;

const Value& Props::GetJsonObject() {
    if (!json_.isNothing()) return json_;
    const auto whole = [](float number) { return static_cast<int64_t>(std::lround(number)); };
    const PVLanguage language = PVNative::Instance().GetPVSystemLanguage();
    json_ = Value::Record{
        {"$os", Machine::system()},
        {"$device_name", Machine::model()},
        {"$device_model", Machine::maker() + " " + Machine::model()},
        {"$cpu_type", Machine::processor()},
        {"$memory", whole(Machine::memory())},
        {"$gpu_name", Machine::gpu()},
        {"$gpu_memory", 0},  // nobody tells
        {"$gpu_type", Machine::gpuLanguage()},
        {"$gpu_version", Machine::gpuVersion()},
        {"$language", NameOf(language == PVLanguage::Unknown ? PVLanguage::English : language)},
        {"$sys_language", PVNative::Instance().GetSystemLanguage()},
        {"$screen_width", whole(Screen::size().x)},
        {"$screen_height", whole(Screen::size().y)},
    };
    return json_;
}

}  // namespace game::Sablecrest
