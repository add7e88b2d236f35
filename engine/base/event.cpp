#include "engine/base/event.h"

#include <algorithm>

namespace engine {

ListenerToken AnyEvent::Add(Listener* listener) {
    static ListenerToken last = 0;
    listener->token = ++last;
    auto changed = listeners_ ? *listeners_ : List();
    std::erase_if(changed, [](const auto& old) { return !old->alive(); });
    changed.emplace_back(listener);
    listeners_ = std::make_shared<const List>(std::move(changed));
    return listener->token;
}

ListenerToken AnyEvent::Add(Object* owner, Listener* listener) {
    listener->owner = owner;
    listener->owned = true;
    return Add(listener);
}

template <class Predicate>
void AnyEvent::RemoveIf(Predicate matches) {
    if (!listeners_) return;
    auto changed = *listeners_;
    if (std::erase_if(changed, matches) == 0) return;
    listeners_ = std::make_shared<const List>(std::move(changed));
}

void AnyEvent::Remove(ListenerToken token) {
    RemoveIf([&](const auto& listener) { return listener->token == token; });
}

void AnyEvent::Remove(const Object* owner) {
    RemoveIf([&](const auto& listener) { return listener->owned && listener->owner == owner; });
}

bool AnyEvent::empty() const {
    return !listeners_ ||
           std::ranges::none_of(*listeners_, [](const auto& listener) { return listener->alive(); });
}

}  // namespace engine
