// Somebody who can be played with: kicks while a finger carries it, lands on its feet or sits down, and
// dances when it is tapped.
#pragma once

#include "engine/pointer/handlers.h"

namespace game::Characters {

using namespace engine;

// Stands beside a Toy; its animator is on an object below.
class Playmate final : public Component, public HandlesDown, public HandlesBeginDrag {
 public:
    // What "aniBodyNum" is for its dance.
    int dance = 11;
    // How high it sits, seen from its soles when it stands.
    float lap = 0.85f;

    FIELDS(dance, lap)

    void OnCreate() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;

 private:
    Routine Land();
    void Act(int action);
    void Sit(bool sits);

    bool tapped_ = false;
    RoutineHandle acting_;
};

}  // namespace game::Characters
