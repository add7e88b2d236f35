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
    explicit AnimatorDeployer(DeployersGenerator& generator);
    ~AnimatorDeployer() override;

    // Is the person ready to be seen, and to be dressed and restored?
    bool isAniInitCompleted() const { return isAniInitCompleted_; }
    bool isSleeping() const { return isSleeping_; }
    bool isEating() const { return isEating_; }
    bool isDancing() const;

    // --- The face. Expressions are the keys of Config/NpcEmoji

    void DoFacialExpression(std::string_view fxString, const ExpressionArgs& args = {});
    // Wakes up with the expression from before, unless a lasting one has come since.
    void FxRevert();
    // The same after something that passes by itself; nobody wakes from it.
    void LastFxRevert();
    // Somebody who was switched off is back: what should have passed by itself meanwhile has.
    void ComeBack();
    // The last one that the child chose.
    const std::string& SerializedFxKey() const { return serializedFxKey_; }
    void DoBlink();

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

    // With the sound of it.
    void Eat(std::string sound = "Common_Eat");
    void EnterDrink();
    void EndDrink();
    void AfterEatBadFood();
    void StartSleeping();
    // When somebody lifts the quilt, and covers them again.
    void OpenQuilt();
    void CloseQuilt();
    void DoRandomDance();
    // After some seconds, lets both hands reach for their aims, or gives that up.
    void IKFall(float delay);
    void IKRevert(float delay);
    // Who starts it remembers it here.
    Routine DoSurpriseBoxThing();
    RoutineHandle surpriseCor;
    // Does the person stand around? After some seconds of that they show what they can.
    bool OnStandby = true;
    float standbyTime = 0;

    void Begin() override;
    void OnUpdate() override;
    // Colours once more, on another skeleton.
    Routine Init();

 protected:
    Routine InitAfterSpineChangeInit() override;

 private:
    // Draws an expression, without remembering that it was asked for.
    void ChangeFacialExpression(std::string_view key);
    // How the whole body takes part in it.
    void ChangeFxAni(std::string_view key, bool playPartical);
    void PlayFxAni(std::string_view key);
    void MoveNose(bool moveUp);
    // Anger reddens, shame turns green.
    void TintFace(std::string_view key);
    void ShowMouth(std::string_view upper, std::string_view lower);
    void ReachWithBothHands(float endValue, float dur, float delay) const;
    void ShowSleepMarker(bool shown) const;
    void Save() const;

    Routine Blink();
    Routine EatUp(std::string sound);
    Routine Drink();
    Routine SufferFromBadFood();
    Routine WakeForAMoment();
    // Can anybody see the person do something?
    bool isSeen() const;
    bool canShow() const;

    bool isAniInitCompleted_ = false, isSleeping_ = false, isEating_ = false;
    // What was asked for last, what is drawn, and what comes back after sleep, food and surprises.
    std::string fxKey_ = "Default", curFx_ = "Default", revertFxKey_ = "Default", serializedFxKey_;
    // Does the one that was asked for last pass by itself?
    bool isPassing_ = false;
    RoutineHandle blinking_, eating_, drinking_, badFood_, quilt_;
    // Has the mouth the shape of drinking?
    bool hasDrinkingMouth_ = false;

    Color skinColor_ = noSkinColor;
    float saturationParm_ = 0;
    int lipstickIndex_ = -1;
    Vec2 noseStartPos_{0, 0};
};

}  // namespace game::Characters
