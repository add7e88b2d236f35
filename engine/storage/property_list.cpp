/*
 * Reads a property list in one pass from front to back, without building a tree of tags first.
 * TakeUntil cuts pieces off the rest of the text, NextTag and TakeText make tags and contents of
 * them, and Read turns these into values, calling itself for what arrays and dicts hold. The rule
 * that holds it together: whoever is given an opening tag also takes its closing one, so the next
 * call starts right behind it.
 */
#include "engine/storage/property_list.h"

#include <string>

#include "engine/base/fail.h"
#include "engine/base/numbers.h"

namespace engine {

namespace {

// Records in records; no real file comes near it.
constexpr int deepest = 100;
// Limits how far behind an ampersand a semicolon is looked for; a longer sign added to TakeText
// needs a larger limit.
constexpr size_t longestSign = std::string_view("&quot;").size();

class PropertyListReader {
 public:
    explicit PropertyListReader(std::string_view text) : rest_(text) {}

    Value ReadRoot() {
        std::string tag = NextTag();
        // The outer plist tag may be missing. What follows the root value is not looked at.
        if (tag == "plist") tag = NextTag();
        return Read(tag, 0);
    }

 private:
    std::string_view TakeUntil(std::string_view end) {
        // The end mark is taken off as well, but not returned.
        const size_t at = rest_.find(end);
        if (at == rest_.npos) Fail("it ends before a {}", end);
        const std::string_view taken = rest_.substr(0, at);
        rest_.remove_prefix(at + end.size());
        return taken;
    }

    // The next tag without its attributes, like "dict", "/dict" or "dict/".
    std::string NextTag() {
        while (true) {
            TakeUntil("<");
            // Has to come before the search for ">", which may also stand inside a comment.
            if (rest_.starts_with("!--")) {
                TakeUntil("-->");
                continue;
            }
            const std::string_view tag = TakeUntil(">");
            if (tag.starts_with('?') || tag.starts_with('!')) continue;
            std::string name(tag.substr(0, tag.find_first_of(" \t\r\n")));
            // A space before the slash would lose it: "string /" is cut to "string" and becomes
            // "string/" again.
            if (tag.ends_with('/') && !name.ends_with('/')) name += '/';
            return name;
        }
    }

    // What stands before the closing tag.
    std::string TakeText(const std::string& tag) {
        std::string text;
        std::string_view raw = TakeUntil("</" + tag + ">");
        while (!raw.empty()) {
            // For "&lt;5", end is 3 and four characters become one "<". An unknown sign stays as
            // it stands, character by character. Results aren't read again, so "&amp;lt;" gives
            // "&lt;".
            const size_t end = raw.front() == '&' ? raw.substr(0, longestSign).find(';') : 0;
            const std::string_view sign = end == raw.npos ? "" : raw.substr(0, end + 1);
            const char plain = sign == "&amp;"    ? '&'
                               : sign == "&lt;"   ? '<'
                               : sign == "&gt;"   ? '>'
                               : sign == "&quot;" ? '"'
                               : sign == "&apos;" ? '\''
                                                  : '\0';
            text += plain ? plain : raw.front();
            raw.remove_prefix(plain ? sign.size() : 1);
        }
        return text;
    }

    template <class Number>
    Value TakeNumber(const std::string& tag) {
        const std::string text = TakeText(tag);
        const auto number = ReadNumber<Number>(text);
        if (!number) Fail("{} is no number", text);
        return *number;
    }

    Value Read(const std::string& tag, int depth) {
        // Each level is a nested call, so this bounds the stack. The root has depth 0; 100 is
        // still read and 101 fails.
        if (depth > deepest) Fail("it is too deep");
        if (tag == "true/") return true;
        if (tag == "false/") return false;
        // Self-closed tags have no closing tag to search for, so they are answered before the
        // forms with contents.
        if (tag == "dict/") return Value::Record();
        if (tag == "array/") return Value::List();
        if (tag == "string/") return "";
        if (tag == "integer") return TakeNumber<int64_t>(tag);
        if (tag == "real") return TakeNumber<double>(tag);
        if (tag == "string" || tag == "date" || tag == "data") return TakeText(tag);
        if (tag == "array") {
            Value::List list;
            // Inner arrays have taken their own closing tags, so the one seen here ends this list.
            for (std::string next = NextTag(); next != "/array"; next = NextTag())
                list.push_back(Read(next, depth + 1));
            return list;
        }
        if (tag != "dict") Fail("it holds a <{}>", tag);
        Value::Record record;
        for (std::string next = NextTag(); next != "/dict"; next = NextTag()) {
            if (next != "key") Fail("a <{}> stands where a key should be", next);
            std::string key = TakeText("key");
            const std::string kind = NextTag();
            // A key without a value fails in Read, which gets "/dict" as its tag. A key that comes
            // twice is kept twice, in the order of the text.
            record.emplace_back(std::move(key), Read(kind, depth + 1));
        }
        return record;
    }

    // Only a view: the text must outlive the reader.
    std::string_view rest_;
};

}  // namespace

Value ReadPropertyList(std::string_view text) { return PropertyListReader(text).ReadRoot(); }

}  // namespace engine
