// The keys of the keyboard, by name: "escape", "menu", "f1", "a".
#pragma once

#include <string>
#include <string_view>

namespace engine {

class Keys {
 public:
    // Did it go down, or up, since the last frame?
    static bool Pressed(std::string_view name);
    static bool Released(std::string_view name);
    static bool AnyPressed();
    // Is it down?
    static bool Held(std::string_view name);
    // Is any of them?
    static bool AnyHeld();

    // The letters that were written since the last frame, whichever keys it took.
    static const std::string& Typed();

    // Is there a key of that name?
    static bool Exists(std::string_view name);

    // What the keyboard or a script reports is seen from the next frame on.
    static void Press(std::string_view name);
    static void Release(std::string_view name);
    static void Type(std::string_view letters);

    // Takes over what was reported since the last frame. Called once a frame.
    static void Latch();
};

}  // namespace engine
