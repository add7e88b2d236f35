// What happens in a state of an animator, beside what is seen: it waits for idle time, counts shows, lets
// arms swing.
#pragma once

#include <functional>
#include <memory>
#include <string_view>

#include "engine/animation/controller.h"
#include "engine/scene/fields.h"

namespace engine {

class Animator;

// Each animator has its own for each state that names it. Fields are set by the controller's file.
class StateBehaviour {
 public:
    virtual ~StateBehaviour() = default;

    virtual void OnEnter(Animator& /*animator*/, const Controller::State& /*state*/, int /*layer*/) {}
    // Each frame in which the state goes on, before the object's pose.
    virtual void OnUpdate(Animator& /*animator*/, const Controller::State& /*state*/, int /*layer*/) {}
    // Also when the animator is switched off or destroyed.
    virtual void OnExit(Animator& /*animator*/, const Controller::State& /*state*/, int /*layer*/) {}

    template <class Self>
    static void ListFields(FieldList&) {}

    // Makes them with the fields that a file gives. Null when there is no class of that name.
    using Maker = std::function<std::unique_ptr<StateBehaviour>()>;
    static Maker MakerOf(std::string_view name, const Value& fields, FieldReader& reader);

    // Used by STATE_BEHAVIOUR.
    using Make = std::unique_ptr<StateBehaviour> (*)(const Value& fields, FieldReader& reader);
    static bool Register(std::string_view name, Make make);
    template <class T>
    static std::unique_ptr<StateBehaviour> MakeOne(const Value& fields, FieldReader& reader) {
        auto made = std::make_unique<T>();
        RecordType<T>::fields().Read(made.get(), fields, reader);
        return made;
    }
};

// Makes a class known under its name in files. Stands once, in the class's .cpp file.
#define STATE_BEHAVIOUR(Class, name)                       \
    [[maybe_unused]] static const bool registered##Class = \
        ::engine::StateBehaviour::Register(name, &::engine::StateBehaviour::MakeOne<Class>)

}  // namespace engine
