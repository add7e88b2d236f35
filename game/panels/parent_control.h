// Asks for three digits that it tells in words. Who is too young to read them does not pass.
//
//     ParentControlManager::Show(true, [](bool) { OpenShop(); });
#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "game/panels/base_panel.h"

namespace engine {
class Canvas;
class Graphic;
class Text;
}  // namespace engine

namespace game {

class ParentControlScript final : public BasePanel {
 public:
    // Called with true when the digits were right and the panel has closed; never with false.
    std::function<void(bool)> OnValidated;

    Ref<Text> title1, title2;
    // The digits to enter, in words, and where those appear that were tapped.
    Ref<Text> targetTexts;
    std::vector<Ref<Text>> displayText;
    // Each is called like its digit.
    std::vector<Ref<Graphic>> numBtns;

    MORE_FIELDS(BasePanel, title1, title2, targetTexts, displayText, numBtns)

    // The language is that of all panels, whatever is said here.
    void Show(bool isChinese, Ref<SceneObject> origin);

 protected:
    Routine Begin() override;

 private:
    static constexpr int digits = 3, none = -1;

    void Enter(int digit);
    void ShowDigits();
    void Pass();
    void Refuse();

    std::array<int, digits> targetNums{}, displayNums{none, none, none};
    // How many of this attempt were entered.
    int clickCount = 0;
};

class ParentControlManager {
 public:
    // Opens one on a canvas; without any, on the first one that answers to fingers. It comes out of `origin`,
    // if there is one. Null, with a log line, when it can't be shown.
    static ParentControlScript* Show(bool isLandscape, std::function<void(bool)> onValidated,
                                     Ref<Canvas> renderCanvas = {}, Ref<SceneObject> origin = {});
};

}  // namespace game
