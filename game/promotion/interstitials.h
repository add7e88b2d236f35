// What all adverts that fill the screen have in common.
#pragma once

#include <string>

#include "game/bridge/pv_native_action.h"
#include "game/panels/library/web_image.h"
#include "game/promotion/display_model.h"

namespace game {

// Lets everybody who listens for the host's adverts hear of ours as well: that one begins, or that it ends.
void TellAsHost(PAVEN::PVNativeAction::Code action);

// Reports what was done with an advert; MoreGame::G has the words for it.
void ReportAction(const DisplayInterstitialModel& advert, const std::string& action);

// Opens the game's page in a store, or the game itself.
void OpenLink(const DisplayInterstitialModel& advert);

// Shows a picture that is kept already, or fetches and keeps it.
void ShowKept(WebImage& image, const std::string& url);

}  // namespace game
