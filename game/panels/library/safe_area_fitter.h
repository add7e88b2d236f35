// The part of the screen that no notch and no round corner covers, for what keeps to it.
#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"

namespace game::PVLibraryTarnUGUI {

using namespace engine;

enum class SimDevice { None, iPhoneX, iPhoneXsMax };
ENUM_NAMES(SimDevice, None, iPhoneX, iPhoneXsMax)

class SafeAreaFitter : public Component {
 public:
    // Does it keep to the safe area from side to side, and from bottom to top? If not, it has the whole
    // screen there.
    bool ConformX = true, ConformY = true;
    // Pretends that this is the device, for developers only.
    SimDevice Sim = SimDevice::None;

    FIELDS(ConformX, ConformY, Sim)

 protected:
    // The area of the device that it pretends to be on, or else the given one. All is in pixels.
    Rect SimulatedOr(Rect area) const;
    // What is left of an area when the ends of long screens are kept free.
    Rect SafePartOf(Rect area) const;
    // The part of a safe area that it uses, which is logged.
    Rect Conform(Rect safeArea) const;

 private:
    bool isSimulated() const;
};

}  // namespace game::PVLibraryTarnUGUI
