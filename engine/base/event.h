// Something that others can listen to. Listeners are called in the order in which they were added.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/ref.h"
#include "engine/base/run_guarded.h"

namespace engine {

// Ends a listener's registration.
using ListenerToken = uint64_t;

// What events have in common, whatever they tell: compiled once, not in every file that has one.
class AnyEvent {
 public:
    // Ends a registration. One that is over does no harm.
    void Remove(ListenerToken token);
    // Ends all registrations with that owner.
    void Remove(const Object* owner);
    void Clear() { listeners_.reset(); }
    bool empty() const;

 protected:
    struct Listener {
        ListenerToken token = 0;
        Ref<Object> owner = {};
        bool owned = false;

        virtual ~Listener() = default;
        bool alive() const { return !owned || owner; }
    };
    // Every change makes another list: a call under way goes on with its own, and needs no copy.
    using List = std::vector<std::shared_ptr<Listener>>;
    using Listeners = std::shared_ptr<const List>;

    ListenerToken Add(Listener* listener);
    ListenerToken Add(Object* owner, Listener* listener);
    template <class Predicate>
    void RemoveIf(Predicate matches);
    // As they stand now; null when there never was one.
    const Listeners& listeners() const { return listeners_; }

 private:
    Listeners listeners_;
};

template <class... Args>
class Event : public AnyEvent {
 public:
    using Handler = std::function<void(Args...)>;

    // Calls the handler from now on, until its token is removed.
    ListenerToken Add(Handler handler) { return AnyEvent::Add(new Called(std::move(handler))); }
    // The same, but only for as long as the owner lives.
    ListenerToken Add(Object* owner, Handler handler) {
        return AnyEvent::Add(owner, new Called(std::move(handler)));
    }

    // Calls the list as it stands now: one removed meanwhile is still called, one whose owner is gone is not.
    // A handler that throws ends only itself.
    void operator()(Args... args) const {
        const Listeners now = listeners();
        if (!now) return;
        for (const auto& listener : *now) {
            if (!listener->alive()) continue;
            const Handler& handler = static_cast<const Called&>(*listener).handler;
            RunGuarded(listener->owner.get(), "a listener", [&] { handler(args...); });
        }
    }

 private:
    struct Called final : Listener {
        Handler handler;

        explicit Called(Handler itsHandler) : handler(std::move(itsHandler)) {}
    };
};

}  // namespace engine
