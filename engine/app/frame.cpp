#include "engine/app/frame.h"

#include "engine/base/clock.h"
#include "engine/base/object.h"
#include "engine/motion/scheduler.h"
#include "engine/scene/world.h"

namespace engine {

void StepTweens();

void RunFrame() {
    Clock::BeginFrame();

    world::RunFirstFrames();
    world::RunFrames();
    scheduler::Resume();
    StepTweens();

    // What was made meanwhile is not drawn before its own first frame.
    world::RunFirstFrames();
    world::RunLateFrames();
    world::RunDestruction();

    scheduler::ResumeAtEndOfFrame();
    world::RunSceneChanges();
    EmptyGraveyard();
}

}  // namespace engine
