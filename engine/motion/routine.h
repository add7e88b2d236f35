// A flow that takes time, written from top to bottom: a coroutine that waits with co_await.
//
//     Routine Bed::OpenQuilt() {
//         quilt->active(false);
//         co_await Seconds(3);
//         quilt->active(true);
//     }
//
// A component starts it. It ends by itself, when it is stopped, or when the component's object is destroyed
// or deactivated. The object whose method it is may go earlier: its memory stays until the routine has ended.
//
// Arguments are values, and a Ref for each object: what a pointer or reference points to may be gone after a
// wait. For the same reason no lambda that captures is a routine.
#pragma once

#include <coroutine>
#include <cstdint>
#include <utility>

namespace engine {

class Component;
struct RoutineFrame;
struct RunningRoutine;

// What a coroutine of the game returns. It does nothing until a component starts it or another routine waits
// for it.
class [[nodiscard("start it, or wait for it with co_await")]] Routine {
 public:
    Routine(Routine&& other) noexcept : frame_(std::exchange(other.frame_, nullptr)) {}
    ~Routine();

 private:
    friend struct RoutineFrame;
    friend struct RunningRoutine;

    explicit Routine(RoutineFrame* frame) : frame_(frame) {}

    RoutineFrame* frame_;
};

// Remembers a started routine. Asking or stopping one that is over, or none, is harmless.
class RoutineHandle {
 public:
    RoutineHandle() = default;
    explicit RoutineHandle(RunningRoutine& routine);

    bool running() const;
    bool done() const { return !running(); }
    // Ends it at its wait, with the routines it waits for inline. One that stops itself runs on to its next
    // co_await.
    void Stop();

 private:
    RunningRoutine* routine_ = nullptr;
    uint64_t number_ = 0;
};

// --- What a routine can wait for: co_await NextFrame();
//
// Also another Routine, which runs at once as a part of this one; what it throws arrives here. And anything
// that has done(), as a value or through a Ref: the handle of a routine that runs by itself, a tween, a
// change of scenes. That wait is over however the other one ended, also when it was destroyed.

struct NextFrame {};

// Game time, and a frame at least.
struct Seconds {
    double count;
};

// co_await Until([&] { return bed->isEmpty(); }); asks once a frame, after the frame hooks.
template <class Question>
struct Until {
    Question question;
    explicit Until(Question asked) : question(std::move(asked)) {}
};

// When everything is drawn.
struct EndOfFrame {};

}  // namespace engine

#include "engine/motion/routine_frame.h"
