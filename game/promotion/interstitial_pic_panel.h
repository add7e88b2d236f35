// An advert that is one large picture. It slides in from below, and out again when it is closed or tapped.
#pragma once

#include <functional>

#include "engine/motion/ease.h"
#include "engine/ui/raw_image.h"
#include "game/panels/library/web_image.h"
#include "game/promotion/display_model.h"

namespace game {

class InterstitialPicPanel final : public Component {
 public:
    Ref<Graphic> close, download;
    Ref<WebImage> image;
    // What the download button says.
    Ref<RawImage> button_en, button_zh;
    // What slides, and what keeps fingers from it meanwhile.
    Ref<UiRect> container, mask;

    FIELDS(close, download, image, button_en, button_zh, container, mask)

    std::function<void()> onClickPlay, onClickClose;

    void SetData(const DisplayInterstitialModel& model);
    Routine Close();

    void OnCreate() override;

 private:
    void Play();
    Routine SlideTo(float height, Ease ease);

    bool isClosing_ = false;
};

}  // namespace game
