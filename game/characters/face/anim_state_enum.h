// What the numbers mean that people's animators take.
#pragma once

namespace game::Characters::AnimStateEnum {

// Of AnimatorHashIDs::bodyInt: what the whole body does.
enum BodyAnimState {
    Idle = 0,
    Fly = 1,
    // Lands on its feet.
    In = 2,
    // Is carried.
    Drag = 3,
    Dance001 = 11,
    Dance002 = 12,
    Dance003 = 13,
    Dance004 = 14,
    Show001 = 31,
    Show002 = 32,
    Show003 = 33
};

// Of AnimatorHashIDs::mouthInt: the number of the expression. The others don't move the face.
enum MouthAnimState { Empty = 0, Smile = 1, Eat = 6, Sleep = 7 };

}  // namespace game::Characters::AnimStateEnum
