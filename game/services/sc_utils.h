// The clocks that tell how long a child has played, on each page and in all.
#pragma once

#include <string>

#include "game/foundation/singletons.h"

namespace game {

// They stand still for now.
class SCUtils final : public MonoSingleton<SCUtils> {
 public:
    void StartPage(const std::string& /*page*/, const std::string& /*lastPage*/) {}
    void SettlePagePlayTime() {}
    void ResetPagePlayTime() {}
    // In seconds.
    double GetPagePlayTime(const std::string& /*page*/) const { return 0; }

    void SettleTotalPlayTime() {}
    float TotalPlayTime() { return 0; }

    // One shop may not offer the game everywhere.
    void StartCheckMainlandIP4GooglePlay();
};

}  // namespace game
