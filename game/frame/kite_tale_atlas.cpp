#include "game/frame/kite_tale_atlas.h"

namespace game {

KiteTaleAtlas& KiteTaleAtlas::Interface() {
    static KiteTaleAtlas* atlas = nullptr;
    if (!atlas) {
        atlas = new KiteTaleAtlas;
        atlas->Init();  // its systems may already ask for it
    }
    return *atlas;
}

void KiteTaleAtlas::Init() {}

}  // namespace game
