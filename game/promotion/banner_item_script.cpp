/*
 * Gives a list entry its banner and lets its button open the launchUrl through OpenOnClick; the
 * index plays no part.
 */
#include "game/promotion/banner_item_script.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "engine/ui/raw_image.h"
#include "game/promotion/display_model.h"
#include "game/promotion/table_item_script.h"

namespace game {

COMPONENT(BannerItemScript, "BannerItemScript");

void BannerItemScript::Setup(const DisplayModel& dm, int) {
    OpenOnClick(Need<Button>(), dm.launchUrl);
    Need<RawImage>().texture = dm.banner;
}

}  // namespace game
