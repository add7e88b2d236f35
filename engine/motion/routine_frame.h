// How a coroutine becomes a routine. To write one, read routine.h.
#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <span>
#include <string_view>
#include <type_traits>
#include <utility>

#include "engine/base/ref.h"
#include "engine/motion/routine.h"

namespace engine {

// A started routine: the coroutines that wait for each other, and what the innermost one waits for. Its place
// is never freed, only used again, so that a handle can always ask.
struct RunningRoutine {
    // Tells whether a wait is over.
    using Question = bool (*)(void* about);

    // Each begins a wait; the coroutine suspends right after it.
    void Sleep(double seconds);
    void WaitUntil(Question isOver, void* about);
    void WaitForEndOfFrame();

    // Puts another coroutine before the innermost one, which goes on after it.
    void Call(Routine routine);
    // Takes the innermost one away. What it threw passes to its caller, or to the log.
    void Return();

    // Goes on until it waits or is over.
    void Run();
    // Is the wait over? What the question throws ends the wait too, and is thrown to the routine.
    bool Ask();
    void Stop();

    void JoinHost(Component& component);
    void LeaveHost();

    // Which routine this is, of all that ever started; 0 once it is over.
    uint64_t number = 0;
    // Which wait it is in, of all that ever began; 0 while it is in none.
    uint64_t wait = 0;
    // Null when only time has to pass.
    Question question = nullptr;
    void* questionAbout = nullptr;

    RoutineFrame* innermost = nullptr;
    // Its code is under way, so its coroutines can't be freed yet.
    bool executing = false;

    Component* host = nullptr;
    // The others of the same host.
    RunningRoutine* previous = nullptr;
    RunningRoutine* next = nullptr;
};

// Keeps an object's memory, also after the object was destroyed.
class KeptMemory {
 public:
    KeptMemory() = default;
    explicit KeptMemory(const Object& object) : pinned_(&object.life()), object_(&object) { pinned_->pins++; }
    explicit KeptMemory(std::shared_ptr<const void> shared) : shared_(std::move(shared)) {}
    KeptMemory(KeptMemory&& other) noexcept { *this = std::move(other); }
    KeptMemory& operator=(KeptMemory&& other) noexcept {
        std::swap(pinned_, other.pinned_);
        std::swap(object_, other.object_);
        std::swap(shared_, other.shared_);
        return *this;
    }
    ~KeptMemory() {
        if (pinned_) pinned_->pins--;
    }

 private:
    Life* pinned_ = nullptr;
    Ref<const Object> object_;  // makes the Life outlast the pin
    std::shared_ptr<const void> shared_;
};

template <class T>
concept HasDone = requires(T& thing) { static_cast<bool>(thing.done()); };

template <class T>
concept PointsToDone = !std::is_pointer_v<T> && requires(T& pointer) {
    static_cast<bool>(pointer);
    static_cast<bool>(pointer->done());
};

// The part of a coroutine that steers it. What the compiler calls has the compiler's names.
struct RoutineFrame {
    // Suspends. What went wrong meanwhile is thrown where the routine goes on.
    struct Suspension {
        RoutineFrame& frame;

        bool await_ready() const noexcept { return false; }
        void await_suspend(std::coroutine_handle<> suspended) const noexcept { frame.coroutine = suspended; }
        void await_resume() const {
            if (frame.error) std::rethrow_exception(std::exchange(frame.error, nullptr));
        }
    };

    // The condition stands in the suspended coroutine itself, so that no wait needs memory of its own.
    template <class Condition>
    struct ConditionSuspension : Suspension {
        Condition condition;

        void await_suspend(std::coroutine_handle<>) {
            frame.running->WaitUntil([](void* self) { return Ask(*static_cast<ConditionSuspension*>(self)); },
                                     this);
        }
        static bool Ask(ConditionSuspension& self) { return static_cast<bool>(self.condition()); }
    };

    Suspension await_transform(NextFrame) { return await_transform(Seconds{0}); }
    Suspension await_transform(Seconds time) {
        running->Sleep(time.count);
        return {*this};
    }
    Suspension await_transform(EndOfFrame) {
        running->WaitForEndOfFrame();
        return {*this};
    }
    Suspension await_transform(Routine routine) {
        running->Call(std::move(routine));
        return {*this};
    }
    template <class Condition>
    ConditionSuspension<Condition> await_transform(Until<Condition> until) {
        return {{*this}, std::move(until.condition)};
    }
    template <HasDone Thing>
    auto await_transform(Thing thing) {
        return await_transform(Until([thing = std::move(thing)]() mutable { return thing.done(); }));
    }
    template <PointsToDone Pointer>
    auto await_transform(Pointer thing) {
        return await_transform(Until([thing = std::move(thing)] { return !thing || thing->done(); }));
    }

    Routine get_return_object() { return Routine(this); }
    Suspension initial_suspend() { return {*this}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    std::coroutine_handle<> coroutine;
    RunningRoutine* running = nullptr;
    // The coroutine that waits for this one.
    RoutineFrame* caller = nullptr;
    // What this one threw, or what is to be thrown to it.
    std::exception_ptr error;
    // Of the object whose method it is.
    KeptMemory memory;
};

// The same for a method of T.
template <class T>
struct MethodFrame : RoutineFrame {
    static constexpr bool isObject = std::is_base_of_v<Object, T>;
    static constexpr bool isShared = requires(T& object) { object.shared_from_this(); };

    template <class... Arguments>
    explicit MethodFrame(T& object, Arguments&...) {
        static_assert(isObject || isShared || std::is_empty_v<T>,
                      "A routine keeps the memory of the object whose method it is. That works for "
                      "components and other "
                      "engine::Objects, and for classes with std::enable_shared_from_this.");
        if constexpr (isObject) {
            memory = KeptMemory(object);
        } else if constexpr (isShared) {
            memory = KeptMemory(object.shared_from_this());
        }
    }

    // The compiler keeps a lambda to itself.
    MethodFrame() {
        static_assert(std::is_empty_v<T>,
                      "A lambda that is a routine captures nothing: what it captured would be gone after a "
                      "wait. Pass it as arguments.");
    }
};

template <class T>
inline constexpr bool isView = false;
template <class Char, class Traits>
inline constexpr bool isView<std::basic_string_view<Char, Traits>> = true;
template <class T, size_t size>
inline constexpr bool isView<std::span<T, size>> = true;
template <class T>
inline constexpr bool isView<std::reference_wrapper<T>> = true;

// Can a routine still use such an argument after a wait?
template <class T>
inline constexpr bool lastsInRoutine =
    !std::is_reference_v<T> && !isView<std::remove_cv_t<T>> &&
    (!std::is_pointer_v<T> || std::is_function_v<std::remove_pointer_t<T>>);

inline Routine::~Routine() {
    if (!frame_) return;
    // The arguments go last, and may still look at the object.
    KeptMemory memory = std::move(frame_->memory);
    frame_->coroutine.destroy();
}

inline RoutineHandle::RoutineHandle(RunningRoutine& routine) : routine_(&routine), number_(routine.number) {}

inline bool RoutineHandle::running() const { return routine_ && routine_->number == number_; }

inline void RoutineHandle::Stop() {
    if (running()) routine_->Stop();
}

}  // namespace engine

template <class... Arguments>
struct std::coroutine_traits<engine::Routine, Arguments...> {
    using promise_type = engine::RoutineFrame;
};

template <class First, class... Rest>
struct std::coroutine_traits<engine::Routine, First, Rest...> {
    // The object whose method it is comes first, as a reference.
    static constexpr bool isMethod = std::is_lvalue_reference_v<First>;
    static_assert(
        (isMethod || engine::lastsInRoutine<First>) && (engine::lastsInRoutine<Rest> && ...),
        "The arguments of a routine are values: a Ref for an object, a std::string for text. What a pointer, "
        "a reference or a view points to may be gone after a wait.");
    using promise_type = std::conditional_t<isMethod, engine::MethodFrame<std::remove_reference_t<First>>,
                                            engine::RoutineFrame>;
};
