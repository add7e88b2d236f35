/*
 * Turns a tree of values into a string of MS-NRBF records. The root gets the first object number
 * and opens a queue; writing an object may add further objects at its back, and the stream ends
 * once the queue is empty. Nested lists and records therefore appear as references and follow
 * later, while primitives and the first occurrence of a text stand in place. Numbers, known texts
 * and known class descriptions belong to one writer, which serves for a single graph.
 */
#include <algorithm>
#include <deque>
#include <limits>
#include <span>
#include <unordered_map>
#include <utility>

#include "engine/storage/object_graph.h"
#include "engine/storage/object_graph_records.h"

namespace engine {

namespace {

using namespace nrbf;

// Shares its range with the objects' numbers: lastId_ starts from it, so the root gets 2 and no
// object takes 1.
constexpr int32_t library = 1;

// The class counts only as the first member; further back, the same name is written like an
// ordinary member.
const std::string& ClassOf(const Value& record) {
    static const std::string none;
    const Value::Record& members = record.asRecord();
    const bool hasName = !members.empty() && members.front().first == classMember;
    return hasName ? members.front().second.asText() : none;
}

// The class of all records in a list; empty when there is none, or it holds other things too.
std::string ClassOfAll(const Value& list) {
    std::string name;
    for (const Value& element : list.asList()) {
        // Nothing fits any class: a list of nothing, Bed, Bed is one of Bed, while Bed, Chair has
        // no common class.
        if (element.isNothing()) continue;
        const std::string& itsName = ClassOf(element);
        if (itsName.empty() || (!name.empty() && itsName != name)) return {};
        name = itsName;
    }
    return name;
}

bool IsPrimitive(const Value& value) { return value.isBool() || value.isNumber(); }

Primitive PrimitiveOf(const Value& value) {
    if (value.isBool()) return Primitive::Bool;
    if (value.isWhole()) {
        const int64_t number = value.asWhole();
        // The cast changes a number that needs more than 32 bits: 3000000000 would become
        // -1294967296, so it is Int64.
        return number == static_cast<int32_t>(number) ? Primitive::Int32 : Primitive::Int64;
    }
    const double number = value.asNumber();
    // Checked before narrowing, because converting a double beyond float's range is undefined. NaN
    // fails both comparisons and stays Double.
    const bool fits =
        number >= std::numeric_limits<float>::lowest() && number <= std::numeric_limits<float>::max();
    // Single is taken only when nothing is lost on the way back, as with 0.5.
    return fits && Value(static_cast<float>(number)).asNumber() == number ? Primitive::Single
                                                                          : Primitive::Double;
}

class GraphWriter {
 public:
    std::string Write(const Value& root) {
        Put(RecordKind::Header);
        // Later runs first, as braces are evaluated in order, so the header carries the root's
        // number and the queue is filled before the loop.
        for (const int32_t number : {Later(root), -1, 1, 0}) Put(number);
        Put(RecordKind::Library);
        Put(library);
        PutText("Game");
        // An entry leaves only after its record is written; what it refers to joins at the back.
        // The queue points into the caller's graph, which must stay unchanged until the end.
        for (; !waiting_.empty(); waiting_.pop_front())
            PutObject(*waiting_.front().first, waiting_.front().second);
        Put(RecordKind::End);
        return std::move(bytes_);
    }

 private:
    // The width written is that of T, so callers cast to the exact type a record needs.
    template <class T>
    static void Append(std::string& bytes, T value) {
        bytes.append(reinterpret_cast<const char*>(&value), sizeof(T));  // the lowest byte comes first
    }
    static void AppendText(std::string& bytes, std::string_view text) {
        size_t length = text.size();
        // Seven bits go into each byte, the lowest first, and the high bit says that more follow:
        // a length of 300 becomes AC 02.
        for (; length >= 0x80; length >>= 7) bytes += static_cast<char>(length | 0x80);
        bytes += static_cast<char>(length);
        bytes += text;
    }
    template <class T>
    void Put(T value) {
        Append(bytes_, value);
    }
    void PutText(std::string_view text) { AppendText(bytes_, text); }

    // Gives an object its number; it is written when its turn comes.
    int32_t Later(const Value& object) {
        waiting_.emplace_back(&object, ++lastId_);
        return lastId_;
    }

    // Writes no type. That has to stand before it, in the class description or from PutItem; both
    // ask PrimitiveOf too, so type and width agree.
    void PutPrimitive(const Value& value) {
        switch (PrimitiveOf(value)) {
            case Primitive::Bool:
                return Put(static_cast<uint8_t>(value.asBool()));
            case Primitive::Int32:
                return Put(static_cast<int32_t>(value.asWhole()));
            case Primitive::Int64:
                return Put(value.asWhole());
            case Primitive::Single:
                return Put(static_cast<float>(value.asNumber()));
            default:
                return Put(value.asNumber());
        }
    }

    // Anything that stands where no primitive is declared.
    void PutItem(const Value& value) {
        if (value.isNothing()) {
            Put(RecordKind::Null);
        } else if (IsPrimitive(value)) {
            Put(RecordKind::TypedPrimitive);
            Put(PrimitiveOf(value));
            PutPrimitive(value);
        } else if (!value.isText()) {
            Put(RecordKind::Reference);
            // A new text takes the next number and is written at once. If lastId_ is 4, the first
            // "bed" becomes object 5, and a later "bed" is only a reference to 5.
            Put(Later(value));
        } else if (const auto [known, isNew] = texts_.try_emplace(value.asText(), lastId_ + 1); isNew) {
            PutObject(value, ++lastId_);
        } else {
            Put(RecordKind::Reference);
            Put(known->second);
        }
    }

    void PutObject(const Value& value, int32_t id) {
        if (value.isRecord()) return PutRecord(value, id);
        if (value.isText()) {
            Put(RecordKind::Text);
            Put(id);
            return PutText(value.asText());
        }

        const auto count = static_cast<int32_t>(value.asList().size());
        // An empty list has no class either, so it becomes an ObjectArray, as does a mixed one.
        if (const std::string name = ClassOfAll(value); name.empty()) {
            Put(RecordKind::ObjectArray);
            Put(id);
            Put(count);
        } else {
            Put(RecordKind::Array);
            Put(id);
            Put(uint8_t{0});
            Put(int32_t{1});  // dimension
            Put(count);
            Put(TypeKind::Class);
            PutText(name);
            Put(library);
        }
        for (const Value& element : value.asList()) PutItem(element);
    }

    void PutRecord(const Value& record, int32_t id) {
        const std::string& name = ClassOf(record);
        // The class name goes into the description instead, so its member is left out here.
        const std::span members = std::span(record.asRecord()).subspan(name.empty() ? 0 : 1);
        std::string description, details;
        AppendText(description, name);
        Append(description, static_cast<int32_t>(members.size()));
        for (const auto& [member, value] : members) AppendText(description, member);
        for (const auto& [member, value] : members) AppendType(value, description, details);
        // All kinds come before all details, which is why the details are gathered apart until
        // now.
        description += details;

        // Records of one class are described once, as long as their members are of the same types.
        const auto [known, isNew] = classes_.try_emplace(description, id);
        // If record 2 was the first of its description, a like record 5 writes only 5 and 2 before
        // its values.
        Put(isNew ? RecordKind::Class : RecordKind::ClassWithId);
        Put(id);
        if (isNew) {
            bytes_ += description;
            Put(library);
        } else {
            Put(known->second);
        }
        // Values carry no names, so their order must be that of the description.
        for (const auto& [member, value] : members) IsPrimitive(value) ? PutPrimitive(value) : PutItem(value);
    }

    // Nothing may stand for a text of the same class.
    static void AppendType(const Value& value, std::string& kinds, std::string& details) {
        if (IsPrimitive(value)) {
            Append(kinds, TypeKind::Primitive);
            return Append(details, PrimitiveOf(value));
        }
        const std::string name = value.isList() ? ClassOfAll(value) : ClassOf(value);
        if (!name.empty()) {
            Append(kinds, TypeKind::Class);
            // A list whose elements are all of class Bed is declared as "Bed[]".
            AppendText(details, value.isList() ? name + "[]" : name);
            return Append(details, library);
        }
        Append(kinds, value.isList()     ? TypeKind::ObjectArray
                      : value.isRecord() ? TypeKind::Object
                                         : TypeKind::Text);
    }

    std::string bytes_;
    int32_t lastId_ = library;
    std::deque<std::pair<const Value*, int32_t>> waiting_;
    // The numbers of the objects that had them first.
    std::unordered_map<std::string, int32_t> texts_, classes_;
};

}  // namespace

std::string WriteObjectGraph(const Value& root) { return GraphWriter().Write(root); }

}  // namespace engine
