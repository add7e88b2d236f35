/*
 * Builds a box from a template, fills it in and waits for a tap. Open makes the object and hands
 * the question to Ask, which offers either yes and no or a single button. The first tap takes the
 * handler out, destroys the box and then passes on the answer.
 */
#include "game/bridge/message_box.h"

#include <utility>

#include "engine/app/app.h"
#include "engine/base/log.h"
#include "engine/motion/tween.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"

namespace game {

COMPONENT(MessageBox, "MessageBox");

MessageBox* MessageBox::Open(Question question) {
    const auto made = Resources::Load<Template>("Contents/Common/Prefabs/UI/" + question.look);
    SceneObject* object = made ? made->Make() : nullptr;
    if (!object) {
        LogError("This can't be shown: {} {}", question.title, question.message);
        return nullptr;
    }
    // The page may change behind it.
    Scenes::Keep(object);
    auto& box = object->Need<MessageBox>();
    box.Ask(std::move(question));
    return &box;
}

void MessageBox::Ask(Question question) {
    title->text = question.title;
    message->text = question.message;
    // Without a title, the message has its place too.
    if (question.title.empty()) message->rect().offsetMax(title->rect().offsetMax());

    const bool chinese = App::language() == "zh";
    // Replaces the agreeing word only: with "Buy", a question that can be refused shows "Buy" and
    // "No" in English.
    const auto agree = [&](const char* usual) { return question.agree.empty() ? usual : question.agree; };
    if (question.canRefuse) {
        Offer(*yes, agree(chinese ? "是" : "Yes"), true);
        Offer(*no, chinese ? "否" : "No", false);
    } else {
        Offer(*ok, agree(chinese ? "好" : "OK"), true);
    }
    // The buttons look at the handler only when tapped, so it can be set after them; the question
    // has lost it from here on.
    onAnswer_ = std::move(question.onAnswer);
    PunchScale(card, {0.06f, 0.06f}, 0.3f);
}

void MessageBox::Offer(Button& button, const std::string& word, bool agrees) {
    button.object().active(true);
    button.object().NeedBelow<Text>().text = word;
    button.onClick.Add(this, [this, agrees] {
        // Two fingers may tap at once; the first one counts.
        const auto answer = std::exchange(onAnswer_, nullptr);
        Destroy(&object());
        if (answer) answer(agrees);
    });
}

}  // namespace game
