// An icon that fades from one game to the next, every three seconds.
#pragma once

#include <functional>
#include <optional>

#include "engine/ui/image.h"
#include "engine/ui/raw_image.h"
#include "game/promotion/display_model.h"

namespace game {

// Sits beside a raw image whose material fades by "_Progress" to "_ToTex".
class IconScript final : public Component {
 public:
    using GetModel = std::function<std::optional<DisplayModel>()>;

    // A badge for games that are new.
    Ref<Image> newIcon;

    FIELDS(newIcon)

    // Where the games come from, and what is shown before the first of them.
    void SetAction(GetModel action, Ref<Texture> defaultIcon);
    void OnClicked() const;

    void OnFrame() override;

 private:
    static constexpr float INTERVAL = 3;

    void ChangeTexture();

    GetModel mGetTextureAction;
    // Seconds since the last change, of which the first comes at once, and how far the fading is.
    float t = 11, p = 0;
    Ref<Texture> targetTex;
};

}  // namespace game
