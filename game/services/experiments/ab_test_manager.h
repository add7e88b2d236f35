// The same idea, switched off: only the developers' tools put a device into a group.
#pragma once

#include <string>

#include "game/foundation/singletons.h"

namespace game {

class AbTestManager final : public MonoSingleton<AbTestManager> {
 public:
    // Under which the group is kept; each version of the game has its own.
    static std::string ABTESTSIGN();

    int group() const { return 0; }
    bool IsOpenABTest() const { return false; }
    bool InitABTest() { return false; }
    void ForceSetAbTestGroup(const std::string& group);
    // The game's version as a number: "1.2.3" is "1230".
    std::string confVersion() const;
};

}  // namespace game
