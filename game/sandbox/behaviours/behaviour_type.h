// The kinds of behaviours, by the names that saved files give them.
#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace game::Sandbox {

class SandboxBehaviour;

struct BehaviourType {
    // Like "Sandbox.SandboxBehaviourPlace".
    std::string name;
    SandboxBehaviour* (*make)() = nullptr;

    // Only the manager looks in here: those that live, by slot and thing, and one that only answers whether a
    // pair goes together.
    std::unordered_map<uint64_t, SandboxBehaviour*> live = {};
    SandboxBehaviour* prototype = nullptr;

    // Null when there is none of that name.
    static BehaviourType* Named(std::string_view name);
    static std::vector<BehaviourType*> all();
    template <class T>
    static BehaviourType& Of() {
        return *registered<T>;
    }

    // Used by BEHAVIOUR.
    template <class T>
    static bool Register(const char* name) {
        registered<T> = &Add({name, []() -> SandboxBehaviour* { return new T; }});
        return true;
    }

 private:
    template <class T>
    static inline BehaviourType* registered = nullptr;
    static BehaviourType& Add(BehaviourType type);
};

// Makes a behaviour known. Stands once, in the class's .cpp file.
#define BEHAVIOUR(Class) \
    [[maybe_unused]] static const bool registered##Class = BehaviourType::Register<Class>("Sandbox." #Class)

// Which kinds are tried, and in which order. Those that nobody has registered are left out.
struct SandboxBehaviourTypes {
    using List = std::vector<BehaviourType*>;

    // On every slot under a thing that is carried.
    static const List& Drag();
    // On every slot below a thing that was let go in the air.
    static const List& Cast();
    // With what a person has in hand and wears who goes to bed.
    static const List& StartSleep();
    // What makes a thing belong to the person over whom it is let go, rather than behind them.
    static const List& BringToFront();
};

}  // namespace game::Sandbox
