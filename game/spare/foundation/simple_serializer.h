// Saves and loads whole records in one call, as object graphs or as JSON. What goes wrong is logged, and
// answered with nothing or false. A graph holds the name of its record's class, which the class tells itself:
//
//     struct Kite {
//         static constexpr std::string_view className = "Kite";
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

#include "engine/scene/fields.h"

namespace game {

using namespace engine;

// The parts that don't depend on the record's type.
class SimpleFiles {
 protected:
    // Makes the folder, too.
    static bool Write(const std::filesystem::path& fileName, const std::optional<std::string>& bytes);
    // Nothing, and no log line, when there is no such file.
    static std::optional<std::string> Read(const std::filesystem::path& fileName);

    static std::optional<std::string> WriteGraph(Value record, std::string_view className);
    // Nothing also when the graph is of another class.
    static std::optional<Value> ReadGraph(std::string_view bytes, std::string_view className, bool logError);
    static std::optional<Value> ReadText(std::string_view text);

    template <class T>
    static std::optional<T> Build(const std::optional<Value>& value) {
        T record;
        if (!value || !ReadRecord(record, *value, "A saved record")) return std::nullopt;
        return record;
    }
};

class SimpleBinarySerializer : SimpleFiles {
 public:
    template <class T>
    static std::optional<std::string> SerializeToBytes(const T& object) {
        return WriteGraph(WriteRecord(object), T::className);
    }
    template <class T>
    static bool WriteToFileByte(const T& object, const std::filesystem::path& fileName) {
        return Write(fileName, SerializeToBytes(object));
    }
    template <class T>
    static std::optional<T> FromBytes(std::string_view bytes, bool logError = true) {
        return Build<T>(ReadGraph(bytes, T::className, logError));
    }
    template <class T>
    static std::optional<T> ReadFromFileByte(const std::filesystem::path& fileName, bool logError = true) {
        const std::optional<std::string> bytes = Read(fileName);
        return bytes ? FromBytes<T>(*bytes, logError) : std::nullopt;
    }
};

class SimpleJsonReader : SimpleFiles {
 public:
    template <class T>
    static std::optional<T> ReadFromString(std::string_view text) {
        return Build<T>(ReadText(text));
    }
    template <class T>
    static std::optional<T> ReadFromFile(const std::filesystem::path& fileName) {
        return ReadFromString<T>(Read(fileName).value_or(""));
    }
};

class SimpleJsonWriter : SimpleFiles {
 public:
    template <class T>
    static std::string WriteToString(const T& object) {
        return WriteJson(WriteRecord(object));
    }
    template <class T>
    static bool WriteToFile(const T& object, const std::filesystem::path& fileName) {
        return Write(fileName, WriteToString(object));
    }
};

}  // namespace game
