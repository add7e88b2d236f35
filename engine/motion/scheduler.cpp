#include "engine/motion/scheduler.h"

#include <algorithm>
#include <deque>
#include <exception>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/run_guarded.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace engine {

namespace {

// A routine's place in a list of those that wait.
struct Waiting {
    // Game time that has to come first.
    double until;
    // The frame in which the wait can't end.
    int64_t notIn;
    RunningRoutine* routine;
    // The routine's own number, as long as it was not stopped.
    uint64_t number;
};

constexpr double anyTime = 0;
constexpr int64_t noFrame = -1;

// In the order in which they began to wait. A plain vector would do, but what it does to grow would stand in
// the way of each wait, and slow down waking routines by a third.
class WaitingList {
 public:
    Waiting* begin() { return places_.data(); }
    Waiting* end() { return end_; }
    size_t size() const { return static_cast<size_t>(end_ - places_.data()); }

    void Add(const Waiting& waiting) {
        if (size() == places_.size()) Grow();
        *end_++ = waiting;
    }
    void CutAt(Waiting* end) { end_ = end; }

 private:
    [[gnu::noinline]] void Grow() {
        const size_t count = size();
        places_.resize(2 * count + 64);
        end_ = begin() + count;
    }

    // More than are in use.
    std::vector<Waiting> places_;
    Waiting* end_ = nullptr;
};

struct Scheduler {
    WaitingList waiting, waitingForEndOfFrame;
    // The list that has its turn.
    WaitingList turns;
    // How many were stopped since the list was last tidied.
    size_t stopped = 0;

    std::deque<RunningRoutine> places;
    std::vector<RunningRoutine*> freePlaces;
    uint64_t lastNumber = 0;
    // The latest routine of each component that has any.
    std::unordered_map<const Component*, RunningRoutine*> hosts;
};

// Never destroyed, because what ends with the program may still stop its routines.
Scheduler& all = *new Scheduler;

void JoinHost(RunningRoutine& routine, Component& host) {
    RunningRoutine*& latest = all.hosts[&host];
    if (latest) latest->next = &routine;
    routine.host = &host;
    routine.previous = std::exchange(latest, &routine);
}

void LeaveHost(RunningRoutine& routine) {
    if (routine.previous) routine.previous->next = routine.next;
    if (routine.next) {
        routine.next->previous = routine.previous;
    } else if (routine.previous) {
        all.hosts[routine.host] = routine.previous;
    } else {
        all.hosts.erase(routine.host);
    }
}

// Takes away the innermost coroutine. What it threw passes to the one that waits for it, or to the log.
void Leave(RunningRoutine& routine) {
    RoutineFrame* over = std::exchange(routine.innermost, routine.innermost->caller);
    const std::exception_ptr error = over->error;
    over->coroutine.destroy();
    if (!error) return;
    if (routine.innermost) {
        routine.innermost->error = error;
    } else {
        RunGuarded(routine.host, "a routine", [&] { std::rethrow_exception(error); });
    }
}

// Lets a routine run until it waits or is over. Always inline, for the same reason as above.
[[gnu::always_inline]] inline void Run(RunningRoutine& routine, double now, int64_t frame) {
    routine.executing = true;
    routine.waitsFor = WaitsFor::Nothing;
    do {
        routine.innermost->coroutine.resume();
        if (routine.waitsFor != WaitsFor::Nothing) break;
        if (routine.innermost->coroutine.done()) Leave(routine);
    } while (routine.number && routine.innermost);
    routine.executing = false;
    if (!routine.number || !routine.innermost) return routine.Stop();

    if (routine.waitsFor == WaitsFor::Time) {
        all.waiting.Add({now + std::max(routine.seconds, 0.0), frame, &routine, routine.number});
    } else if (routine.waitsFor == WaitsFor::Condition) {
        all.waiting.Add({anyTime, noFrame, &routine, routine.number});
    } else {
        all.waitingForEndOfFrame.Add({anyTime, noFrame, &routine, routine.number});
    }
}

// What the condition throws ends the wait too, and is thrown where the routine waits.
bool ConditionHolds(RunningRoutine& routine) {
    bool holds = true;
    routine.executing = true;
    try {
        holds = routine.condition->holds(*routine.condition);
    } catch (...) {
        routine.innermost->error = std::current_exception();
    }
    routine.executing = false;
    if (routine.number) return holds;
    // It has stopped its own routine.
    routine.Stop();
    return false;
}

bool WasStopped(const Waiting& waiting) { return waiting.routine->number != waiting.number; }

// Tells whether the routine has left its wait.
bool TakeTurn(const Waiting& waiting, double now, int64_t frame) {
    if (WasStopped(waiting)) return true;
    RunningRoutine& routine = *waiting.routine;
    if (routine.waitsFor == WaitsFor::Condition && !ConditionHolds(routine)) return false;
    Run(routine, now, frame);
    return true;
}

void TakeTurns(WaitingList& list) {
    const double now = Clock::Now();
    const double due = now + timeSlack;
    const int64_t frame = Clock::Frame();
    // Waits that begin meanwhile go into the emptied list, and have their first turn next time.
    std::swap(all.turns, list);
    Waiting* kept = all.turns.begin();
    for (const Waiting& waiting : all.turns)
        if (waiting.until > due || waiting.notIn == frame || !TakeTurn(waiting, now, frame))
            *kept++ = waiting;
    all.turns.CutAt(kept);
    if (all.turns.size() == 0) return;

    // Those that go on waiting come first.
    for (const Waiting& waiting : list) all.turns.Add(waiting);
    list.CutAt(list.begin());
    std::swap(all.turns, list);
}

}  // namespace

void RoutineFrame::unhandled_exception() { error = std::current_exception(); }
void RoutineFrame::ThrowError() { std::rethrow_exception(std::exchange(error, nullptr)); }

void RunningRoutine::Call(Routine routine) {
    RoutineFrame* frame = std::exchange(routine.frame_, nullptr);
    frame->running = this;
    frame->caller = std::exchange(innermost, frame);
}

void RunningRoutine::Stop() {
    if (number) {
        number = 0;
        LeaveHost(*this);
    }
    if (executing) return;
    if (waitsFor != WaitsFor::Nothing) all.stopped++;
    while (innermost) Leave(*this);
    *this = RunningRoutine();
    all.freePlaces.push_back(this);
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
    JoinHost(running, host);
    running.Call(std::move(routine));
    const RoutineHandle handle(running);
    Run(running, Clock::Now(), Clock::Frame());
    return handle;
}

void StopAll(Component& host) {
    const auto found = all.hosts.find(&host);
    if (found == all.hosts.end()) return;
    // Ending one may start and stop others.
    std::vector<RoutineHandle> handles;
    for (RunningRoutine* routine = found->second; routine; routine = routine->previous)
        handles.emplace_back(*routine);
    for (RoutineHandle& handle : handles) handle.Stop();
}

void Resume() {
    // One that was stopped leaves the list when its time comes, or here when they are many.
    if (all.stopped > all.waiting.size() / 2) {
        all.waiting.CutAt(std::remove_if(all.waiting.begin(), all.waiting.end(), WasStopped));
        all.stopped = 0;
    }
    TakeTurns(all.waiting);
}

void ResumeAtEndOfFrame() { TakeTurns(all.waitingForEndOfFrame); }

}  // namespace scheduler

}  // namespace engine
