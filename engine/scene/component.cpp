#include "engine/scene/component.h"

#include "engine/base/event.h"
#include "engine/motion/scheduler.h"
#include "engine/scene/hook_list.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/stage.h"

namespace engine {

Component::~Component() {
    // A routine may go on in a dead component, and look at its object.
    if (object_) object_->life().pins--;
}

void Component::enabled(bool on) {
    if (on == enabled_) return;
    enabled_ = on;
    if (object_) Settle();
}

bool Component::running() const { return enabled_ && !ending_ && object_->activeInScene(); }

bool Component::leaving() const { return gone() || marked_ || object_->leaving(); }

RoutineHandle Component::Start(Routine routine) { return scheduler::Start(*this, std::move(routine)); }

void Component::Restart(RoutineHandle& remembered, Routine routine) {
    remembered.Stop();
    remembered = Start(std::move(routine));
}

void Component::StopRoutines() { scheduler::StopAll(*this); }

std::string Component::Describe() const { return object_->path() + " (" + typeName() + ")"; }

void Component::Settle() {
    // A hook may change the flags: what follows from that comes after the hook, not within it.
    if (inHook_) return;
    inHook_ = true;
    while (true) {
        if (!created_) {
            if (!object_->activeInScene() || ending_) break;
            created_ = true;
            Call("OnCreate", &Component::OnCreate);
        } else {
            if (begun_ == running()) break;
            begun_ = !begun_;
            Stage::arrangement++;
            if (begun_) HookList::Enlist(*this);
            if (begun_) {
                Call("OnEnable", &Component::OnEnable);
            } else {
                Call("OnDisable", &Component::OnDisable);
            }
        }
    }
    inHook_ = false;
}

void Component::Call(const char* name, void (Component::*hook)()) {
    RunGuarded(this, name, [&] { (this->*hook)(); });
}

}  // namespace engine
