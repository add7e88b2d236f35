// For games that tell nothing of their own.
#pragma once

#include "game/services/analytics/helper_base.h"

namespace game::Sablecrest {

class SablecrestHelper final : public HelperBase<SablecrestHelper, SablecrestMessage, SablecrestEvent> {
 public:
    // What the end of a session tells beside the time.
    std::function<Values()> getBackgroundSCParams;

 private:
    Values BackgroundValues() const override {
        return getBackgroundSCParams ? getBackgroundSCParams() : Values();
    }
};

}  // namespace game::Sablecrest
