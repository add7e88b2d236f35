// Runs the routines. Components and the frame call it; the game uses Component::Start.
#pragma once

#include "engine/motion/routine.h"

namespace engine::scheduler {

// Runs the routine up to its first wait. On an inactive object: a log line, and nothing runs.
RoutineHandle Start(Component& host, Routine routine);
// Ends all routines of a component: its object was deactivated or destroyed.
void StopAll(Component& host);

// Goes on with every routine whose wait is over, in the order in which they began to wait.
void Resume();
// Goes on with those that wait for the end of the frame.
void ResumeAtEndOfFrame();

}  // namespace engine::scheduler
