// The running components whose class has one of the hooks of each frame. For the engine only.
#pragma once

#include <cstdint>
#include <vector>

namespace engine {

class Component;

class HookList {
 public:
    static HookList firstFrames, fixedSteps, frames, lateFrames;

    // Lists a component that begins to run, for all of these hooks that it has.
    static void Enlist(Component& component);
    // Forgets those that have ceased to run.
    static void DropOldOfAll();

    // Calls all that are listed by now, in the order of their priority; what is added meanwhile waits for the
    // next time.
    void Run();
    // Calls each once, also those that are added meanwhile.
    void RunFirst();

 private:
    using Hook = void (Component::*)();

    struct Entry {
        Component* component;
        uint32_t stint;
        int priority;
    };

    HookList(const char* name, Hook hook) : name_(name), hook_(hook) {}

    void Add(Component& component, int priority = 0);
    void DropOld();
    // Has it run without a break since it was listed?
    static bool Holds(const Entry& entry);

    const char* name_;
    Hook hook_;
    std::vector<Entry> entries_;
    // Since the last time.
    std::vector<Entry> added_;
};

}  // namespace engine
