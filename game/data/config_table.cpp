#include "game/data/config_table.h"

#include "engine/base/log.h"
#include "engine/base/utf8.h"
#include "engine/storage/data_file.h"
#include "engine/storage/object_graph.h"
#include "game/foundation/setting_asset.h"

namespace game::tables {

std::optional<Value::List> ReadRows(const std::string& path, const std::string& table) {
    if (path.empty()) {
        LogError("Error Empty Path");
        return {};
    }
    const Ref<DataFile> file = Resources::Load<DataFile>(path);
    if (!file) {
        LogError("{} not be FOUND!", path);
        return {};
    }

    Value root;
    try {
        root = ReadObjectGraph(file->bytes);
    } catch (const std::exception& error) {
        throw std::runtime_error(path + " is damaged: " + error.what());
    }
    const Value& rows = std::as_const(root)["data"];
    bool fits = std::as_const(root)[classMember].asText() == table + "Byte" && rows.isList();
    for (const Value& row : rows.asList())
        fits = fits && (row.isNothing() || row[classMember].asText() == table + "Byte+" + table);
    if (!fits) {
        LogError("{} format not RIGHT!", path);
        return {};
    }
    return rows.asList();
}

std::string KeyOf(PVLanguage language) { return Lower(NameOf(language)); }

std::array<std::string, 3> Languages() {
    return {PAVEN::ConfigConstants::customKey, KeyOf(SettingReader::ScriptableObject()->Language), "english"};
}

}  // namespace game::tables
