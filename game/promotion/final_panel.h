// The end page of an advert for a game that has a film.
#pragma once

#include <functional>

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/panels/library/web_image.h"
#include "game/promotion/display_model.h"

namespace game {

class FinalPanel final : public Component {
 public:
    Ref<WebImage> bgImage, gameIcon;
    Ref<Text> gameName, gameDesc, playText;
    Ref<Image> playBtn, closeBtn;

    FIELDS(bgImage, gameIcon, gameName, gameDesc, playText, playBtn, closeBtn)

    DisplayInterstitialModel model;
    std::function<void()> onClickClose, onClickPlay;

    void SetData(const DisplayInterstitialModel& advert, std::function<void()> whenClosed,
                 std::function<void()> whenPlayed);

    void OnFirstFrame() override;
};

}  // namespace game
