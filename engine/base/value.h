// A tree of plain data, as files hold it: nothing, yes or no, numbers, texts, lists and records. Readers and writers
// of file formats stand behind it, so that no format's own headers reach the game.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

class Value {
public:
    using List = std::vector<Value>;
    // In the order of the file.
    using Record = std::vector<std::pair<std::string, Value>>;

    Value() = default;
    Value(std::nullptr_t) {}
    Value(bool yes) : data_(yes) {}
    Value(int number) : data_(int64_t{number}) {}
    Value(int64_t number) : data_(number) {}
    Value(double number) : data_(number) {}
    Value(const char* text) : data_(std::string(text)) {}
    Value(std::string text) : data_(std::move(text)) {}
    Value(List list) : data_(std::move(list)) {}
    Value(Record record) : data_(std::move(record)) {}

    bool isNothing() const { return std::holds_alternative<std::monostate>(data_); }
    bool isBool() const { return std::holds_alternative<bool>(data_); }
    bool isNumber() const { return isWhole() || std::holds_alternative<double>(data_); }
    bool isWhole() const { return std::holds_alternative<int64_t>(data_); }
    bool isText() const { return std::holds_alternative<std::string>(data_); }
    bool isList() const { return std::holds_alternative<List>(data_); }
    bool isRecord() const { return std::holds_alternative<Record>(data_); }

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

    bool operator==(const Value&) const = default;

private:
    std::variant<std::monostate, bool, int64_t, double, std::string, List, Record> data_;
};

// Reads JSON; throws std::runtime_error with the line and the reason. Comments (// and /* */) are allowed.
Value ReadJson(std::string_view text);

// Writes JSON in the order of the records, with a decimal point whatever the locale. Indent 0 puts all in one line.
std::string WriteJson(const Value& value, int indent = 0);

}  // namespace engine
