#include "engine/scene/fields.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstring>
#include <exception>
#include <limits>

#include <fmt/core.h>

#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/resources.h"

namespace engine {

namespace {

constexpr std::string_view listNeeded = "a list is needed here";

class BoolType final : public FieldType {
 public:
    void Read(void* place, const Value& value, FieldReader& reader) const override {
        if (!value.isBool()) return reader.Fault("true or false is needed here");
        *static_cast<bool*>(place) = value.asBool();
    }
    Value Write(const void* place) const override { return *static_cast<const bool*>(place); }
};

template <class Number>
class FractionType final : public FieldType {
 public:
    void Read(void* place, const Value& value, FieldReader& reader) const override {
        if (!value.isNumber()) return reader.Fault("a number is needed here");
        *static_cast<Number*>(place) = static_cast<Number>(value.asNumber());
    }
    Value Write(const void* place) const override { return *static_cast<const Number*>(place); }
};

class TextType final : public FieldType {
 public:
    void Read(void* place, const Value& value, FieldReader& reader) const override {
        if (!value.isText() && !value.isNothing()) return reader.Fault("a text is needed here");
        *static_cast<std::string*>(place) = value.asText();
    }
    Value Write(const void* place) const override { return *static_cast<const std::string*>(place); }
};

// Points, rectangles (left, bottom, right, top) and the like: a list of numbers. The last ones may be left
// out when there are fewer `needed`.
class NumbersType final : public FieldType {
 public:
    constexpr NumbersType(size_t needed, size_t count) : needed_(needed), count_(count) {}

    void Read(void* place, const Value& value, FieldReader& reader) const override {
        const Value::List& list = value.asList();
        bool fits = list.size() >= needed_ && list.size() <= count_;
        for (const Value& number : list) fits = fits && number.isNumber();
        if (!fits) return reader.Fault(fmt::format("a list of {} numbers is needed here", count_));
        auto* numbers = static_cast<float*>(place);
        for (const Value& number : list) *numbers++ = static_cast<float>(number.asNumber());
    }
    Value Write(const void* place) const override {
        const auto* numbers = static_cast<const float*>(place);
        Value::List list;
        for (size_t i = 0; i < count_; i++) list.push_back(numbers[i]);
        return list;
    }

 private:
    size_t needed_, count_;
};

// "#rrggbb", "#rrggbbaa", or a list of numbers between 0 and 1 for what these can't say.
class ColorType final : public FieldType {
 public:
    void Read(void* place, const Value& value, FieldReader& reader) const override {
        if (!value.isText()) return numbers_.Read(place, value, reader);
        std::string_view text = value.asText();
        uint32_t bits = 0;
        const char* end = text.data() + text.size();
        bool fits = (text.size() == 7 || text.size() == 9) && text[0] == '#' &&
                    std::from_chars(text.data() + 1, end, bits, 16).ptr == end;
        if (!fits) return reader.Fault(fmt::format("\"{}\" is no colour", text));
        if (text.size() == 7) bits = bits << 8 | 0xff;
        auto part = [&](int shift) { return static_cast<float>(bits >> shift & 0xff) / 255; };
        *static_cast<Color*>(place) = {part(24), part(16), part(8), part(0)};
    }
    Value Write(const void* place) const override {
        const auto& color = *static_cast<const Color*>(place);
        uint32_t bits = 0;
        for (float part : {color.r, color.g, color.b, color.a}) {
            float step = std::round(part * 255);
            if (!(step >= 0 && step <= 255 && step / 255 == part)) return numbers_.Write(place);
            bits = bits << 8 | static_cast<uint32_t>(step);
        }
        return (bits & 0xff) == 0xff ? fmt::format("#{:06x}", bits >> 8) : fmt::format("#{:08x}", bits);
    }

 private:
    NumbersType numbers_{3, 4};
};

// Any data, for code that looks into it by itself.
class ValueType final : public FieldType {
 public:
    void Read(void* place, const Value& value, FieldReader&) const override {
        *static_cast<Value*>(place) = value;
    }
    Value Write(const void* place) const override { return *static_cast<const Value*>(place); }
};

// A list of yes and no packs them into bits, which have no places.
class BoolsType final : public FieldType {
 public:
    void Read(void* place, const Value& value, FieldReader& reader) const override {
        if (!value.isList() && !value.isNothing()) return reader.Fault(listNeeded);
        std::vector<bool> list;
        for (const Value& element : value.asList()) {
            FieldReader::Step step(reader, list.size());
            bool yes = false;
            FieldTypeOf<bool>().Read(&yes, element, reader);
            list.push_back(yes);
        }
        *static_cast<std::vector<bool>*>(place) = std::move(list);
    }
    Value Write(const void* place) const override {
        Value::List list;
        for (bool yes : *static_cast<const std::vector<bool>*>(place)) list.push_back(yes);
        return list;
    }
};

constexpr BoolType boolType;
constexpr BoolsType boolsType;
constexpr FractionType<float> floatType;
constexpr FractionType<double> doubleType;
constexpr TextType textType;
constexpr NumbersType vec2Type(2, 2), vec3Type(2, 3), vec4Type(4, 4);
constexpr ColorType colorType;
constexpr ValueType valueType;

}  // namespace

void FieldReader::Fault(std::string_view reason) {
    faults_++;
    std::string place;
    for (const Step* step = step_; step; step = step->up_) {
        std::string name =
            step->field_.empty() ? fmt::format("[{}]", step->index_) : std::string(step->field_);
        bool needsDot = !place.empty() && place[0] != '[';
        place = name + (needsDot ? "." : "") + place;
    }
    LogError("{}{}{}: {}", Where(), place.empty() ? "" : ": ", place, reason);
}

void FieldReader::Unknown(std::string_view member) { Log("{}: \"{}\" is unknown here", Where(), member); }

const FieldType& BasicType(const bool*) { return boolType; }
const FieldType& BasicType(const std::vector<bool>*) { return boolsType; }
const FieldType& BasicType(const float*) { return floatType; }
const FieldType& BasicType(const double*) { return doubleType; }
const FieldType& BasicType(const std::string*) { return textType; }
const FieldType& BasicType(const Vec2*) { return vec2Type; }
const FieldType& BasicType(const Vec3*) { return vec3Type; }
const FieldType& BasicType(const Vec4*) { return vec4Type; }
const FieldType& BasicType(const Rect*) { return vec4Type; }
const FieldType& BasicType(const Color*) { return colorType; }
const FieldType& BasicType(const Value*) { return valueType; }

void WholeNumberType::Read(void* place, const Value& value, FieldReader& reader) const {
    int64_t number = value.asWhole();
    if (value.isText() && !names_.empty()) {
        auto named = std::ranges::find(names_, value.asText(), &EnumName::name);
        if (named == names_.end())
            return reader.Fault(fmt::format("there is no \"{}\" to choose", value.asText()));
        number = named->value;
    } else if (!value.isNumber() || static_cast<double>(number) != value.asNumber()) {
        return reader.Fault("a whole number is needed here");
    }

    int bits = static_cast<int>(size_ * 8) - (isSigned_ ? 1 : 0);
    int64_t highest = bits >= 63 ? std::numeric_limits<int64_t>::max() : (int64_t{1} << bits) - 1;
    int64_t lowest = isSigned_ ? -highest - 1 : 0;
    if (number < lowest || number > highest) {
        return reader.Fault(fmt::format("{} is not between {} and {}", number, lowest, highest));
    }
    std::memcpy(place, &number, size_);  // the lowest bytes come first on every machine that we run on
}

Value WholeNumberType::Write(const void* place) const {
    int64_t number = 0;
    std::memcpy(&number, place, size_);
    int unused = 64 - static_cast<int>(size_ * 8);
    if (isSigned_) number = number << unused >> unused;
    auto named = std::ranges::find(names_, number, &EnumName::value);
    return named == names_.end() ? Value(number) : Value(named->name);
}

void AnyListType::Read(void* place, const Value& value, FieldReader& reader) const {
    if (!value.isList() && !value.isNothing()) return reader.Fault(listNeeded);
    const Value::List& list = value.asList();
    Renew(place, list.size());
    char* element = static_cast<char*>(elements(place).first);
    for (size_t i = 0; i < list.size(); i++) {
        FieldReader::Step step(reader, i);
        elementType().Read(element + i * elementSize(), list[i], reader);
    }
}

Value AnyListType::Write(const void* place) const {
    const Elements all = elements(place);
    Value::List list;
    for (size_t i = 0; i < all.count; i++) {
        list.push_back(elementType().Write(static_cast<const char*>(all.first) + i * elementSize()));
    }
    return list;
}

void AnyRefType::Read(void* place, const Value& value, FieldReader& reader) const {
    const std::string& path = value.asText();
    if (!value.isText() && !value.isNothing()) return reader.Fault("a path is needed here");
    if (value.isNothing() || (asset() && path.empty())) {
        Point(place, nullptr);
        return;
    }

    if (asset()) {
        const Ref<Asset> found = Resources::Load(*asset(), path);
        if (!found) return reader.Fault(fmt::format("there is no \"{}\" of this kind", path));
        Point(place, found.get());
        return;
    }

    SceneObject* object = reader.FindObject(path);
    if (!object) return reader.Fault(fmt::format("there is no object \"{}\"", path));
    if (Point(place, object)) return;
    for (Component* component : object->GetAll())
        if (Point(place, component)) return;
    reader.Fault(fmt::format("\"{}\" has no component of this kind", path));
}

Value AnyRefType::Write(const void* place) const {
    const Object* object = target(place);
    return object ? Value(object->Describe()) : Value();
}

namespace {

const FieldList& FieldsOf(const Component& component) {
    return ComponentType::Named(component.typeName())->fields;
}

// A binding as it stands in a file.
struct BindingEntry {
    Ref<SceneObject> object;
    std::string component, call;
    Value with;
    FIELDS(object, component, call, with)

    std::optional<Binding> Find(FieldReader& reader) const {
        if (!object) return {};
        for (Component* target : object->GetAll()) {
            if (!component.empty() && target->typeName() != component) continue;
            if (const Operation* operation = FieldsOf(*target).FindOperation(call)) {
                return Binding{target, operation, with};
            }
        }
        reader.Fault(fmt::format("\"{}\" has no {} that can \"{}\"", object->name(),
                                 component.empty() ? "component" : component, call));
        return {};
    }
};

}  // namespace

std::vector<Binding> ReadBindings(const Value& value, FieldReader& reader) {
    std::vector<BindingEntry> entries;
    FieldTypeOf<std::vector<BindingEntry>>().Read(&entries, value, reader);
    std::vector<Binding> bindings;
    for (size_t i = 0; i < entries.size(); i++) {
        FieldReader::Step step(reader, i);
        if (value.asList()[i]["object"].isNothing()) reader.Fault("it names no object");
        std::optional<Binding> binding = entries[i].Find(reader);
        if (binding && binding->operation->Call(nullptr, binding->constant, reader)) {
            bindings.push_back(std::move(*binding));
        }
    }
    return bindings;
}

void Binding::Call() const {
    FieldReader reader(operation->name);
    operation->Call(target, constant, reader);
}

void Field::Read(void* record, const Value& value, FieldReader& reader) const {
    FieldReader::Step step(reader, name);
    try {
        type->Read(static_cast<char*>(record) + offset, value, reader);
    } catch (const std::exception& error) {
        reader.Fault(error.what());  // a property refused
    }
}

Value Field::Write(const void* record) const {
    return type->Write(static_cast<const char*>(record) + offset);
}

bool Operation::Call(Component* component, const Value& constant, FieldReader& reader) const {
    FieldReader::Step step(reader, name);
    return CallAt(component ? reinterpret_cast<char*>(component) + offset_ : nullptr, constant, reader);
}

FieldList::FieldList() = default;
FieldList::FieldList(FieldList&& other) noexcept = default;
FieldList::~FieldList() = default;

void FieldList::Add(const char* name, const FieldType& type, ptrdiff_t offset) {
    std::erase_if(fields_, [&](const Field& field) { return std::string_view(field.name) == name; });
    fields_.push_back({name, &type, offset});
}

void FieldList::Add(const char* name, const AnyProperty* property, ptrdiff_t offset) {
    properties_.emplace_back(property);
    Add(name, *property, offset);
}

void FieldList::Add(Operation* operation) { operations_.emplace_back(operation); }

void FieldList::Add(FieldList&& base, ptrdiff_t shift) {
    for (const Field& field : base.fields_) Add(field.name, *field.type, field.offset + shift);
    std::ranges::move(base.properties_, std::back_inserter(properties_));
    for (auto& operation : base.operations_) {
        operation->offset_ += shift;
        operations_.push_back(std::move(operation));
    }
}

const Field* FieldList::Find(std::string_view name) const {
    auto found = std::ranges::find(fields_, name, &Field::name);
    return found == fields_.end() ? nullptr : &*found;
}

const Operation* FieldList::FindOperation(std::string_view name) const {
    auto found = std::find_if(operations_.rbegin(), operations_.rend(),
                              [&](const auto& operation) { return operation->name == name; });
    return found == operations_.rend() ? nullptr : found->get();
}

void FieldList::Read(void* record, const Value& value, FieldReader& reader) const {
    if (!value.isRecord() && !value.isNothing()) return reader.Fault("a record is needed here");
    for (const auto& [name, member] : value.asRecord())
        if (!Find(name)) reader.Unknown(name);
    for (const Field& field : fields_)
        for (const auto& [name, member] : value.asRecord())
            if (name == field.name) field.Read(record, member, reader);
}

Value FieldList::Write(const void* record) const {
    Value::Record members;
    for (const Field& field : fields_) members.emplace_back(field.name, field.Write(record));
    return members;
}

bool CallByName(Component& component, std::string_view operation, const Value& constant) {
    const Operation* found = FieldsOf(component).FindOperation(operation);
    if (!found) return false;
    const std::string place = component.Describe();
    FieldReader reader(place);
    bool fits = true;
    RunGuarded(&component, operation, [&] { fits = found->Call(&component, constant, reader); });
    return fits;
}

}  // namespace engine
