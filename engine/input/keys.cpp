#include "engine/input/keys.h"

#include <set>
#include <string>
#include <utility>
#include <vector>

#include <SDL2/SDL.h>

namespace engine {

namespace {

using Names = std::set<std::string, std::less<>>;

Names pressed, released, held;
// What was told since the last frame: which key, and whether it went down.
std::vector<std::pair<std::string, bool>> reports;
std::string typed, typedSince;

}  // namespace

bool Keys::Pressed(std::string_view name) { return pressed.contains(name); }
bool Keys::Released(std::string_view name) { return released.contains(name); }
bool Keys::AnyPressed() { return !pressed.empty(); }
bool Keys::Held(std::string_view name) { return held.contains(name); }
bool Keys::AnyHeld() { return !held.empty(); }

const std::string& Keys::Typed() { return typed; }

bool Keys::Exists(std::string_view name) {
    return SDL_GetKeyFromName(std::string(name).c_str()) != SDLK_UNKNOWN;
}

void Keys::Press(std::string_view name) { reports.emplace_back(name, true); }
void Keys::Release(std::string_view name) { reports.emplace_back(name, false); }
void Keys::Type(std::string_view letters) { typedSince += letters; }

void Keys::Latch() {
    typed = std::exchange(typedSince, {});
    pressed.clear();
    released.clear();
    for (auto& [name, down] : std::exchange(reports, {})) {
        // A key that is held tells again and again that it is down.
        if (down && held.insert(name).second) pressed.insert(name);
        if (!down && held.erase(name)) released.insert(name);
    }
}

}  // namespace engine
