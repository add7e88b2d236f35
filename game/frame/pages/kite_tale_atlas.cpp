#include "game/frame/pages/kite_tale_atlas.h"

#include "game/panels/ua_video_helper.h"

namespace game {

KiteTaleAtlas& KiteTaleAtlas::Interface() {
    static KiteTaleAtlas* atlas = nullptr;
    if (!atlas) {
        atlas = new KiteTaleAtlas;
        atlas->Init();  // its systems may already ask for it
    }
    return *atlas;
}

void KiteTaleAtlas::Init() { RegisterSystem(std::make_shared<UAVideoUISystem>()); }

}  // namespace game
