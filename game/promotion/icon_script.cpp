/*
 * Asks its source for another game at a fixed interval and fades the picture over to it. OnFrame
 * counts the time and drives the fading; ChangeTexture swaps the pictures.
 */
#include "game/promotion/icon_script.h"

#include <utility>

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"

namespace game {

COMPONENT(IconScript, "IconScript");

void IconScript::SetAction(GetModel action, Ref<Texture> defaultIcon) {
    mGetTextureAction = std::move(action);
    Need<RawImage>().texture = std::move(defaultIcon);
}

void IconScript::OnFrame() {
    // As t starts at 11, above the interval of 3, the very first frame already asks for a game.
    if (t > INTERVAL) {
        t = 0;
        ChangeTexture();
    }
    t += Clock::Delta();
    if (!targetTex) return;
    Need<RawImage>().material().Set("_Progress", p);
    p += Clock::Delta();
}

void IconScript::ChangeTexture() {
    const auto model = mGetTextureAction ? mGetTextureAction() : std::nullopt;
    // Without a game or its icon the old picture stays. The time was already set back, so the next
    // try comes after another interval.
    if (!model || !model->icon) return;
    RawImage& image = Need<RawImage>();
    // The picture faded in last becomes the ground before the new one becomes the goal; otherwise
    // the icon would jump when p falls to 0. The first time there is no goal yet, and the default
    // icon is faded from.
    if (targetTex) image.texture = targetTex;
    targetTex = model->icon;
    image.material().Set("_ToTex", targetTex);
    p = 0;
    if (newIcon) newIcon->object().active(model->isNew);
}

void IconScript::OnClicked() const {
    if (mGetTextureAction) mGetTextureAction();
}

}  // namespace game
