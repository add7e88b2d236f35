// Holds together the systems of a part of the game, and the events that they tell each other:
//
//     KiteTaleAtlas::Interface().On<CallHideUIEvent>().Add(this, [this](const CallHideUIEvent&) { Hide(); });
//     KiteTaleAtlas::Interface().SendEvent<CallHideUIEvent>();
#pragma once

#include <memory>
#include <typeindex>
#include <unordered_map>
#include <utility>

#include "engine/base/event.h"

namespace game {

using namespace engine;

class Architecture {
 public:
    class System {
     public:
        virtual ~System() = default;
        // Once, when it is registered; the architecture is known by then.
        virtual void Init() {}

     protected:
        Architecture& architecture() const { return *architecture_; }

     private:
        friend class Architecture;
        Architecture* architecture_ = nullptr;
    };

    template <class T>
    void RegisterSystem(std::shared_ptr<T> system) {
        systems_[typeid(T)] = system;
        system->architecture_ = this;
        system->Init();
    }

    // The event of a type, to listen to.
    template <class T>
    Event<const T&>& On() {
        std::shared_ptr<AnyEvent>& event = events_[typeid(T)];
        if (!event) event = std::make_shared<Event<const T&>>();
        return static_cast<Event<const T&>&>(*event);
    }
    template <class T>
    void SendEvent(const T& event = {}) {
        On<T>()(event);
    }

 private:
    std::unordered_map<std::type_index, std::shared_ptr<System>> systems_;
    std::unordered_map<std::type_index, std::shared_ptr<AnyEvent>> events_;
};

}  // namespace game
