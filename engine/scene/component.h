// A piece of behaviour on a scene object. The game is written in components.
#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/base/object.h"
#include "engine/motion/routine.h"
#include "engine/scene/component_type.h"
#include "engine/scene/fields.h"

namespace engine {

class SceneObject;

class Component : public Object {
 public:
    ~Component() override;

    // The object it sits on; it stays the same for life.
    SceneObject& object() const { return *object_; }

    // The component beside it that it can't do without. Throws, with the object's path, when there is none.
    // Defined in scene_object.h.
    template <class T>
    inline T& Need() const;

    // Its own switch. While off, it is still created and destroyed, but no other hook runs and no event
    // reaches it.
    bool enabled() const { return enabled_; }
    void enabled(bool on);

    // Is it enabled, and its object active with all above it?
    bool running() const;

    // Was it destroyed, or what it sits on? It still answers until the end of the frame, but no search finds
    // it.
    bool leaving() const;

    // Its type's name in files, like "Sandbox.SandboxSlot".
    const std::string& typeName() const { return type_->name; }

    // Starts a routine that ends with the object. It runs at once up to its first wait, and only then
    // returns.
    RoutineHandle Start(Routine routine);
    // The same in place of the one remembered there, which is stopped first: Restart(blinking, Blink());
    void Restart(RoutineHandle& remembered, Routine routine);
    // Stops all that was started here.
    void StopRoutines();

    std::string Describe() const override;

    // The hooks, in the order of their first call. Override what is needed, always in public.

    // Once, when the object is first active: fields and inner references are set, what is below it is not yet
    // created.
    virtual void OnCreate() {}
    // Whenever it begins to run.
    virtual void OnEnable() {}
    // Once, before its first frame, later than the code that made it.
    virtual void OnFirstFrame() {}
    // Each frame, before anything has its OnFrame.
    virtual void OnFixedStep() {}
    // Each frame.
    virtual void OnFrame() {}
    // Each frame, after all movement, in the order of latePriority().
    virtual void OnLateFrame() {}
    // Whenever it ceases to run, also before it is destroyed.
    virtual void OnDisable() {}
    // Once, when it is destroyed. Everything around it can still be read.
    virtual void OnDestroy() {}

    // The program gained or lost the focus, went to the background or came back, or is about to end.
    virtual void OnFocus(bool /*focused*/) {}
    virtual void OnPause(bool /*paused*/) {}
    virtual void OnQuit() {}

    // Told when it is added, and whenever its object gets another parent; also while it does not run.
    virtual void OnNewParent() {}

    // Smaller comes first. Asked when it begins to run.
    virtual int latePriority() const { return 0; }

    // Free for anybody: components have nothing more to list unless they say so.
    template <class Self>
    static void ListFields(FieldList&) {}

 private:
    friend class SceneObject;
    friend class Stage;
    friend class HookList;
    friend void Destroy(Component* component, float delay);

    // Calls the life hooks that are missing for what the flags say now, and looks again after each.
    void Settle();
    // Calls a hook. What it throws is logged.
    void Call(const char* name, void (Component::*hook)());

    // The component as another class or an interface; null when it is none, or marked to be destroyed.
    template <class T>
    T* As();

    SceneObject* object_ = nullptr;
    const ComponentType* type_ = nullptr;
    bool enabled_ = true;
    // Which hooks have run: creation, enabled (and not yet disabled), first frame.
    bool created_ = false, begun_ = false, hadFirstFrame_ = false;
    // Is a life hook under way?
    bool inHook_ = false;
    // Was it destroyed by itself, and is it just going away?
    bool marked_ = false, ending_ = false;
    // Counts how often it began to run. Lists of earlier times don't hold then.
    uint32_t stint_ = 0;
};

template <class T>
T* Component::As() {
    static_assert(requires { sizeof(T); }, "Include the header of the component that is looked for");
    if (marked_) return nullptr;
    if constexpr (std::is_same_v<T, Component>) {
        return this;
    } else {
        // All components of one type answer alike, so each is asked once: searches would spend most of their
        // time in dynamic_cast.
        constexpr ptrdiff_t unknown = PTRDIFF_MIN, none = PTRDIFF_MIN + 1;
        static std::vector<ptrdiff_t> offsets;
        if (type_->number >= offsets.size()) offsets.resize(type_->number + 1, unknown);
        ptrdiff_t& offset = offsets[type_->number];
        char* start = reinterpret_cast<char*>(this);
        if (offset == unknown) {
            T* found = dynamic_cast<T*>(this);
            offset = found ? reinterpret_cast<char*>(found) - start : none;
        }
        return offset == none ? nullptr : reinterpret_cast<T*>(start + offset);
    }
}

// Late frame hooks run in this order: what follows the camera comes after it.
namespace late {
inline constexpr int camera = -300;
inline constexpr int pinnedToCamera = -200;
inline constexpr int lists = -100;
inline constexpr int clipping = 100;
}  // namespace late

}  // namespace engine
