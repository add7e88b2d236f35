#include "game/frame/views/ui_view_text_hint.h"

#include <memory>
#include <utility>

#include "engine/base/log.h"
#include "engine/base/text_parts.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/text.h"
#include "game/foundation/switch_object_by_language.h"
#include "game/foundation/transform_utility.h"
#include "game/frame/views/loaders.h"

namespace game {

static CanvasGroup& GroupOf(SceneObject& hint) { return *hint.NeedPath("View").GetOrAdd<CanvasGroup>(); }

UIViewTextHint::UIViewTextHint() {
    loader(std::make_shared<Framework::ResourcesLoader>("Contents/Common/Prefabs/UI/UIViewTextHint.prefab",
                                                        [] { return TransformUtility::Find("PopupUI"); }));
}

void UIViewTextHint::Show(std::string text, const Framework::Transition& appear) {
    const auto hint = Create();
    hint->userInfo = std::move(text);
    hint->Present(appear);
}

void UIViewTextHint::Initialize() {
    UIGroup::Initialize();
    const auto* text = std::any_cast<std::string>(&userInfo);
    if (!text) return;
    const auto& hint = target()->NeedBelow("HintText").Need<SwitchObjectByLanguage>();
    if (SceneObject* shown = hint.GetTargetLanguageObject("Text"))
        shown->Need<Text>().text = ReplaceAll(*text, "\\n", "\n");
}

void UIViewTextHint::DidAppear() {
    UIGroup::DidAppear();
    if (operation()->operationType != Framework::OperationType::Dismiss) Dismiss(FadeOut);
}

Routine UIViewTextHint::FadeIn(Ref<SceneObject> target) {
    constexpr float time = 1.5f;
    Log("UIViewTextHintFadeIn");
    CanvasGroup& group = GroupOf(*target);
    group.alpha(0);
    FadeTo(group, 1, time);
    co_await Seconds(time);
}

Routine UIViewTextHint::FadeInAndStay(Ref<SceneObject> target) {
    co_await FadeIn(target);
    co_await Seconds(5);
}

Routine UIViewTextHint::FadeOut(Ref<SceneObject> target) {
    constexpr float duration = 1, ratio = 0.5f, way = 300;
    Log("UIViewTextHintFadeOut");
    CanvasGroup& group = GroupOf(*target);
    MoveYTo(group.object(), group.object().localPosition().y + way, duration);
    FadeTo(group, 0, duration * (1 - ratio)).Delay(duration * ratio);
    co_await Seconds(duration);
}

}  // namespace game
