// What the engine knows of a component's class: its name in files, its fields, and which hooks it has.
#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "engine/scene/fields.h"

namespace engine {

class Component;

struct ComponentType {
    // Written into files, so it never changes.
    std::string name;
    Component* (*make)() = nullptr;
    FieldList fields;
    // Counts the types from 0, in no certain order.
    size_t number = 0;
    // Only classes that have these hooks are ever listed for them.
    bool hasFirstFrame = false, hasFixedStep = false, hasFrame = false, hasLateFrame = false;

    // The type of that name in files, or null.
    static const ComponentType* Named(std::string_view name);

    // The type of a class. Throws when the class has no COMPONENT line.
    template <class T>
    static const ComponentType& Of() {
        if (!registered<T>) ThrowUnregistered(__PRETTY_FUNCTION__);
        return *registered<T>;
    }

    // Used by COMPONENT.
    template <class T>
    static bool Register(const char* name) {
        ComponentType type;
        type.name = name;
        type.make = []() -> Component* { return new T; };
        T::template ListFields<T>(type.fields);
        type.hasFirstFrame = !std::is_same_v<decltype(&T::OnFirstFrame), void (Component::*)()>;
        type.hasFixedStep = !std::is_same_v<decltype(&T::OnFixedStep), void (Component::*)()>;
        type.hasFrame = !std::is_same_v<decltype(&T::OnFrame), void (Component::*)()>;
        type.hasLateFrame = !std::is_same_v<decltype(&T::OnLateFrame), void (Component::*)()>;
        registered<T> = &Add(std::move(type));
        return true;
    }

 private:
    // Not a table by typeid, which takes classes for one when two files keep one of the same name to
    // themselves.
    template <class T>
    static inline const ComponentType* registered = nullptr;

    [[noreturn]] static void ThrowUnregistered(std::string_view where);
    static const ComponentType& Add(ComponentType type);
};

// Makes a component class known under its name in files. Stands once, in the class's .cpp file.
#define COMPONENT(Class, name)                                                  \
    [[maybe_unused]] static const bool ENGINE_JOIN(componentAtLine, __LINE__) = \
        ::engine::ComponentType::Register<Class>(name)
#define ENGINE_JOIN(a, b) ENGINE_JOIN_NOW(a, b)
#define ENGINE_JOIN_NOW(a, b) a##b

}  // namespace engine
