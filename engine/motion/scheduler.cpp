#include "engine/motion/scheduler.h"

#include <algorithm>
#include <deque>
#include <unordered_map>
#include <vector>

#include "engine/base/clock.h"
#include "engine/base/event.h"
#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace engine {

namespace {

struct Wait {
    // Game time that has to come first.
    double until;
    // The frame in which it can't end.
    int64_t notIn;
    // A routine that was stopped is no longer in this wait.
    uint64_t number;
    RunningRoutine* routine;
};

constexpr double anyTime = 0;
constexpr int64_t noFrame = -1;

struct Scheduler {
    // In the order in which they began.
    std::vector<Wait> waits;
    std::vector<Wait> waitsForEndOfFrame;
    // Numbers waits and routines.
    uint64_t lastNumber = 0;

    std::deque<RunningRoutine> places;
    std::vector<RunningRoutine*> freePlaces;
    // The latest routine of each component that has any.
    std::unordered_map<const Component*, RunningRoutine*> hosts;
};

// Never destroyed, because what ends with the program may still stop its routines.
Scheduler& all = *new Scheduler;

void Begin(std::vector<Wait>& waits, RunningRoutine& routine, double until, int64_t notIn) {
    routine.wait = ++all.lastNumber;
    waits.push_back({until, notIn, routine.wait, &routine});
}

// Lets a routine go on if its wait is over. Tells whether it has left the wait.
bool TakeTurn(const Wait& wait) {
    RunningRoutine& routine = *wait.routine;
    if (routine.wait != wait.number) return true;
    if (routine.question && !routine.Ask()) return false;
    routine.wait = 0;
    routine.Run();
    return true;
}

void TakeTurns(std::vector<Wait>& waits) {
    const double now = Clock::Now() + timeSlack;
    const int64_t frame = Clock::Frame();
    // What begins meanwhile stands behind these, and has its first turn next time.
    const size_t count = waits.size();
    size_t kept = 0;
    for (size_t i = 0; i < count; i++) {
        const Wait wait = waits[i];
        if (wait.until > now || wait.notIn == frame || !TakeTurn(wait)) waits[kept++] = wait;
    }
    waits.erase(waits.begin() + kept, waits.begin() + count);
}

}  // namespace

void RunningRoutine::Sleep(double seconds) {
    question = nullptr;
    Begin(all.waits, *this, Clock::Now() + std::max(seconds, 0.0), Clock::Frame());
}

void RunningRoutine::WaitUntil(Question isOver, void* about) {
    question = isOver;
    questionAbout = about;
    Begin(all.waits, *this, anyTime, noFrame);
}

void RunningRoutine::WaitForEndOfFrame() {
    question = nullptr;
    Begin(all.waitsForEndOfFrame, *this, anyTime, noFrame);
}

void RunningRoutine::Call(Routine routine) {
    RoutineFrame* frame = std::exchange(routine.frame_, nullptr);
    if (!frame) return;
    frame->running = this;
    frame->caller = std::exchange(innermost, frame);
}

void RunningRoutine::Run() {
    executing = true;
    while (number && innermost && !wait) {
        innermost->coroutine.resume();
        if (innermost->coroutine.done()) Return();
    }
    executing = false;
    if (!number || !innermost) Stop();
}

bool RunningRoutine::Ask() {
    bool over = true;
    executing = true;
    try {
        over = question(questionAbout);
    } catch (...) {
        innermost->error = std::current_exception();
    }
    executing = false;
    return over || !number;
}

void RunningRoutine::Return() {
    Routine over(innermost);
    std::exception_ptr error = std::exchange(innermost->error, nullptr);
    innermost = innermost->caller;
    if (!error) return;
    if (innermost) {
        innermost->error = error;
    } else {
        RunGuarded(host, "a routine", [&] { std::rethrow_exception(error); });
    }
}

void RunningRoutine::Stop() {
    if (number) {
        number = 0;
        LeaveHost();
    }
    if (executing) return;
    while (innermost) Return();
    *this = RunningRoutine();
    all.freePlaces.push_back(this);
}

void RunningRoutine::JoinHost(Component& component) {
    host = &component;
    RunningRoutine*& first = all.hosts[host];
    if (first) first->previous = this;
    next = std::exchange(first, this);
}

void RunningRoutine::LeaveHost() {
    if (next) next->previous = previous;
    if (previous) {
        previous->next = next;
    } else if (next) {
        all.hosts[host] = next;
    } else {
        all.hosts.erase(host);
    }
}

namespace scheduler {

RoutineHandle Start(Component& host, Routine routine) {
    if (host.gone() || !host.object().activeInScene()) {
        LogWarning("{}: a routine can't start on an inactive object", host.Describe());
        return {};
    }
    if (all.freePlaces.empty()) all.freePlaces.push_back(&all.places.emplace_back());
    RunningRoutine& running = *all.freePlaces.back();
    all.freePlaces.pop_back();

    running.number = ++all.lastNumber;
    running.JoinHost(host);
    running.Call(std::move(routine));
    const RoutineHandle handle(running);
    running.Run();
    return handle;
}

void StopAll(Component& host) {
    auto found = all.hosts.find(&host);
    if (found == all.hosts.end()) return;
    // Ending one may start or stop others.
    std::vector<RoutineHandle> handles;
    for (RunningRoutine* routine = found->second; routine; routine = routine->next)
        handles.emplace_back(*routine);
    for (RoutineHandle& handle : handles) handle.Stop();
}

void Resume() { TakeTurns(all.waits); }

void ResumeAtEndOfFrame() { TakeTurns(all.waitsForEndOfFrame); }

}  // namespace scheduler

}  // namespace engine
