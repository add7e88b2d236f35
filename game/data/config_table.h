// Tables of things that can be looked up by their keys, in several languages: all that is neither a scene nor
// a picture.
//
//     if (const auto tip = StringsByte::Instance()->Tem("Tips", "ResetTxt")) text->text = tip->text;
#pragma once

#include <array>
#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/object.h"
#include "engine/base/ref.h"
#include "engine/scene/fields.h"
#include "game/bridge/pv_language.h"
#include "game/data/table_rows.h"
#include "game/foundation/ordered_dictionary.h"

namespace game {

using namespace engine;

namespace PAVEN {

struct ConfigConstants {
    // Rows of this language are preferred to all others, while it is not empty.
    static inline std::string customKey;
};

}  // namespace PAVEN

// A Row has a text `key`, whose parts are joined by ":".
template <class Row>
class ConfigTable final : public Object {
 public:
    using RowRef = std::shared_ptr<const Row>;
    // In the order of the file.
    using RowSet = OrderedDictionary<std::string, RowRef>;

    // The table, read when it is first asked for; null when there is none.
    static Ref<ConfigTable> Instance();

    // Reads a file. The first one becomes the table; one with a language key adds its rows for that
    // language. Throws when the file is damaged.
    static void Reload(const std::string& path, const std::string& key);

    // The row of that key in the player's language, else in English; null when there is none.
    template <class... More>
    RowRef Tem(std::string_view key, const More&... more);

    // All rows whose keys begin with these parts, of one language only.
    template <class... Keys>
    std::vector<RowRef> Lis(const Keys&... keys);

    // The rows by language key. "english" are those of the first file, whatever they speak.
    std::map<std::string, RowSet>& Dic();

    // Forgets the rows of an added language.
    static void Unload(const std::string& key);

    std::string Describe() const override { return Name() + "Byte"; }

 private:
    static std::string Name();

    void File(const std::string& language, const std::vector<RowRef>& rows);

    static inline ConfigTable* instance_ = nullptr;

    std::vector<RowRef> data_;
    std::map<std::string, RowSet> dataDic_;
    bool hasDictionary_ = false;
};

#define TABLE(Row)                            \
    using Row##Byte = ConfigTable<rows::Row>; \
    template <>                               \
    inline std::string Row##Byte::Name() {    \
        return #Row;                          \
    }
EACH_TABLE(TABLE)
#undef TABLE

// What all tables share.
namespace tables {

// The rows in a table's file; throws when it is damaged. Nothing, after a log line, when there is no such
// file or it holds something else.
std::optional<Value::List> ReadRows(const std::string& path, const std::string& table);

// The key of a language's rows: "english".
std::string KeyOf(PVLanguage language);

// Where rows are looked for, the best first: the custom key, the player's language, and "english".
std::array<std::string, 3> Languages();

// Takes what a stored row has, and passes over what the type does not know.
class RowReader final : public FieldReader {
 public:
    using FieldReader::FieldReader;
    void Unknown(std::string_view) override {}
};

}  // namespace tables

template <class Row>
Ref<ConfigTable<Row>> ConfigTable<Row>::Instance() {
    if (!instance_) Reload("Config/" + Name() + "Byte", "");
    return instance_;
}

template <class Row>
void ConfigTable<Row>::Reload(const std::string& path, const std::string& key) {
    const std::optional<Value::List> values = tables::ReadRows(path, Name());
    if (!values) return;
    std::vector<RowRef> rows;
    tables::RowReader reader(path);
    for (const Value& value : *values) {
        auto row = std::make_shared<Row>();
        RecordType<Row>::fields().Read(row.get(), value, reader);
        rows.push_back(std::move(row));
    }
    if (!instance_) {
        instance_ = new ConfigTable;
        instance_->data_ = rows;
    }
    if (!key.empty()) instance_->File(key, rows);
}

template <class Row>
template <class... More>
typename ConfigTable<Row>::RowRef ConfigTable<Row>::Tem(std::string_view key, const More&... more) {
    std::string whole(key);
    ((whole.append(":").append(more)), ...);
    for (const std::string& language : tables::Languages()) {
        const auto rows = Dic().find(language);
        const RowRef* row = rows == Dic().end() ? nullptr : rows->second.TryGetValue(whole);
        if (row) return *row;
    }
    return nullptr;
}

template <class Row>
template <class... Keys>
std::vector<typename ConfigTable<Row>::RowRef> ConfigTable<Row>::Lis(const Keys&... keys) {
    std::string start;
    ((start.append(keys).append(":")), ...);
    std::vector<RowRef> found;
    for (const std::string& language : tables::Languages()) {
        const auto rows = Dic().find(language);
        if (rows == Dic().end()) continue;
        for (const auto& [key, row] : rows->second)
            if ((key + ":").starts_with(start)) found.push_back(row);
        break;
    }
    return found;
}

template <class Row>
std::map<std::string, typename ConfigTable<Row>::RowSet>& ConfigTable<Row>::Dic() {
    // Noted first: rows that can't be filed are one error, and then an empty table.
    if (!std::exchange(hasDictionary_, true)) File("english", data_);
    return dataDic_;
}

template <class Row>
void ConfigTable<Row>::File(const std::string& language, const std::vector<RowRef>& rows) {
    std::map<std::string, RowSet> filed;
    RowSet& set = filed[language];
    for (const RowRef& row : rows) {
        if (row->key.empty()) throw std::runtime_error(Describe() + " has a row without a key");
        if (set.ContainsKey(row->key))
            throw std::runtime_error(Describe() + " has two rows \"" + row->key + "\"");
        set.Add(row->key, row);
    }
    Dic().erase(language);
    dataDic_.merge(filed);
}

template <class Row>
void ConfigTable<Row>::Unload(const std::string& key) {
    if (instance_) instance_->Dic().erase(key);
}

}  // namespace game
