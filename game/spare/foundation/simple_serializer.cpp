/*
 * Moves records between files, bytes and generic values, for the typed templates in the header.
 * Exceptions from the graph and JSON readers and from the graph writer end here and become an
 * empty result, so callers check what they get instead of catching.
 */
#include "game/spare/foundation/simple_serializer.h"

#include <exception>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/storage/object_graph.h"

namespace game {

bool SimpleFiles::Write(const std::filesystem::path& fileName, const std::optional<std::string>& bytes) {
    // Lets a failed WriteGraph be passed straight in: no file is touched then.
    if (!bytes) return false;
    // Not looked at: if the folder couldn't be made, writing the file decides the answer.
    std::error_code error;
    if (fileName.has_parent_path()) std::filesystem::create_directories(fileName.parent_path(), error);
    return WriteFile(fileName, *bytes);
}

std::optional<std::string> SimpleFiles::Read(const std::filesystem::path& fileName) {
    return fileName.empty() ? std::nullopt : ReadKeptFile(fileName);
}

std::optional<std::string> SimpleFiles::WriteGraph(Value record, std::string_view className) {
    // The class name must come first, because ReadGraph drops the first member without looking at
    // its name.
    Value::Record named{{std::string(classMember), std::string(className)}};
    for (const auto& member : record.asRecord()) named.push_back(member);
    try {
        return WriteObjectGraph(std::move(named));
    } catch (const std::exception& error) {
        LogError(error.what());
        return std::nullopt;
    }
}

std::optional<Value> SimpleFiles::ReadGraph(std::string_view bytes, std::string_view className,
                                            bool logError) {
    try {
        const Value graph = ReadObjectGraph(bytes);
        if (graph[classMember].asText() != className) return std::nullopt;
        const Value::Record& members = graph.asRecord();
        return Value::Record(members.begin() + 1, members.end());  // without the class
    } catch (const std::exception& error) {
        if (logError) LogError(error.what());
        return std::nullopt;
    }
}

std::optional<Value> SimpleFiles::ReadText(std::string_view text) {
    // ReadFromFile passes an empty text for a file that it can't read, so this ends quietly,
    // without a log line.
    if (text.empty()) return std::nullopt;
    try {
        return ReadJson(text);
    } catch (const std::exception& error) {
        LogError(error.what());
        return std::nullopt;
    }
}

}  // namespace game
