#include "game/panels/parent_control.h"

#include <string>
#include <vector>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/text_parts.h"
#include "engine/ui/text.h"
#include "game/panels/i18n.h"
#include "tests/game/popup_page.h"

using namespace engine;
using game::I18N;
using game::ParentControlManager;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The question, open, and what came of it.
class ParentControlTest : public PopupPage {
 protected:
    ParentControlTest() {
        Ask([this](bool passed) { told.push_back(passed ? "passed" : "failed"); });
    }

    void Ask(std::function<void(bool)> onValidated, bool isLandscape = true) {
        panel = ParentControlManager::Show(isLandscape, std::move(onValidated));
        panel->OnClosed.Add([this] { told.push_back("closed"); });
        Wait(0.75);
    }
    // What the words say.
    std::vector<int> Wanted() const {
        std::vector<int> digits;
        for (std::string_view words = panel->targetTexts->text; !words.empty();) {
            const std::string_view word = TakeUntil(words, " ");
            for (int digit = 0; digit < 10; digit++)
                if (word == I18N::Get("NUM_" + std::to_string(digit))) digits.push_back(digit);
        }
        return digits;
    }
    void Press(int digit) const { Tap(panel->container->FindPath("Card/Digits/" + std::to_string(digit))); }
    void Enter(const std::vector<int>& digits) const {
        for (const int digit : digits) {
            Press(digit);
            Wait(0.3);
        }
    }
    std::string Shown() const {
        std::string shown;
        for (const auto& slot : panel->displayText) shown += slot->text;
        return shown;
    }

    Ref<game::ParentControlScript> panel;
    std::vector<std::string> told;
};

}  // namespace

TEST_F(ParentControlTest, TheRightDigitsLetGrownUpsPass) {
    for (const bool isLandscape : {true, false}) {
        if (!isLandscape) Ask([this](bool passed) { told.push_back(passed ? "passed" : "failed"); }, false);
        ASSERT_EQ(Wanted().size(), 3);
        Enter(Wanted());
        EXPECT_THAT(told, IsEmpty()) << "it is still closing";
        Wait(0.6);
        EXPECT_THAT(told, ElementsAre("passed", "closed"));
        EXPECT_FALSE(panel);
        told.clear();
    }
}

TEST_F(ParentControlTest, WrongDigitsCanBeTriedAgain) {
    const std::vector<int> wanted = Wanted();
    Enter({wanted[0], wanted[1]});
    Press((wanted[2] + 1) % 10);
    Wait(0.2);
    // A quick finger does not wait until it has stopped to shake.
    Press(wanted[0]);
    EXPECT_EQ(Shown().size(), 3);
    Wait(0.5);
    EXPECT_EQ(Wanted(), wanted);
    EXPECT_THAT(told, IsEmpty());

    const size_t left = Shown().size();
    Enter({wanted.begin() + left, wanted.end()});
    Wait(0.6);
    EXPECT_THAT(told, ElementsAre("passed", "closed"));
}

TEST_F(ParentControlTest, ItCanBeClosed) {
    Tap(panel->closeBtn.get());
    Wait(1);
    EXPECT_THAT(told, ElementsAre("closed"));
}

TEST_F(ParentControlTest, LiesAboveAllElseOfThePage) {
    SceneObject* counter = SceneObject::Create("Counter");
    counter->Add<Canvas>()->order(100);
    Scenes::Keep(counter);
    SceneObject::Create("Top")->Add<Canvas>();
    Ask({});
    EXPECT_EQ(panel->object().parent()->name(), "Top");
}
