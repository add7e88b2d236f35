#include "engine/base/event.h"

#include <algorithm>
#include <exception>
#include <string>

#include "engine/base/log.h"

namespace engine {

void LogCaught(const Object* owner, std::string_view what) {
    std::string reason = "something unknown was thrown";
    try {
        throw;
    } catch (const std::exception& error) {
        reason = error.what();
    } catch (...) {
    }
    LogError("{}{}{} failed: {}", owner ? owner->Describe() : "", owner ? ": " : "", what, reason);
}

ListenerToken AnyEvent::Add(Listener* listener) {
    static ListenerToken last = 0;
    listener->token = ++last;
    std::erase_if(listeners_, [](const auto& old) { return !old->alive(); });
    listeners_.emplace_back(listener);
    return listener->token;
}

ListenerToken AnyEvent::Add(Object* owner, Listener* listener) {
    listener->owner = owner;
    listener->owned = true;
    return Add(listener);
}

void AnyEvent::Remove(ListenerToken token) {
    std::erase_if(listeners_, [&](const auto& listener) { return listener->token == token; });
}

bool AnyEvent::empty() const {
    return std::ranges::none_of(listeners_, [](const auto& listener) { return listener->alive(); });
}

AnyEvent::Listeners AnyEvent::listeners() const { return listeners_; }

}  // namespace engine
