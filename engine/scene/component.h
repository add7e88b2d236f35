// A piece of behaviour on a scene object. The game is written in components.
#pragma once

#include <string>

#include "engine/base/object.h"
#include "engine/motion/routine.h"
#include "engine/scene/component_type.h"
#include "engine/scene/fields.h"

namespace engine {

class SceneObject;

class Component : public Object {
public:
    // The object it sits on; it stays the same for life.
    SceneObject& object() const { return *object_; }

    // Its own switch. While off, only the creation hook runs, and no event reaches it.
    bool enabled() const { return enabled_; }
    void enabled(bool on);

    // Is it enabled, and its object active with all above it?
    bool running() const;

    // Its type's name in files, like "Sandbox.SandboxSlot".
    const std::string& typeName() const { return type_->name; }

    // Starts a routine that ends with the object. It runs at once up to its first wait, and only then returns.
    RoutineHandle Start(Routine routine);
    // Stops all that was started here.
    void StopRoutines();

    std::string Describe() const override;

    // The hooks, in the order of their first call. Override what is needed, always in public.

    // Once, when the object is first active: fields and inner references are set, what is below it is not yet created.
    virtual void OnCreate() {}
    // Whenever it begins to run.
    virtual void OnEnable() {}
    // Once, before its first frame, later than the code that made it.
    virtual void OnFirstFrame() {}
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

    // Smaller comes first. Asked when it begins to run.
    virtual int latePriority() const { return 0; }

    // Free for anybody: components have nothing more to list unless they say so.
    template <class Self>
    static void ListFields(FieldList&) {}

private:
    friend class SceneObject;

    SceneObject* object_ = nullptr;
    const ComponentType* type_ = nullptr;
    bool enabled_ = true;
};

// Late frame hooks run in this order: what follows the camera comes after it.
namespace late {
inline constexpr int camera = -300;
inline constexpr int pinnedToCamera = -200;
inline constexpr int lists = -100;
inline constexpr int clipping = 100;
}  // namespace late

}  // namespace engine
