/*
 * Watches for taps frame by frame and follows one command's list of places with a counter. A tap
 * on the expected place moves the counter on, a wrong one sends it back to the start. Once the
 * counter has passed the last place, the next frame flips the state, tells the listeners and
 * begins anew.
 */
#include "game/foundation/runtime_debug.h"

#include <algorithm>
#include <cmath>

#include "engine/base/log.h"
#include "engine/input/fingers.h"
#include "engine/scene/scenes.h"
#include "engine/screen/screen.h"

namespace game {

COMPONENT(RuntimeDebug, "RuntimeDebug");

RuntimeDebug* RuntimeDebug::CreateRuntimeCommand(std::string cmdName, Command cmds,
                                                 std::function<void(bool)> onEnableStateChanged) {
    auto* command = SceneObject::Create(std::move(cmdName))->Add<RuntimeDebug>();
    command->CommandPositions = std::move(cmds);
    command->SetOnEnableStateChangedCallback(std::move(onEnableStateChanged));
    return command;
}

void RuntimeDebug::SetOnEnableStateChangedCallback(std::function<void(bool)> callback) {
    OnEnableStateChanged.Add(std::move(callback));
}

void RuntimeDebug::OnFirstFrame() { Scenes::Keep(&object()); }

void RuntimeDebug::OnFrame() {
    if (CommandPositions.empty()) return;
    // Must come before the tap is checked, as Check and Hits read CommandPositions[currentInx] and
    // need the index in range.
    if (currentInx >= static_cast<int32_t>(CommandPositions.size())) {
        IsSomethingEnabled = !IsSomethingEnabled;
        currentInx = 0;
        OnEnableStateChanged(IsSomethingEnabled);
        LogWarning("Succeed: {}enabled {}", object().name(), IsSomethingEnabled ? "True" : "False");
    }
    const auto tap = std::ranges::find(Fingers::all(), true, &Finger::down);
    if (tap != Fingers::all().end()) Check(tap->position);
}

void RuntimeDebug::Check(Vec2 tap) {
    if (Hits(tap)) return Pass();
    if (currentInx >= 2)
        LogWarning("failed: {}    <----{}", NameOf(CommandPositions[currentInx]), currentInx);
    // It may be the start of another try.
    currentInx = 0;
    // With LeftTop, Top, Right, a second tap on LeftTop misses Top, yet counts as a new first hit
    // and leaves the index at 1.
    if (Hits(tap)) Pass();
}

bool RuntimeDebug::Hits(Vec2 tap) const {
    // In halves of the screen's size, from the bottom left.
    static constexpr Vec2 places[] = {{0, 2}, {1, 2}, {2, 2}, {2, 1}, {2, 0}, {1, 0}, {0, 0}, {0, 1}};
    const auto place = static_cast<size_t>(CommandPositions[currentInx]);
    if (place >= std::size(places)) return false;
    // On a screen of 1000 by 2000, Right {2, 1} lies at (1000, 1000); with areaRatio 0.2 a tap
    // counts up to 200 away.
    const Vec2 way = tap - places[place] * 0.5f * Screen::size();
    return std::hypot(way.x, way.y) <= std::trunc(areaRatio * Screen::size().x);
}

void RuntimeDebug::Pass() {
    Log("Passed: {}     {}    <----{}", object().name(), NameOf(CommandPositions[currentInx]), currentInx);
    currentInx++;
}

}  // namespace game
