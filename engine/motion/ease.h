// How something gets from its start to its end: evenly, gently, or past the end and back.
#pragma once

namespace engine {

// In: slow at the start. Out: slow at the end. Back: a little beyond the start or the end. Flash: to the end
// and back to the start in turns, and stays at the end.
enum class Ease {
    Linear,
    InSine,
    OutSine,
    InQuad,
    OutQuad,
    InCubic,
    OutCubic,
    InQuint,
    InBack,
    OutBack,
    Flash
};

// For all that names none.
inline constexpr Ease defaultEase = Ease::OutQuad;

// How far it has come, from 0 to 1, when this much of its time is over, also from 0 to 1.
float Eased(Ease ease, float time);

}  // namespace engine
