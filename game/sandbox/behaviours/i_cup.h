// What one drinks from.
#pragma once

#include <string>
#include <string_view>

namespace game::Sandbox {

class ICup {
 public:
    virtual ~ICup() = default;
    // How much is in it: from -0.05, when it was drunk empty, to maxprogress.
    virtual float liquidprogress() const = 0;
    virtual float maxprogress() const = 0;
    // Takes a number of its material to another value. tweenid names the tween, for who wants to stop it.
    virtual void ChangeMatData(std::string_view name, float value, const std::string& tweenid,
                               float seconds) = 0;

    static constexpr float dry = 0.05f;
};

}  // namespace game::Sandbox
