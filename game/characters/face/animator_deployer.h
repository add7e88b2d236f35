// Gives a person a face, and lets them do things: eat, drink, sleep, dance, be surprised.
//
//     animator.DoFacialExpression("Laughing", {.playPartical = true, .canSerialize = true, .playFxAni =
//     true});
#pragma once

#include <string>
#include <string_view>

#include "engine/base/math.h"
#include "game/characters/people/deployer.h"

namespace game::Characters {

// How an expression comes.
struct ExpressionArgs {
    bool isWakeUp = false;
    // With sparks around the head.
    bool playPartical = false;
    // The child did it, so that it is kept.
    bool canSerialize = false;
    // It passes by itself.
    bool isSurpriseBoxCaused = false, isBadFoodCaused = false;
    // The head moves along.
    bool playFxAni = false;
};

class AnimatorDeployer final : public Deployer {
 public:
    using Deployer::Deployer;

    // Is the person ready to be seen, and to be dressed and restored?
    bool isAniInitCompleted() const { return isAniInitCompleted_; }
    bool isSleeping() const { return isSleeping_; }

    // --- The face. Expressions are the keys of Config/NpcEmoji

    void DoFacialExpression(std::string_view fxString, const ExpressionArgs& args = {});
    // Back to the one before.
    void FxRevert();
    // The last one that the child chose.
    const std::string& SerializedFxKey() const { return serializedFxKey_; }

    // --- Colours

    void ChangeSkinColor(Color skinColor, float saturationParm, bool canSerialize);
    // Of somebody whose skin was never coloured.
    static constexpr Color noSkinColor{0.1f, 0, 0, 0};
    Color skinColor() const { return skinColor_; }
    float saturationParm() const { return saturationParm_; }
    // -1 for the lips' own colour, or one of LipstickColor.
    void ChangeLipsColor(int LipstickIndex, bool canSerialize);
    int LipstickIndex() const { return lipstickIndex_; }

    // --- What the person does

    void Eat();
    void EnterDrink();
    void EndDrink();
    void AfterEatBadFood();
    void StartSleeping();
    // When somebody lifts the quilt, and covers them again.
    void OpenQuilt();
    void CloseQuilt();
    void DoRandomDance();
    // Who starts it remembers it here.
    Routine DoSurpriseBoxThing();
    RoutineHandle surpriseCor;
    // How long the person has been idle, in seconds: after a while they show what they can.
    float standbyTime = 0;

    void Begin() override;
    // Colours and face once more, on another skeleton.
    Routine Init();

 protected:
    Routine InitAfterSpineChangeInit() override;

 private:
    void ShowFace(std::string_view fxKey);

    bool isAniInitCompleted_ = false, isSleeping_ = false;
    std::string fxKey_ = "Default", serializedFxKey_;
    Color skinColor_ = noSkinColor;
    float saturationParm_ = 0;
    int lipstickIndex_ = -1;
};

}  // namespace game::Characters
