// An advert for a game that has a film. The film isn't played: a first page shows what the game is about, and
// the end page asks whether to get it.
#pragma once

#include "game/panels/library/web_image.h"
#include "game/promotion/display_model.h"
#include "game/promotion/final_panel.h"
#include "game/promotion/video_play_panel.h"

namespace game {

class InterstitialVideoPanel final : public Component {
 public:
    Ref<VideoPlayPanel> videoPanel;
    Ref<FinalPanel> finalPanel;
    // The picture on the first page.
    Ref<WebImage> bgImage;

    FIELDS(videoPanel, finalPanel, bgImage)

    DisplayInterstitialModel model;

    void SetData(const DisplayInterstitialModel& advert);
    void OnClickPlay();

    void OnFirstFrame() override { ShowEnd(false); }

 private:
    void ShowEnd(bool isEnd);
};

}  // namespace game
