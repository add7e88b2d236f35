/*
 * Checks tables, fills in the columns that their rows leave out, and writes them as object graphs.
 * The file's name decides the type of its rows, and CompleterOf finds the function that reads and
 * writes that type. Faults in rows are gathered by the reader while the loop goes on, so one run
 * tells of many, and only then does PackTable throw.
 */
#include "tools/content/tables.h"

#include <algorithm>
#include <set>
#include <stdexcept>
#include <utility>

#include <fmt/core.h>

#include "engine/storage/object_graph.h"
#include "game/data/table_rows.h"

using namespace engine;

namespace {

constexpr std::string_view ending = ".table.json";

// "Strings_Chinese.table.json" has rows of the type "Strings", and the rest "_Chinese".
std::pair<std::string, std::string> PartsOf(const std::filesystem::path& source) {
    // The name must have the ending, which IsTable makes sure of: its length is subtracted
    // unchecked.
    std::string name = source.filename().string();
    name.resize(name.size() - ending.size());
    const size_t rest = std::min(name.find('_'), name.size());
    return {name.substr(0, rest), name.substr(rest)};
}

// A column that the type of a row does not have is a slip of the hand here.
class RowReader final : public FieldReader {
 public:
    using FieldReader::FieldReader;
    void Unknown(std::string_view column) override { Fault(fmt::format("there is no column {}", column)); }
};

// Gives a row all its columns, in the order of its type.
template <class Row>
Value Complete(const Value& value, FieldReader& reader) {
    // Columns that the value doesn't name keep what a new row has in them.
    Row row;
    RecordType<Row>::fields().Read(&row, value, reader);
    return WriteRecord(row);
}

// The macro compares the name with each type in EACH_TABLE, so a new type of row has to be listed
// there before its files are accepted.
auto CompleterOf(std::string_view table) -> Value (*)(const Value&, FieldReader&) {
#define FIND(Row) \
    if (table == #Row) return Complete<game::rows::Row>;
    EACH_TABLE(FIND)
#undef FIND
    throw std::runtime_error(fmt::format("there are no tables of the type {}", table));
}

}  // namespace

bool IsTable(const std::filesystem::path& source) { return source.filename().string().ends_with(ending); }

std::filesystem::path TableProduct(const std::filesystem::path& source) {
    const auto& [table, rest] = PartsOf(source);
    return source.parent_path() / (table + "Byte" + rest + ".bytes");
}

std::string PackTable(const Value& content, const std::filesystem::path& source) {
    const std::string table = PartsOf(source).first, name = table + "Byte";
    const auto complete = CompleterOf(table);
    const std::string file = source.filename().string();
    RowReader reader(file);
    std::set<std::string> keys;
    Value::List rows;
    if (!content.isList()) throw std::runtime_error("a table is a list of rows");
    for (const Value& value : content.asList()) {
        FieldReader::Step step(reader, rows.size());
        Value::Record row = complete(value, reader).asRecord();
        const std::string& key = value["key"].asText();
        if (key.empty()) reader.Fault("it has no key");
        if (!keys.insert(key).second) reader.Fault(fmt::format("there is another row {}", key));
        // The class has to be the first member. For "Strings_Chinese.table.json" it is
        // "StringsByte+Strings", without the rest of the file's name.
        row.emplace(row.begin(), classMember, name + "+" + table);
        rows.emplace_back(std::move(row));
    }
    if (reader.faults() > 0) throw std::runtime_error("some of its rows are wrong");
    return WriteObjectGraph(Value::Record{{std::string(classMember), name}, {"data", std::move(rows)}});
}
