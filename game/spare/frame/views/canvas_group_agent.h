// Fades its canvas group out of the picture while a film of the game is made.
#pragma once

#include "game/panels/ua_video_helper.h"

namespace game {

class CanvasGroupAgent final : public UAVideoHelperAgent {
 public:
    void OnCallHideUI(const HideUI& event) override;
    void OnCallShowUI(const ShowUI& event) override;

 protected:
    Architecture& GetArchitecture() const override;
};

}  // namespace game
