// Hidden commands: tapping certain places at the rim of the screen in order switches something on or off.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace game {

using namespace engine;

// One command. Its object bears its name, and lives on in all scenes.
class RuntimeDebug final : public Component {
 public:
    enum class CommandPosEnum { LeftTop, Top, RightTop, Right, RightBottom, Bottom, LeftBottom, Left };
    using Command = std::vector<CommandPosEnum>;

    // How far from its place a tap may be, as a part of the screen's width.
    float areaRatio = 0.2f;
    // Where to tap. Without any, the command does nothing.
    Command CommandPositions;
    // Hears the new state.
    Event<bool> OnEnableStateChanged;

    // The next place.
    int32_t currentInx = 0;
    bool IsSomethingEnabled = false;

    FIELDS(areaRatio, CommandPositions, OnEnableStateChanged)

    static RuntimeDebug* CreateRuntimeCommand(std::string cmdName, Command cmds,
                                              std::function<void(bool)> onEnableStateChanged);
    // Adds one more who hears the state.
    void SetOnEnableStateChangedCallback(std::function<void(bool)> callback);

    void OnFirstFrame() override;
    void OnFrame() override;

 private:
    void Check(Vec2 tap);
    bool Hits(Vec2 tap) const;
    void Pass();
};

ENUM_NAMES(RuntimeDebug::CommandPosEnum, LeftTop, Top, RightTop, Right, RightBottom, Bottom, LeftBottom, Left)

}  // namespace game
