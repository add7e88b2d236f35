// Makes an object a button: it gives way under the finger, comes back, and then its "OnClick" event happens.
//
//     GetEvent(*startBtn, InteractionType::OnClick).call([this] { Begin(); });
#pragma once

#include <functional>
#include <string>

#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

namespace game {

using namespace engine;

class Clickable final : public Component {
 public:
    // Is no click on its way? There is one at a time in the whole game; what else is tapped meanwhile does
    // nothing.
    static bool CanClick() { return click_.done(); }

    // What gives way; the object itself, if nothing else is said.
    Ref<SceneObject> target;
    Vec2 downedScale{0.8f, 0.8f};
    // In seconds.
    float downDuration = 0.1f, upDuration = 0.1f;
    // The sound of a click; none when empty.
    std::string soundKey = "UI_Button";
    // Told of each tap at once, also of one that comes to nothing.
    Event<> OnClick;

    FIELDS(target, downedScale, downDuration, upDuration, soundKey, OnClick)

    void OnCreate() override;

 private:
    void Press();
    // Comes back from a press; false when there was none.
    bool LetGo();
    void Release(bool isDragOut);
    // Lets the click happen when the button is back.
    void Click(const std::function<void()>& call);

    std::string tweenId() const { return std::to_string(id()) + "ClickScale"; }
    Tween Scale(Vec2 scale, float seconds);

    // The way back of the button that was clicked. Whatever cuts it off also lets the next click through.
    static inline Tween click_;

    Vec2 savedScale_{1, 1};
    bool isDown_ = false;
};

}  // namespace game
