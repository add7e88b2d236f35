// The look of the button that leads to other games of the same makers. What a tap on it does is said by what
// else sits on its object.
#pragma once

#include <optional>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/scene/component.h"

namespace game {

using namespace engine;

// The big one, whose object has "Big" in its name, is on the first page and the map; the small one in the
// rooms and on the painting page. Anywhere else it can't be seen.
class MoreGameController final : public Component {
 public:
    bool isBig() const { return _isBig; }

    // Lets something shake for so many seconds, again and again, with a pause after each time. A thing that
    // shakes already begins anew.
    static void PlayShakeRotateEffect(Ref<SceneObject> target, float duration, float power, int count,
                                      float delaytime);

    void OnCreate() override;
    void OnEnable() override;
    void OnFirstFrame() override;

 private:
    // Shows the button when the page is there, if it belongs on it.
    Routine Init();
    bool BelongsHere() const;

    bool _isBig = false;
    // How large it will be, while it can't be seen.
    std::optional<Vec2> hiddenScale_;
};

}  // namespace game
