/*
 * Turns the bytes of an object graph into a tree of values, in two passes. The first goes through
 * the records in order and files each object under its number, with references left as numbers,
 * because their target may come later. The second starts at the root's number and follows these
 * references, copying an object again for each place that refers to it. Depth and memory are
 * limited on the way, so that cycles and heavy sharing end in an error. Names and texts stay views
 * into the input until the tree is built.
 */
#include <cstring>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/fail.h"
#include "engine/storage/object_graph.h"
#include "engine/storage/object_graph_records.h"

namespace engine {

namespace {

using namespace nrbf;

// Deeper graphs would exhaust the stack of whoever walks over them; one that holds itself has no end.
constexpr int deepest = 200;
constexpr const char* sharedNumber = "two objects have one number";

// The primitive has a meaning just for the kinds Primitive and PrimitiveArray.
struct Type {
    TypeKind kind;
    Primitive primitive;
};

// Members and types run in parallel: types[i] belongs to members[i].
struct Class {
    std::string_view name;
    std::vector<std::string_view> members;
    std::vector<Type> types;
};

// A member or element as it is read: a plain value, or the number of an object that may come later.
struct Item {
    Value plain;
    // 0 means that the plain value counts, which is why no object may have that number.
    int32_t object = 0;
};

// A Text uses just the text, a List just the items, and a Record has one item for each member of
// its type.
struct GraphObject {
    enum { Text, List, Record } kind;
    std::string_view text = {};
    const Class* type = nullptr;
    std::vector<Item> items = {};
};

class GraphReader {
 public:
    // The allowance grows with the input: 1,000 bytes may become a tree of about 1,048,576 +
    // 200,000 bytes.
    explicit GraphReader(std::string_view bytes)
        : rest_(bytes), room_((size_t{1} << 20) + 200 * bytes.size()) {}

    Value Read() {
        if (Next<RecordKind>() != RecordKind::Header) Fail("it does not begin like an object graph");
        const auto root = Next<int32_t>();
        Take(3 * sizeof(int32_t));  // the number of a header that nobody uses, and the format's version
        // A graph without its End record can't loop forever: Take fails once the bytes run out.
        for (auto kind = Next<RecordKind>(); kind != RecordKind::End; kind = Next<RecordKind>()) {
            if (kind == RecordKind::Library) {
                ReadLibrary();
            } else {
                ReadObject(kind, 0);
            }
        }
        // Building has to wait until here, since the root may refer to objects from any later
        // record.
        return Build(root, 0);
    }

 private:
    std::string_view Take(size_t size) {
        if (size > rest_.size()) Fail("its end is missing");
        const std::string_view taken = rest_.substr(0, size);
        rest_.remove_prefix(size);
        return taken;
    }

    // The lowest byte comes first, as on every machine that we run on.
    template <class T>
    T Next() {
        T value;
        // Copied rather than cast, since a number can start at any address in the bytes.
        std::memcpy(&value, Take(sizeof(T)).data(), sizeof(T));
        return value;
    }

    size_t NextCount() {
        const auto count = Next<int32_t>();
        if (count < 0) Fail("a count is below zero");
        return static_cast<size_t>(count);
    }

    std::string_view NextText() {
        size_t length = 0;
        // Each byte gives seven bits, the lowest first, and its top bit says that another follows.
        // The bytes 0xAC 0x02 give 44 + (2 << 7) = 300. Five bytes are the most that is accepted.
        for (int shift = 0; shift < 35; shift += 7) {
            const auto byte = Next<uint8_t>();
            length |= size_t{byte & 0x7fu} << shift;
            if (byte < 0x80) return Take(length);
        }
        Fail("the length of a text makes no sense");
    }

    // Few bytes can stand for a lot: runs of nulls, and objects that many share.
    void Use(size_t size) {
        if (size > room_) Fail("it stands for more than it could hold");
        room_ -= size;
    }

    void ReadLibrary() {
        // Nothing here needs the library, but its number and name must be read to reach the next
        // record.
        Next<int32_t>();
        NextText();
    }

    Value NextPrimitive(Primitive type) {
        switch (type) {
            case Primitive::Bool:
                return Next<uint8_t>() != 0;
            case Primitive::Byte:
                return int64_t{Next<uint8_t>()};
            case Primitive::SByte:
                return int64_t{Next<int8_t>()};
            case Primitive::Int16:
                return int64_t{Next<int16_t>()};
            case Primitive::UInt16:
                return int64_t{Next<uint16_t>()};
            case Primitive::Int32:
                return int64_t{Next<int32_t>()};
            case Primitive::UInt32:
                return int64_t{Next<uint32_t>()};
            case Primitive::Int64:
                return Next<int64_t>();
            case Primitive::UInt64:
                return static_cast<int64_t>(Next<uint64_t>());
            case Primitive::Single:
                return Next<float>();
            case Primitive::Double:
                return Next<double>();
        }
        // Reached when the byte from the file matches no case.
        Fail("it has numbers of the unknown type {}", static_cast<int>(type));
    }

    Type NextType(TypeKind kind) {
        Type type{kind, {}};
        if (kind > TypeKind::PrimitiveArray) Fail("a member's type makes no sense");
        if (kind == TypeKind::Primitive || kind == TypeKind::PrimitiveArray)
            type.primitive = Next<Primitive>();
        // The names and numbers that follow a class type are read just to get past them.
        if (kind == TypeKind::SystemClass || kind == TypeKind::Class) NextText();
        if (kind == TypeKind::Class) Next<int32_t>();
        return type;
    }

    const Class& NewClass(int32_t id, bool hasLibrary) {
        Class type{.name = NextText()};
        const size_t count = NextCount();
        // Each name takes at least a byte, so that a wrong count finds the end soon.
        for (size_t i = 0; i < count; i++) type.members.push_back(NextText());
        // The kinds of all members stand together, one byte each; what some of them need in
        // addition follows afterwards in the same order.
        const std::string_view kinds = Take(count);
        for (const char kind : kinds) type.types.push_back(NextType(static_cast<TypeKind>(kind)));
        if (hasLibrary) Next<int32_t>();
        // Filed before any member is read, so that an object nested in the first one of a class
        // can already refer to that class.
        const auto [place, isNew] = classes_.emplace(id, std::move(type));
        if (!isNew) Fail(sharedNumber);
        return place->second;
    }

    // Reads what stands in the place of a member or element.
    Item NextItem(const Type& type, int depth) {
        // A primitive whose type is declared has no record kind before it, just its bytes.
        if (type.kind == TypeKind::Primitive) return {NextPrimitive(type.primitive)};
        auto kind = Next<RecordKind>();
        while (kind == RecordKind::Library) {
            ReadLibrary();
            kind = Next<RecordKind>();
        }
        if (kind == RecordKind::Null) return {};
        // Not looked up yet: the number may belong to an object further on, or to one that is
        // still being read.
        if (kind == RecordKind::Reference) return {{}, Next<int32_t>()};
        if (kind == RecordKind::TypedPrimitive) return {NextPrimitive(Next<Primitive>())};
        // The nested object is filed on its own, and its parent keeps just the number.
        return {{}, ReadObject(kind, depth + 1)};
    }

    int32_t ReadObject(RecordKind kind, int depth) {
        if (depth > deepest) Fail("it is too deep");
        const auto id = Next<int32_t>();
        GraphObject object{GraphObject::List};
        switch (kind) {
            case RecordKind::Text:
                object.kind = GraphObject::Text;
                object.text = NextText();
                break;
            case RecordKind::Class:
            case RecordKind::SystemClass:
                ReadMembers(object, NewClass(id, kind == RecordKind::Class), depth);
                break;
            case RecordKind::ClassWithId: {
                // This second number is that of an earlier object, whose class is used again.
                const auto known = classes_.find(Next<int32_t>());
                if (known == classes_.end()) Fail("an object has no class");
                ReadMembers(object, known->second, depth);
                break;
            }
            case RecordKind::Array: {
                const auto shape = Next<uint8_t>();
                const auto ranks = Next<int32_t>();
                if (shape > 1 || ranks != 1) Fail("it has arrays of several dimensions");
                const size_t count = NextCount();
                ReadElements(object, count, NextType(Next<TypeKind>()), depth);
                break;
            }
            case RecordKind::PrimitiveArray: {
                // Read in a statement of its own: the order in which arguments are evaluated is
                // not fixed, and the count stands before the type.
                const size_t count = NextCount();
                ReadElements(object, count, {TypeKind::Primitive, Next<Primitive>()}, depth);
                break;
            }
            case RecordKind::ObjectArray:
            case RecordKind::TextArray:
                ReadElements(object, NextCount(), {TypeKind::Object, {}}, depth);
                break;
            default:
                Fail("it has a record of an unknown kind");
        }
        // Filed after its contents, so nested objects come first. A member that refers back to
        // this one is still fine, as numbers are resolved later.
        if (id == 0 || !objects_.emplace(id, std::move(object)).second) Fail(sharedNumber);
        return id;
    }

    void ReadMembers(GraphObject& object, const Class& type, int depth) {
        object.kind = GraphObject::Record;
        object.type = &type;
        object.items.reserve(type.types.size());
        for (const Type& member : type.types) object.items.push_back(NextItem(member, depth));
    }

    void ReadElements(GraphObject& object, size_t count, const Type& type, int depth) {
        // No room is reserved for the count, which could be huge in a tiny file. A count of 5 may
        // be met by one element, a run of three nulls and another element.
        while (object.items.size() < count) {
            // Primitives are not searched for runs, since the byte of a value could look like the
            // kind of such a record.
            const size_t nulls = type.kind == TypeKind::Primitive ? 0 : NextNulls();
            if (nulls > count - object.items.size()) Fail("an array has more elements than it says");
            if (nulls == 0) {
                object.items.push_back(NextItem(type, depth));
            } else {
                // Paid for before the list grows, as two bytes can stand for 255 items.
                Use(nulls * sizeof(Item));
                object.items.resize(object.items.size() + nulls);
            }
        }
    }

    // How many nulls a single record stands for here; 0 when another record comes.
    size_t NextNulls() {
        // Looks at the kind without taking it, so that NextItem finds it there when it is no run.
        // At the end of the bytes the answer is 0, and NextItem then fails.
        const auto kind = rest_.empty() ? RecordKind::End : static_cast<RecordKind>(rest_[0]);
        if (kind != RecordKind::FewNulls && kind != RecordKind::ManyNulls) return 0;
        Next<RecordKind>();
        const size_t count = kind == RecordKind::FewNulls ? Next<uint8_t>() : NextCount();
        // The caller would take 0 for no run, although the record is already gone.
        if (count == 0) Fail("a run of nulls is empty");
        return count;
    }

    // --- From what was read to the tree

    Value Build(int32_t id, int depth) {
        // Reading has its own limit, but objects that lie side by side in the file can still form
        // a long chain, or a circle, through references.
        if (depth > deepest) Fail("it is too deep");
        const auto found = objects_.find(id);
        if (found == objects_.end()) Fail("an object is missing");
        const GraphObject& object = found->second;
        if (object.kind == GraphObject::Text) return Copy(object.text);
        if (object.kind == GraphObject::List) {
            // Charged on every visit: 30 lists that each hold the next one twice would otherwise
            // grow to about a billion.
            Use(object.items.size() * sizeof(Value));
            Value::List list;
            list.reserve(object.items.size());
            for (const Item& item : object.items) list.push_back(Build(item, depth));
            return list;
        }

        const Class& type = *object.type;
        // One more than the members, for the class name.
        Use((type.members.size() + 1) * sizeof(Value::Record::value_type));
        Value::Record record;
        record.reserve(type.members.size() + 1);
        if (!type.name.empty()) record.emplace_back(classMember, Copy(type.name));
        for (size_t i = 0; i < type.members.size(); i++)
            record.emplace_back(Copy(type.members[i]), Build(object.items[i], depth));
        return record;
    }

    Value Build(const Item& item, int depth) {
        return item.object == 0 ? item.plain : Build(item.object, depth + 1);
    }

    // The tree gets strings of its own, so it may outlive the input.
    std::string Copy(std::string_view text) {
        Use(text.size());
        return std::string(text);
    }

    std::string_view rest_;
    // How much memory the tree may still take.
    size_t room_;
    // By the number of the first object that had them. Their places stay while others are added.
    std::unordered_map<int32_t, Class> classes_;
    // Complete before Build starts, and not changed by it.
    std::unordered_map<int32_t, GraphObject> objects_;
};

}  // namespace

Value ReadObjectGraph(std::string_view bytes) { return GraphReader(bytes).Read(); }

}  // namespace engine
