// A flow that takes time, written from top to bottom: a coroutine that waits with co_await.
//
//     Routine Bed::OpenQuilt() {
//         quilt->active(false);
//         co_await Seconds(3);
//         quilt->active(true);
//     }
//
// It can wait for: NextFrame(), Seconds(n), Until(condition), EndOfFrame(), another Routine, the RoutineHandle of one
// that runs by itself, a Tween, a SceneChange or anything else with done().
#pragma once

#include <coroutine>
#include <functional>
#include <memory>

#include "engine/base/ref.h"

namespace engine {

class Component;

// What a coroutine of the game returns. It does nothing until a component starts it or another routine waits for it.
class Routine {
public:
    struct promise_type;
    // TODO(routines)
};

// Remembers a running routine. Asking or stopping one that is over, or none, is harmless.
class RoutineHandle {
public:
    bool running() const;
    // Ends it at its wait, with the routines it waits for inline. One that stops itself runs on to its next wait.
    void Stop();
};

}  // namespace engine
