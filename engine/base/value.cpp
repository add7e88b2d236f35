#include "engine/base/value.h"

#include <charconv>
#include <cmath>
#include <limits>

#include <fmt/core.h>
#include <nlohmann/json.hpp>

#include "engine/base/fail.h"

namespace engine {

namespace {

// No file that people write is deeper; one that is would exhaust the stack of whoever walks over it.
constexpr size_t deepest = 200;

// Builds the tree while the JSON library reads: its own tree would forget the order of the members.
class TreeBuilder {
 public:
    using number_integer_t = nlohmann::json::number_integer_t;
    using number_unsigned_t = nlohmann::json::number_unsigned_t;
    using number_float_t = nlohmann::json::number_float_t;
    using string_t = nlohmann::json::string_t;
    using binary_t = nlohmann::json::binary_t;

    Value root;

    bool null() { return Put({}); }
    bool boolean(bool yes) { return Put(yes); }
    bool number_integer(number_integer_t number) { return Put(int64_t{number}); }
    bool number_unsigned(number_unsigned_t number) {
        if (number > static_cast<uint64_t>(std::numeric_limits<int64_t>::max())) {
            return Put(static_cast<double>(number));
        }
        return Put(static_cast<int64_t>(number));
    }
    bool number_float(number_float_t number, const string_t&) { return Put(number); }
    bool string(string_t& text) { return Put(std::move(text)); }
    bool binary(binary_t&) { return false; }

    bool start_object(size_t) { return Open(true); }
    bool key(string_t& name) {
        name_ = std::move(name);
        return true;
    }
    bool end_object() {
        Part part = Close();
        return Put(std::move(part.members));
    }
    bool start_array(size_t) { return Open(false); }
    bool end_array() {
        Part part = Close();
        return Put(std::move(part.elements));
    }

    bool parse_error(size_t, const std::string&, const nlohmann::json::exception& error) {
        // "[json.exception.parse_error.101] parse error at line 3, column 7: …"
        std::string_view text = error.what();
        size_t end = text.find("] ");
        Fail("{}", end == text.npos ? text : text.substr(end + 2));
    }

 private:
    // A list or record that is still being read.
    struct Part {
        bool isRecord;
        // Its name in the record around it.
        std::string name;
        Value::Record members = {};
        Value::List elements = {};
    };

    bool Put(Value value) {
        if (open_.empty()) {
            root = std::move(value);
        } else if (Part& around = open_.back(); around.isRecord) {
            around.members.emplace_back(std::move(name_), std::move(value));
        } else {
            around.elements.push_back(std::move(value));
        }
        return true;
    }

    bool Open(bool isRecord) {
        if (open_.size() == deepest) Fail("more than {} levels deep", deepest);
        open_.push_back({isRecord, std::move(name_)});
        return true;
    }

    Part Close() {
        Part part = std::move(open_.back());
        open_.pop_back();
        name_ = std::move(part.name);
        return part;
    }

    std::vector<Part> open_;
    std::string name_;
};

class JsonWriter {
 public:
    explicit JsonWriter(int indent) : indent_(indent) {}

    std::string text;

    void Write(const Value& value) {
        if (value.isNothing()) {
            text += "null";
        } else if (value.isBool()) {
            text += value.asBool() ? "true" : "false";
        } else if (value.isWhole()) {
            text += fmt::format("{}", value.asWhole());
        } else if (value.isNumber()) {
            WriteFraction(value.asNumber());
        } else if (value.isText()) {
            WriteText(value.asText());
        } else if (value.isList()) {
            WriteAll('[', value.asList(), ']', [&](const Value& element) { Write(element); });
        } else {
            WriteAll('{', value.asRecord(), '}', [&](const auto& member) {
                WriteText(member.first);
                text += indent_ > 0 ? ": " : ":";
                Write(member.second);
            });
        }
    }

 private:
    template <class Parts, class WriteOne>
    void WriteAll(char begin, const Parts& parts, char end, WriteOne writeOne) {
        text += begin;
        depth_++;
        bool first = true;
        for (const auto& part : parts) {
            if (!first) text += ',';
            first = false;
            NewLine();
            writeOne(part);
        }
        depth_--;
        if (!first) NewLine();
        text += end;
    }

    void NewLine() {
        if (indent_ == 0) return;
        text += '\n';
        text.append(static_cast<size_t>(indent_ * depth_), ' ');
    }

    // As short as reads back the same; a point tells it from a whole number.
    void WriteFraction(double number) {
        if (!std::isfinite(number)) {
            text += "null";
            return;
        }
        char digits[32];
        std::string_view written(digits, std::to_chars(digits, std::end(digits), number).ptr);
        text += written;
        if (written.find_first_of(".e") == written.npos) text += ".0";
    }

    void WriteText(const std::string& words) {
        text += nlohmann::json(words).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
    }

    int indent_;
    int depth_ = 0;
};

double Shortest(float number) {
    if (!std::isfinite(number)) return number;
    char digits[32];
    const char* end = std::to_chars(digits, std::end(digits), number).ptr;
    double shortest = 0;
    std::from_chars(digits, end, shortest);
    return shortest;
}

}  // namespace

Value::Value(float number) : Value(Shortest(number)) {}
Value::Value(const char* text) : Value(std::string(text)) {}
Value::Value(std::string text) : kind_(Kind::Text), content_{.text = new std::string(std::move(text))} {}
Value::Value(List list) : kind_(Kind::List), content_{.list = new List(std::move(list))} {}
Value::Value(Record record) : kind_(Kind::Record), content_{.record = new Record(std::move(record))} {}

Value::Value(const Value& other) : kind_(other.kind_), content_(other.content_) {
    if (isText()) content_.text = new std::string(*other.content_.text);
    if (isList()) content_.list = new List(*other.content_.list);
    if (isRecord()) content_.record = new Record(*other.content_.record);
}

Value& Value::operator=(Value other) noexcept {
    std::swap(kind_, other.kind_);
    std::swap(content_, other.content_);
    return *this;
}

void Value::Free() {
    if (isText()) delete content_.text;
    if (isList()) delete content_.list;
    if (isRecord()) delete content_.record;
}

bool Value::operator==(const Value& other) const {
    if (kind_ != other.kind_) return false;
    switch (kind_) {
        case Kind::Nothing:
            return true;
        case Kind::Bool:
            return content_.yes == other.content_.yes;
        case Kind::Whole:
            return content_.whole == other.content_.whole;
        case Kind::Fraction:
            return content_.fraction == other.content_.fraction;
        case Kind::Text:
            return *content_.text == *other.content_.text;
        case Kind::List:
            return *content_.list == *other.content_.list;
        case Kind::Record:
            return *content_.record == *other.content_.record;
    }
    return false;
}

bool Value::asBool(bool fallback) const { return isBool() ? content_.yes : fallback; }

double Value::asNumber(double fallback) const {
    if (isWhole()) return static_cast<double>(content_.whole);
    return isNumber() ? content_.fraction : fallback;
}

int64_t Value::asWhole(int64_t fallback) const {
    if (isWhole()) return content_.whole;
    // 2^63 is the first number that no longer fits.
    constexpr double limit = 9223372036854775808.0;
    return isNumber() && std::abs(content_.fraction) < limit ? static_cast<int64_t>(content_.fraction)
                                                             : fallback;
}

const std::string& Value::asText() const {
    static const std::string none;
    return isText() ? *content_.text : none;
}

const Value::List& Value::asList() const {
    static const List none;
    return isList() ? *content_.list : none;
}

const Value::Record& Value::asRecord() const {
    static const Record none;
    return isRecord() ? *content_.record : none;
}

const Value& Value::operator[](std::string_view name) const {
    static const Value nothing;
    for (const auto& [memberName, member] : asRecord())
        if (memberName == name) return member;
    return nothing;
}

Value& Value::operator[](std::string_view name) {
    if (!isRecord()) *this = Record();
    Record& record = *content_.record;
    for (auto& [memberName, member] : record)
        if (memberName == name) return member;
    return record.emplace_back(name, Value()).second;
}

void Value::Add(Value value) {
    if (!isList()) *this = List();
    content_.list->push_back(std::move(value));
}

Value ReadJson(std::string_view text) {
    TreeBuilder builder;
    constexpr bool strict = true, ignoreComments = true;
    nlohmann::json::sax_parse(text, &builder, nlohmann::json::input_format_t::json, strict, ignoreComments);
    return std::move(builder.root);
}

std::string WriteJson(const Value& value, int indent) {
    JsonWriter writer(indent);
    writer.Write(value);
    return std::move(writer.text);
}

}  // namespace engine
