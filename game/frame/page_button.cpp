#include "game/frame/page_button.h"

#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "game/frame/function.h"

namespace game::Framework {

COMPONENT(PageButton, "Frame.PageButton");

void PageButton::OnPointerClick(PointerEvent&) {
    if (!IsTweening(object())) Start(Leave());
}

// Gives way under the finger first, so that the child sees what it did.
Routine PageButton::Leave() {
    co_await PunchScale(object(), object().localScale() * -0.15f, 0.25f);
    Function::GotoPage(PageNumberSceneNameDict::GetPageNumber(page));
}

}  // namespace game::Framework
