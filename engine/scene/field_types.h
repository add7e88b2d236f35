// What a field can hold. Every C++ type that files fill in has one description here, which readers and
// writers share.
#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/base/value.h"

namespace engine {

class Asset;
class Component;
class SceneObject;

// Goes along with the reading of a file: it knows what the file's references mean, and tells what is wrong in
// it.
class FieldReader {
 public:
    // `from` names the file in what is logged.
    explicit FieldReader(std::string_view from) : from_(from) {}
    virtual ~FieldReader() = default;
    FieldReader(const FieldReader&) = delete;
    FieldReader& operator=(const FieldReader&) = delete;

    // Logs what is wrong with the value that is being read. It is left out, and the rest goes on.
    void Fault(std::string_view reason);
    int faults() const { return faults_; }

    // A member that the type does not know: data of a newer version may have more. It is passed over.
    virtual void Unknown(std::string_view member);

    // The object that a path in the file means, or null.
    virtual SceneObject* FindObject(std::string_view /*path*/) { return nullptr; }

    // Names the field or list element that is being read, for as long as it stands.
    class Step {
     public:
        Step(FieldReader& reader, std::string_view field)
            : reader_(reader), up_(reader.step_), field_(field) {
            reader.step_ = this;
        }
        Step(FieldReader& reader, size_t index) : Step(reader, std::string_view()) { index_ = index; }
        ~Step() { reader_.step_ = up_; }
        Step(const Step&) = delete;
        Step& operator=(const Step&) = delete;

     private:
        friend class FieldReader;
        FieldReader& reader_;
        Step* up_;
        std::string_view field_;
        size_t index_ = 0;
    };

 protected:
    // "Contents/Bed.prefab", and where in it.
    virtual std::string Where() const { return std::string(from_); }

 private:
    std::string_view from_;
    Step* step_ = nullptr;
    int faults_ = 0;
};

class FieldType {
 public:
    // Fills in a place from a value. One that does not fit is told to the reader, and the place stays as it
    // was.
    virtual void Read(void* place, const Value& value, FieldReader& reader) const = 0;
    virtual Value Write(const void* place) const = 0;

 protected:
    ~FieldType() = default;
};

// The description of a C++ type: bool, numbers, enumerations, texts, colours, points, rectangles, references
// to objects, components and assets, events, plain values, records with FIELDS, and lists, optional and
// shared ones of all these.
template <class V>
const FieldType& FieldTypeOf();

// A name in files for a value of an enumeration.
struct EnumName {
    const char* name;
    int64_t value;
};

// --- How the types are told apart

const FieldType& BasicType(const bool*);
const FieldType& BasicType(const std::vector<bool>*);
const FieldType& BasicType(const float*);
const FieldType& BasicType(const double*);
const FieldType& BasicType(const std::string*);
const FieldType& BasicType(const Vec2*);
const FieldType& BasicType(const Vec3*);
const FieldType& BasicType(const Vec4*);
const FieldType& BasicType(const Rect*);
const FieldType& BasicType(const Color*);
const FieldType& BasicType(const Value*);

// Whole numbers of any size, and enumerations with or without names.
class WholeNumberType final : public FieldType {
 public:
    constexpr WholeNumberType(size_t size, bool isSigned, std::span<const EnumName> names = {})
        : size_(size), isSigned_(isSigned), names_(names) {}

    void Read(void* place, const Value& value, FieldReader& reader) const override;
    Value Write(const void* place) const override;

 private:
    size_t size_;
    bool isSigned_;
    std::span<const EnumName> names_;
};

template <class V>
class ListType;
template <class V>
class OptionalType;
template <class V>
class RecordType;
template <class T>
class RefType;
template <class... Args>
class EventType;

// Which of them describes a type.
template <class V>
struct Describe {
    using Type = RecordType<V>;
};
template <class V>
struct Describe<std::vector<V>> {
    using Type = ListType<V>;
};
template <class V>
struct Describe<std::optional<V>> {
    using Type = OptionalType<std::optional<V>>;
};
// For records that others remember.
template <class V>
struct Describe<std::shared_ptr<V>> {
    using Type = OptionalType<std::shared_ptr<V>>;
};
template <class T>
struct Describe<Ref<T>> {
    using Type = RefType<T>;
};
template <class... Args>
struct Describe<Event<Args...>> {
    using Type = EventType<Args...>;
};

template <class V>
const FieldType& FieldTypeOf() {
    if constexpr (requires(const V* place) { BasicType(place); }) {
        return BasicType(static_cast<const V*>(nullptr));
    } else if constexpr (std::is_integral_v<V>) {
        static constexpr WholeNumberType type(sizeof(V), std::is_signed_v<V>);
        return type;
    } else if constexpr (std::is_enum_v<V>) {
        constexpr bool isSigned = std::is_signed_v<std::underlying_type_t<V>>;
        if constexpr (requires { NamesOf(V()); }) {
            static const WholeNumberType type(sizeof(V), isSigned, NamesOf(V()));
            return type;
        } else {
            static constexpr WholeNumberType type(sizeof(V), isSigned);
            return type;
        }
    } else {
        static const typename Describe<V>::Type type;
        return type;
    }
}

// --- Lists, optional and shared values

class AnyListType : public FieldType {
 public:
    void Read(void* place, const Value& value, FieldReader& reader) const final;
    Value Write(const void* place) const final;

 protected:
    ~AnyListType() = default;

    struct Elements {
        void* first;
        size_t count;
    };
    virtual Elements elements(const void* place) const = 0;
    // Empties the list and fills it with new elements.
    virtual void Renew(void* place, size_t count) const = 0;
    virtual size_t elementSize() const = 0;
    virtual const FieldType& elementType() const = 0;
};

template <class V>
class ListType final : public AnyListType {
    Elements elements(const void* place) const override {
        auto& list = *static_cast<const std::vector<V>*>(place);
        return {const_cast<V*>(list.data()), list.size()};
    }
    void Renew(void* place, size_t count) const override {
        *static_cast<std::vector<V>*>(place) = std::vector<V>(count);
    }
    size_t elementSize() const override { return sizeof(V); }
    const FieldType& elementType() const override { return FieldTypeOf<V>(); }
};

// A std::optional or std::shared_ptr.
template <class Box>
class OptionalType final : public FieldType {
 public:
    void Read(void* place, const Value& value, FieldReader& reader) const override {
        auto& box = *static_cast<Box*>(place);
        if (value.isNothing()) return box.reset();
        if (!box) Fill(box);
        type().Read(&*box, value, reader);
    }
    Value Write(const void* place) const override {
        const auto& box = *static_cast<const Box*>(place);
        return box ? type().Write(&*box) : Value();
    }

 private:
    static const FieldType& type() { return FieldTypeOf<std::decay_t<decltype(*Box())>>(); }

    template <class V>
    static void Fill(std::optional<V>& box) {
        box.emplace();
    }
    template <class V>
    static void Fill(std::shared_ptr<V>& box) {
        box = std::make_shared<V>();
    }
};

// --- References

class AnyRefType : public FieldType {
 public:
    void Read(void* place, const Value& value, FieldReader& reader) const final;
    Value Write(const void* place) const final;

 protected:
    ~AnyRefType() = default;

    // The class of assets that the reference is for; null when it is for objects or their components.
    virtual const std::type_info* asset() const = 0;
    // Points to the target if that is of the right type, or to nothing.
    virtual bool Point(void* place, Object* target) const = 0;
    virtual const Object* target(const void* place) const = 0;
};

template <class T>
class RefType final : public AnyRefType {
    const std::type_info* asset() const override {
        return std::is_base_of_v<Asset, T> ? &typeid(T) : nullptr;
    }
    bool Point(void* place, Object* target) const override {
        T* found = dynamic_cast<T*>(target);
        if (target && !found) return false;
        *static_cast<Ref<T>*>(place) = found;
        return true;
    }
    const Object* target(const void* place) const override {
        return dynamic_cast<const Object*>(static_cast<const Ref<T>*>(place)->get());
    }
};

// --- Events: a list of {"object": path, "component": type name, "call": operation, "with": constant}. The
// component may be left out; the first that has the operation is meant then.

class Operation;

// What a file binds to an event.
struct Binding {
    Component* target;
    const Operation* operation;
    Value constant;

    void Call() const;
};

std::vector<Binding> ReadBindings(const Value& value, FieldReader& reader);

template <class... Args>
class EventType final : public FieldType {
 public:
    void Read(void* place, const Value& value, FieldReader& reader) const override {
        auto& event = *static_cast<Event<Args...>*>(place);
        event.Clear();
        for (const Binding& binding : ReadBindings(value, reader)) {
            event.Add(binding.target, [binding](Args...) { binding.Call(); });
        }
    }
    // Who listens is set by files and by code, and never written back.
    Value Write(const void*) const override { return {}; }
};

}  // namespace engine
