// A button that leads to other games, for pages of the game and for the list of games. It goes when there are
// none to show, like the large one.
#pragma once

#include <functional>
#include <string>

#include "engine/pointer/handlers.h"
#include "engine/scene/component.h"
#include "engine/ui/raw_image.h"
#include "game/promotion/display_model.h"

namespace game {

using namespace engine;

class MoreGameButtonScript final : public Component, public HandlesClick {
 public:
    // Its Chinese and its English face.
    Ref<RawImage> zh, en;
    std::function<void()> OnClick;
    Ref<Texture> DefaultIcon;
    // Where it leads when the list of games is empty.
    std::string DefaultURL;

    FIELDS(zh, en, DefaultIcon, DefaultURL)

    // Shows the face in the player's language. What is to happen at the end is nobody's concern yet.
    MoreGameButtonScript& Show(const std::function<void()>& onClickClose = {});
    MoreGameButtonScript& Hide();
    // Its template says all that it shows.
    void SetupUI(const Ref<RawImage>& /*image*/, const std::function<DisplayModel()>& /*getTexAction*/,
                 const std::function<void()>& /*onClickClose*/) {}

    void OnFrame() override;
    void OnPointerClick(PointerEvent&) override {
        if (OnClick) OnClick();
    }
};

}  // namespace game
