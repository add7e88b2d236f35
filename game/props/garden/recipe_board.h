// The recipe board beside the garden's drink machine. Its screen shows one recipe after the other; below it
// lies the recipe book.
#pragma once

#include <string>
#include <vector>

#include "game/props/garden/recipe_book.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::P004 {

// Its thing has the slots "LeftBtn" and "RightBtn" for the book, and "DrinkScreen", "ScreenLeftBtn" and
// "ScreenRightBtn". "Screen", right below "DrinkScreen", holds what is shown, and its mask.
class CustomActionDrinkLocker final : public Component {
 public:
    Ref<DrinkPageController> pageController;
    // After so many seconds the next recipe comes by itself.
    float screenScrollInterval = 30;

    FIELDS(pageController, screenScrollInterval)

    void OnFirstFrame() override;
    void OnFrame() override;

    // Shows the next recipe, which comes from above, or the one before, from below. While one slides, nothing
    // happens.
    void CheckSwitchScreen(bool isDown);

 private:
    void ClickPageButton(Sandbox::SandboxSlot& button, void (DrinkPageController::*turn)());
    Routine SwitchScreen(std::string drinkMixKey, bool isDown);
    SceneObject& MakeEquation(const std::string& drinkMixKey) const;

    Ref<Sandbox::SandboxObject> _sandboxObject;
    // False while a button of the book bounces.
    bool _canClick = true;
    Ref<SceneObject> _lastDrinkMixGo;
    RoutineHandle sliding_;
    // Since the last slide.
    float _time = 0;
    // In the order of this visit, and the place there of the one that comes next.
    std::vector<std::string> _randomDrinkMixKeyList;
    int _randomIndex = 0;
};

}  // namespace game::P004
