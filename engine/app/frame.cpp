#include "engine/app/frame.h"

#include "engine/animation/animator.h"
#include "engine/app/app.h"
#include "engine/app/events.h"
#include "engine/audio/mixer.h"
#include "engine/base/clock.h"
#include "engine/base/object.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/particle_system.h"
#include "engine/input/fingers.h"
#include "engine/input/keys.h"
#include "engine/input/wheel.h"
#include "engine/motion/scheduler.h"
#include "engine/motion/tween.h"
#include "engine/pointer/event_system.h"
#include "engine/scene/world.h"
#include "engine/screen/screen.h"
#include "engine/skeleton/skeleton_body.h"
#include "engine/skeleton/skeleton_part.h"
#include "engine/skeleton/skeleton_player.h"
#include "engine/storage/preferences.h"
#include "engine/ui/layout.h"

namespace engine {

void RunFrame() {
    Clock::BeginFrame();
    Mixer::BeginFrame(Clock::UnscaledDelta());
    OnFrameBegin()();
    if (Screen::isOpen()) HandleEvents();
    Fingers::Latch();
    Keys::Latch();
    Wheel::Latch();
    // A new scene came at the end of the last frame: no finger feels its things before their first frame.
    world::RunFirstFrames();
    EventSystem::Dispatch();

    world::RunFirstFrames();
    world::RunFrames();
    scheduler::Resume();
    StepTweens();

    // What was made meanwhile is not drawn before its own first frame; late hooks and last ones make more.
    world::RunFirstFrames();
    Animator::StepAll();
    SkeletonPlayer::StepAll();
    SkeletonBody::PoseAll();
    world::RunLateFrames();
    // What goes is not drawn beside what takes its place.
    world::RunDestruction();
    world::RunFirstFrames();
    Layout::PlaceAll();
    ParticleSystem::StepAll();
    SkeletonPart::BuildAll();
    const bool isDrawn = Screen::isOpen() && !App::isInBackground();
    if (isDrawn) Camera::DrawAll();
    scheduler::ResumeAtEndOfFrame();
    if (isDrawn) Screen::Show();

    world::RunSceneChanges();
    EmptyGraveyard();
    Preferences::SaveIfDue();
}

Event<>& OnFrameBegin() {
    static Event<> event;
    return event;
}

}  // namespace engine
