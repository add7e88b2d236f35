// Something that makes the page lighter: the sun, or a lamp.
#pragma once

namespace game::Sandbox {

class IGlobalLightPart {
 public:
    virtual ~IGlobalLightPart() = default;
    // From 0 to 1.
    virtual float lightIntensity() const = 0;
    virtual bool isSunAndMoon() const = 0;
};

}  // namespace game::Sandbox
