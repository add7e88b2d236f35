// Somebody who can be played with: kicks while a finger carries it, lands on its feet, sits down or goes to
// bed, and dances when it is tapped.
#pragma once

#include "engine/pointer/handlers.h"

namespace game::Characters {

using namespace engine;

class Bed;

// Stands beside a Toy; its animator is on an object below.
class Playmate final : public Component, public HandlesDown, public HandlesBeginDrag {
 public:
    // What "aniBodyNum" is for its dance.
    int dance = 11;
    // How high it sits, seen from its soles when it stands.
    float lap = 0.85f;
    // How high its face is then.
    float face = 2.9f;

    FIELDS(dance, lap, face)

    // Lies down there until a finger takes it.
    void Sleep(Bed& bed);

    void OnCreate() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;

 private:
    Routine Land();
    void Wake(PointerEvent& event);
    void Act(int action);
    void Sit(bool sits);
    // From standing to lying, or back.
    void Turn(bool lies);

    bool tapped_ = false;
    // While it sleeps.
    Ref<Bed> bed_;
    RoutineHandle acting_;
};

}  // namespace game::Characters
