// The fields of a type, by name: how files, tables and settings fill in what the code declares.
//
//     class Quilt : public Prop {
//     public:
//         float speed = 1;
//         std::vector<Ref<SceneObject>> covers;
//         int order() const;  void order(int);
//         void Shake(float by);
//         MORE_FIELDS(Prop, speed, covers, order, Shake)     // FIELDS(...) when no base has a list
//     };
//
// Data, properties and operations (with at most one argument) stand in one list, private ones too; the line
// itself is public. A type may be a component or any plain record. Fields are set in the order of the list,
// those of the base first. What a derived class lists under the same name counts instead of the base's.
#pragma once

#include <bit>
#include <cstddef>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/scene/field_types.h"

namespace engine {

class Component;
class Routine;

// Something of a record that files can set.
struct Field {
    const char* name;
    const FieldType* type;
    // How far from the record's start the type wants its place.
    ptrdiff_t offset;

    void Read(void* record, const Value& value, FieldReader& reader) const;
    Value Write(const void* record) const;
};

// Something of a component that content, clips and the host can call by name.
class Operation {
 public:
    const char* const name;

    Operation(const char* itsName, ptrdiff_t offset) : name(itsName), offset_(offset) {}
    virtual ~Operation() = default;

    // Calls it on a component, with a constant if it takes one. False when the constant does not fit, which
    // the reader is told. Without a component nothing but that is found out.
    bool Call(Component* component, const Value& constant, FieldReader& reader) const;

 private:
    friend class FieldList;

    virtual bool CallAt(void* place, const Value& constant, FieldReader& reader) const = 0;

    ptrdiff_t offset_;
};

// All fields and operations of a type. A component's are measured from its Component part, a plain record's
// from its own begin.
class FieldList {
 public:
    FieldList();
    FieldList(FieldList&& other) noexcept;
    ~FieldList();

    const std::vector<Field>& fields() const { return fields_; }
    // Null when there is none of that name.
    const Field* Find(std::string_view name) const;
    const Operation* FindOperation(std::string_view name) const;

    // Sets the fields that the value has; the others stay as they are.
    void Read(void* record, const Value& value, FieldReader& reader) const;
    Value Write(const void* record) const;

    // --- What FIELDS calls: each name comes twice, so that its shape tells what it is

    struct Second {};
    struct First : Second {};

    // Data.
    template <class V, class B>
    requires std::is_object_v<V>
    void Add(First, const char* name, V B::*member, V B::*) { Add(name, FieldTypeOf<V>(), Offset(member)); }

    // A property.
    template <class V, class B, class A>
    void Add(First, const char* name, V (B::*get)() const, void (B::*set)(A)) {
        Add(name, new Property<V, B, A>(get, set), Begin<B>());
    }

    // An operation.
    template <class R, class B>
    void Add(First, const char* name, R (B::*call)(), R (B::*)()) {
        Add(new PlainOperation<R, B>(name, Begin<B>(), call));
    }

    // An operation with an argument.
    template <class R, class B, class A>
    void Add(Second, const char* name, R (B::*call)(A), R (B::*)(A)) {
        Add(new ArgumentOperation<R, B, A>(name, Begin<B>(), call));
    }

    template <class R, class B, class A, class A2, class... More>
    void Add(Second, const char*, R (B::*)(A, A2, More...), R (B::*)(A, A2, More...)) {
        static_assert(sizeof(A*) == 0, "FIELDS takes operations with one argument at most");
    }

    // All that a base lists.
    template <class Base, class Derived>
    void AddBase() {
        FieldList list;
        Base::template ListFields<Base>(list);
        Add(std::move(list), Offset<char, Derived>(BeginOf<Root<Base>>()));
    }

 private:
    // Where a record begins for its readers.
    template <class B>
    using Root = std::conditional_t<std::is_base_of_v<Component, B>, Component, B>;

    // Pointers to members are distances, on every machine that we run on.
    template <class V, class B>
    static ptrdiff_t Offset(V B::*member) {
        return std::bit_cast<ptrdiff_t>(static_cast<V Root<B>::*>(member));
    }
    template <class B>
    static char B::*BeginOf() {
        return std::bit_cast<char B::*>(ptrdiff_t{0});
    }
    template <class B>
    static ptrdiff_t Begin() {
        return Offset(BeginOf<B>());
    }

    struct AnyProperty : FieldType {
        virtual ~AnyProperty() = default;
    };

    template <class V, class B, class A>
    struct Property final : AnyProperty {
        using Content = std::decay_t<A>;
        V (B::*get)() const;
        void (B::*set)(A);

        Property(V (B::*itsGet)() const, void (B::*itsSet)(A)) : get(itsGet), set(itsSet) {}

        void Read(void* place, const Value& value, FieldReader& reader) const override {
            B& owner = *static_cast<B*>(place);
            Content content = (owner.*get)();
            FieldTypeOf<Content>().Read(&content, value, reader);
            (owner.*set)(std::move(content));
        }
        Value Write(const void* place) const override {
            const Content content = (static_cast<const B*>(place)->*get)();
            return FieldTypeOf<Content>().Write(&content);
        }
    };

    // An operation may be a routine, which its component then runs.
    template <class R, class B, class... Args>
    static void Run(void* place, R (B::*call)(Args...), std::decay_t<Args>&&... args) {
        B& owner = *static_cast<B*>(place);
        if constexpr (std::is_same_v<R, Routine>) {
            owner.Start((owner.*call)(std::move(args)...));
        } else {
            (owner.*call)(std::move(args)...);
        }
    }

    template <class R, class B>
    struct PlainOperation final : Operation {
        R (B::*call)();

        PlainOperation(const char* name, ptrdiff_t offset, R (B::*itsCall)())
            : Operation(name, offset), call(itsCall) {}

        bool CallAt(void* place, const Value&, FieldReader&) const override {
            if (place) Run(place, call);
            return true;
        }
    };

    template <class R, class B, class A>
    struct ArgumentOperation final : Operation {
        R (B::*call)(A);

        ArgumentOperation(const char* name, ptrdiff_t offset, R (B::*itsCall)(A))
            : Operation(name, offset), call(itsCall) {}

        bool CallAt(void* place, const Value& constant, FieldReader& reader) const override {
            const int faults = reader.faults();
            std::decay_t<A> argument{};
            FieldTypeOf<std::decay_t<A>>().Read(&argument, constant, reader);
            if (reader.faults() != faults) return false;
            if (place) Run(place, call, std::move(argument));
            return true;
        }
    };

    void Add(const char* name, const FieldType& type, ptrdiff_t offset);
    void Add(const char* name, const AnyProperty* property, ptrdiff_t offset);
    void Add(Operation* operation);
    void Add(FieldList&& base, ptrdiff_t shift);

    std::vector<Field> fields_;
    std::vector<std::unique_ptr<const AnyProperty>> properties_;
    std::vector<std::unique_ptr<Operation>> operations_;
};

// Sets the fields of a plain record that the value has; the others stay as they are. What does not fit is
// logged with the name of where it is from, and left out. Says whether all fitted.
template <class T>
bool ReadRecord(T& record, const Value& value, std::string_view from);

// All fields of a plain record, in the order of its list.
template <class T>
Value WriteRecord(const T& record);

// Calls an operation of a component by name, with a constant if it takes one. False when it has none of that
// name, or the constant does not fit, which is logged.
bool CallByName(Component& component, std::string_view operation, const Value& constant = {});

#define FIELDS(...)                                                  \
    template <class Self>                                            \
    static void ListFields(::engine::FieldList& fieldList) {         \
        ENGINE_FOR_EACH(ENGINE_ADD_FIELD __VA_OPT__(, ) __VA_ARGS__) \
    }

#define MORE_FIELDS(Base, ...)                                       \
    template <class Self>                                            \
    static void ListFields(::engine::FieldList& fieldList) {         \
        fieldList.AddBase<Base, Self>();                             \
        ENGINE_FOR_EACH(ENGINE_ADD_FIELD __VA_OPT__(, ) __VA_ARGS__) \
    }

// Gives the values of an enumeration their names in files; stands beside it: ENUM_NAMES(Side, Left, Right).
#define ENUM_NAMES(Enum, ...)                                                                               \
    inline std::span<const ::engine::EnumName> NamesOf(Enum) {                                              \
        using Self = Enum;                                                                                  \
        static constexpr ::engine::EnumName names[] = {ENGINE_FOR_EACH(ENGINE_ADD_ENUM_NAME, __VA_ARGS__)}; \
        return names;                                                                                       \
    }

// What such a value is called there; its number when it has no name.
template <class Enum>
std::string NameOf(Enum value) {
    for (const EnumName& each : NamesOf(value))
        if (each.value == static_cast<int64_t>(value)) return each.name;
    return std::to_string(static_cast<int64_t>(value));
}

#define ENGINE_ADD_FIELD(name) fieldList.Add(::engine::FieldList::First(), #name, &Self::name, &Self::name);
#define ENGINE_ADD_ENUM_NAME(name) {#name, static_cast<int64_t>(Self::name)},

// Calls a macro for each name, up to 80 of them.
#define ENGINE_FOR_EACH(macro, ...) __VA_OPT__(ENGINE_SCAN(ENGINE_NEXT(macro, __VA_ARGS__)))
#define ENGINE_NEXT(macro, first, ...) \
    macro(first) __VA_OPT__(ENGINE_NEXT_LATER ENGINE_NO_ARGUMENTS(macro, __VA_ARGS__))
#define ENGINE_NEXT_LATER() ENGINE_NEXT
#define ENGINE_NO_ARGUMENTS ()
#define ENGINE_SCAN(...) ENGINE_SCAN_3(ENGINE_SCAN_3(ENGINE_SCAN_3(ENGINE_SCAN_3(__VA_ARGS__))))
#define ENGINE_SCAN_3(...) ENGINE_SCAN_2(ENGINE_SCAN_2(ENGINE_SCAN_2(ENGINE_SCAN_2(__VA_ARGS__))))
#define ENGINE_SCAN_2(...) ENGINE_SCAN_1(ENGINE_SCAN_1(ENGINE_SCAN_1(ENGINE_SCAN_1(__VA_ARGS__))))
#define ENGINE_SCAN_1(...) __VA_ARGS__

// --- Records

template <class V>
class RecordType final : public FieldType {
 public:
    static const FieldList& fields() {
        static const FieldList list = [] {
            FieldList all;
            V::template ListFields<V>(all);
            return all;
        }();
        return list;
    }

    void Read(void* place, const Value& value, FieldReader& reader) const override {
        fields().Read(place, value, reader);
    }
    Value Write(const void* place) const override { return fields().Write(place); }
};

template <class T>
bool ReadRecord(T& record, const Value& value, std::string_view from) {
    FieldReader reader(from);
    RecordType<T>::fields().Read(&record, value, reader);
    return reader.faults() == 0;
}

template <class T>
Value WriteRecord(const T& record) {
    return RecordType<T>::fields().Write(&record);
}

}  // namespace engine
