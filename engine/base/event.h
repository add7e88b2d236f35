// Something that others can listen to. Listeners are called in the order in which they were added.
#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/ref.h"

namespace engine {

// Ends a listener's registration.
using ListenerToken = uint64_t;

ListenerToken NewListenerToken();

// Logs the exception under way, with whose code threw it. Only for catch blocks.
void LogCaught(const Object* owner, std::string_view what);

// Runs a piece of the game's code. What it throws ends only that piece, and is logged with where it happened.
template <class Code>
void RunGuarded(const Object* owner, std::string_view what, Code&& code) {
    try {
        code();
    } catch (...) {
        LogCaught(owner, what);
    }
}

template <class... Args>
class Event {
 public:
    using Handler = std::function<void(Args...)>;

    // Calls the handler from now on, until its token is removed.
    ListenerToken Add(Handler handler) {
        std::erase_if(listeners_, [](const auto& listener) { return !listener->alive(); });
        listeners_.push_back(std::make_shared<Listener>(Listener{NewListenerToken(), std::move(handler)}));
        return listeners_.back()->token;
    }

    // The same, but only for as long as the owner lives.
    ListenerToken Add(Object* owner, Handler handler) {
        ListenerToken token = Add(std::move(handler));
        listeners_.back()->owner = owner;
        listeners_.back()->owned = true;
        return token;
    }

    // Ends a registration. One that is over does no harm.
    void Remove(ListenerToken token) {
        std::erase_if(listeners_, [&](const auto& listener) { return listener->token == token; });
    }

    void Clear() { listeners_.clear(); }
    bool empty() const {
        return std::ranges::none_of(listeners_, [](const auto& listener) { return listener->alive(); });
    }

    // Calls the list as it stands now: one removed meanwhile is still called, one whose owner is gone is not.
    // A handler that throws ends only itself.
    void operator()(Args... args) const {
        for (const auto& listener : std::vector(listeners_)) {
            if (!listener->alive()) continue;
            RunGuarded(listener->owner.get(), "a listener", [&] { listener->handler(args...); });
        }
    }

 private:
    struct Listener {
        ListenerToken token;
        Handler handler;
        Ref<Object> owner = {};
        bool owned = false;

        bool alive() const { return !owned || owner; }
    };

    // Shared, so that a call under way keeps what it is about to call.
    std::vector<std::shared_ptr<Listener>> listeners_;
};

}  // namespace engine
