// Counts how long a child plays that must not play for more than an hour, and ends the game then. It can also
// keep everybody out who has not registered with a name. Nothing switches on either by itself.
#pragma once

#include "engine/scene/component.h"

namespace game {

using namespace engine;

// Stands on the registration form.
class RealNameAuthenticationScript final : public Component {
 public:
    // Is the form there?
    static inline bool IsRealNameAuthentication = false;

    void OnCreate() override { IsRealNameAuthentication = true; }
    void OnDestroy() override { IsRealNameAuthentication = false; }
};

class AntiAdditionTip final : public Component {
 public:
    bool isUnderAge = false;
    // Is the time counted?
    bool isUnderAgePlaying = false;
    // In seconds.
    float playTime = 0;
    // Is the player asked to see to the network?
    bool showNetError = false;
    // Has the player registered?
    bool isSuccessResponse = false;
    // Is a network needed, and a name?
    static inline bool antiAddition = false;
    // The registration form, when there is one.
    Ref<SceneObject> realName;

    FIELDS(isUnderAge, isUnderAgePlaying, playTime, showNetError, isSuccessResponse, realName)

    // Both end the game when the player has read them.
    void ShowTimeLimit();
    void ShowQuitTip();

    static void OnQuitClick();
    static void OnConfirmButtonClicked() { OnQuitClick(); }

    void OnFrame() override;

 private:
    void CheckRegistration();
    void AskForNetwork();
    void CountTime();

    // When the last counted frame was; -1 while nothing is counted.
    double _lastRealtime = -1;
};

}  // namespace game
