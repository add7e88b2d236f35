// A few words that fade in, rise, and fade away by themselves: UIViewTextHint::Show("All tidied up!");
#pragma once

#include <string>

#include "game/frame/views/ui_group_base.h"

namespace game {

using namespace engine;

class UIViewTextHint final : public Framework::UIGroupBase<UIViewTextHint> {
 public:
    UIViewTextHint();

    // "\n" in the text, as tables have it, begins a new line.
    static void Show(std::string text, const Framework::Transition& appear = FadeIn);

    static Routine FadeIn(Ref<SceneObject> target);
    // Also stands still for a while: what grown-ups have to know takes time to read.
    static Routine FadeInAndStay(Ref<SceneObject> target);
    static Routine FadeOut(Ref<SceneObject> target);

 private:
    void Initialize() override;
    void DidAppear() override;
};

}  // namespace game
