// What those hear who have to go out of the picture while a film of the game is made. They listen through
// KiteTaleAtlas.
#pragma once

namespace game {

struct UAVideoHelperEvents {
    struct CallHideUIEvent {};
    struct CallShowUIEvent {};
};

}  // namespace game
