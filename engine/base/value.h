// A tree of plain data, as files hold it: nothing, yes or no, numbers, texts, lists and records. Readers and
// writers of file formats stand behind it, so that no format's own headers reach the game.
#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

class Value {
 public:
    using List = std::vector<Value>;
    // In the order of the file.
    using Record = std::vector<std::pair<std::string, Value>>;

    Value() = default;
    Value(std::nullptr_t) {}
    Value(bool yes) : kind_(Kind::Bool), content_{.yes = yes} {}
    Value(int number) : Value(int64_t{number}) {}
    Value(int64_t number) : kind_(Kind::Whole), content_{.whole = number} {}
    Value(double number) : kind_(Kind::Fraction), content_{.fraction = number} {}
    // The shortest number that gives the same float: people read 0.1 in a file, not 0.10000000149011612.
    Value(float number);
    Value(const char* text);
    Value(std::string text);
    Value(List list);
    Value(Record record);
    Value(const Value& other);
    Value(Value&& other) noexcept : kind_(other.kind_), content_(other.content_) {
        other.kind_ = Kind::Nothing;
    }
    Value& operator=(Value other) noexcept;
    ~Value() {
        if (kind_ >= Kind::Text) Free();
    }

    bool isNothing() const { return kind_ == Kind::Nothing; }
    bool isBool() const { return kind_ == Kind::Bool; }
    bool isNumber() const { return isWhole() || kind_ == Kind::Fraction; }
    bool isWhole() const { return kind_ == Kind::Whole; }
    bool isText() const { return kind_ == Kind::Text; }
    bool isList() const { return kind_ == Kind::List; }
    bool isRecord() const { return kind_ == Kind::Record; }

    // What it holds, or the fallback when it holds something else.
    bool asBool(bool fallback = false) const;
    double asNumber(double fallback = 0) const;
    int64_t asWhole(int64_t fallback = 0) const;
    // Empty when it holds something else.
    const std::string& asText() const;
    const List& asList() const;
    const Record& asRecord() const;

    // A member of a record; nothing when it has none of that name.
    const Value& operator[](std::string_view name) const;
    // The same for writing: the member is added when it is missing, and what was no record becomes one.
    Value& operator[](std::string_view name);
    // Adds to a list; what was no list becomes one.
    void Add(Value value);

    bool operator==(const Value& other) const;

 private:
    // A std::variant would do the same, but costs every file that includes this a tenth of a second.
    enum class Kind : uint8_t { Nothing, Bool, Whole, Fraction, Text, List, Record };
    union Content {
        bool yes;
        int64_t whole;
        double fraction;
        std::string* text;
        List* list;
        Record* record;
    };

    void Free();

    Kind kind_ = Kind::Nothing;
    Content content_{.whole = 0};
};

// Reads JSON; throws std::runtime_error with the line and the reason. Comments (// and /* */) are allowed.
Value ReadJson(std::string_view text);

// Writes JSON in the order of the records, with a decimal point whatever the locale. Indent 0 puts all in one
// line.
std::string WriteJson(const Value& value, int indent = 0);

}  // namespace engine
