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

// Stands in the coroutine that waits for it, so that no wait needs memory of its own.
struct Condition {
    bool (*holds)(Condition& self);
};

enum class WaitsFor : uint8_t { Nothing, Time, Condition, EndOfFrame };

// A started routine: the coroutines that wait for each other, and what the innermost one waits for. Its place
// is never freed, only used again, so that a handle can always ask.
struct RunningRoutine {
    // Puts another coroutine before the innermost one, which goes on after it.
    void Call(Routine routine);
    void Stop();

    // Which routine this is, of all that ever started; 0 once it is over.
    uint64_t number = 0;
    RoutineFrame* innermost = nullptr;
    // Its code is under way, so its coroutines can't be freed yet.
    bool executing = false;

    // Set right before it suspends.
    WaitsFor waitsFor = WaitsFor::Nothing;
    union {
        double seconds = 0;
        Condition* condition;
    };

    // It ends with this one, and stands in a list with the others that do.
    Component* host = nullptr;
    RunningRoutine* previous = nullptr;
    RunningRoutine* next = nullptr;
};

template <class T>
concept HasDone = requires(T& thing) { static_cast<bool>(thing.done()); };

// A Ref or a shared_ptr. Raw pointers don't last as long as a wait.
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
            if (frame.error) frame.ThrowError();
        }
    };

    template <class Question>
    struct ConditionSuspension : Suspension, Condition {
        Question question;

        ConditionSuspension(RoutineFrame& waiting, Question asked)
            : Suspension{waiting}, Condition{Ask}, question(std::move(asked)) {}
        void await_suspend(std::coroutine_handle<>) {
            frame.running->waitsFor = WaitsFor::Condition;
            frame.running->condition = this;
        }
        static bool Ask(Condition& self) {
            return static_cast<bool>(static_cast<ConditionSuspension&>(self).question());
        }
    };

    std::suspend_always await_transform(NextFrame) { return await_transform(Seconds{0}); }
    std::suspend_always await_transform(Seconds time) {
        running->waitsFor = WaitsFor::Time;
        running->seconds = time.count;
        return {};
    }
    std::suspend_always await_transform(EndOfFrame) {
        running->waitsFor = WaitsFor::EndOfFrame;
        return {};
    }
    Suspension await_transform(Routine routine) {
        running->Call(std::move(routine));
        return {*this};
    }
    template <class Question>
    ConditionSuspension<Question> await_transform(Until<Question> until) {
        return {*this, std::move(until.question)};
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
    void unhandled_exception();

    // Throws what went wrong while it waited. Compiled once, so that each coroutine stays small.
    [[noreturn]] void ThrowError();

    std::coroutine_handle<> coroutine;
    RunningRoutine* running = nullptr;
    // The coroutine that waits for this one.
    RoutineFrame* caller = nullptr;
    // What this one threw, or what is to be thrown to it.
    std::exception_ptr error;
};

// A method keeps the memory of its object, also after the object was destroyed.
struct MethodFrame : RoutineFrame {
    template <class... Arguments>
    explicit MethodFrame(const Object& self, Arguments&...) : object(self) {
        object.life().pins++;
    }
    ~MethodFrame() { object.life().pins--; }

    const Object& object;
};

// The same for other classes. Their constructors can't start one: nobody owns the object yet.
struct SharedMethodFrame : RoutineFrame {
    template <class T, class... Arguments>
    explicit SharedMethodFrame(T& self, Arguments&...) : object(self.shared_from_this()) {}

    std::shared_ptr<const void> object;
};

template <class Lambda>
struct LambdaFrame : RoutineFrame {
    template <class... Arguments>
    explicit LambdaFrame(Arguments&...) {
        static_assert(std::is_empty_v<Lambda>,
                      "a lambda that captures can't be a routine: pass what it needs as arguments");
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

template <class T>
concept Complete = requires { sizeof(T); };

// A method's first argument is its object, as a reference. A lambda is the object of its own code, but its
// type is complete only after that.
template <class First>
auto ChooseFrame() {
    using T = std::remove_reference_t<First>;
    if constexpr (!std::is_lvalue_reference_v<First>) {
        static_assert(lastsInRoutine<First>,
                      "a routine takes values: a Ref for an object, a std::string for text");
        return std::type_identity<RoutineFrame>();
    } else if constexpr (!Complete<T>) {
        return std::type_identity<LambdaFrame<T>>();
    } else if constexpr (std::is_base_of_v<Object, T>) {
        return std::type_identity<MethodFrame>();
    } else {
        static_assert(
            requires(T& object) { object.shared_from_this(); },
            "a routine takes values, and is a method only of an engine::Object or of a class with "
            "std::enable_shared_from_this: it keeps that object's memory");
        return std::type_identity<SharedMethodFrame>();
    }
}

inline Routine::~Routine() {
    if (frame_) frame_->coroutine.destroy();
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
    static_assert((engine::lastsInRoutine<Rest> && ...),
                  "a routine takes values: a Ref for an object, a std::string for text");
    using promise_type = typename decltype(engine::ChooseFrame<First>())::type;
};
