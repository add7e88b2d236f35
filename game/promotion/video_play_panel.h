// The first page of an advert for a game that has a film. It lets nobody on before some seconds are over.
#pragma once

#include <functional>

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/panels/library/web_image.h"
#include "game/promotion/display_model.h"

namespace game {

class VideoPlayPanel final : public Component {
 public:
    // How many seconds are left. Then the way on takes its place.
    Ref<Image> timeBtn;
    Ref<Text> timeText;
    Ref<Image> skipBtn;
    Ref<Text> skipText;

    Ref<WebImage> gameIcon;
    Ref<Text> gameName, gameDesc, playText;
    Ref<Image> playBtn;

    FIELDS(timeBtn, timeText, skipBtn, skipText, gameIcon, gameName, gameDesc, playText, playBtn)

    DisplayInterstitialModel model;
    // No film comes to its end here, so the first is never called.
    std::function<void()> onVideoFinished, onClickSkip, onClickPlay;

    void SetData(const DisplayInterstitialModel& advert, std::function<void()> whenFinished,
                 std::function<void()> whenSkipped, std::function<void()> whenPlayed);

    void OnFirstFrame() override;

 private:
    Routine CountDown();
};

}  // namespace game
