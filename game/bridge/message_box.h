// A question or a message above everything else, for the player to answer.
#pragma once

#include <functional>
#include <string>

#include "engine/scene/component.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace game {

using namespace engine;

class MessageBox final : public Component {
 public:
    struct Question {
        // Either may be empty.
        std::string title, message;
        // Yes and no; otherwise there is one button, which only closes it.
        bool canRefuse = false;
        // What the button says that agrees; empty for its usual word.
        std::string agree = {};
        // Hears which button it was.
        std::function<void(bool agreed)> onAnswer = {};
        // Its template beside that of the usual one.
        std::string look = "MessageBox";
    };

    // Shows one until it is answered. Null, with a log line, when it can't be shown.
    static MessageBox* Open(Question question);

    // What the template is made of. Each button has a text below it.
    Ref<Text> title, message;
    Ref<Button> yes, no, ok;
    Ref<SceneObject> card;

    FIELDS(title, message, yes, no, ok, card)

 private:
    void Ask(Question question);
    void Offer(Button& button, const std::string& word, bool agrees);

    std::function<void(bool agreed)> onAnswer_;
};

}  // namespace game
