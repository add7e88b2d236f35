// Reads and writes one part of a save file: the things that were born in a place, or the list of those that
// are away from home. Paths begin in the folder where all is kept that the child makes.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/foundation/ordered_dictionary.h"
#include "game/sandbox/records/sandbox_object_data.h"

namespace game::Sandbox {

// Records by their ids, in the order in which they came.
using RecordTable = OrderedDictionary<std::string, SandboxObjectDataPtr>;

// Beside each file lies the one before it, which is read when the newer one is missing or damaged. A damaged
// file is set aside, never overwritten.
class FlatBufferHelper {
 public:
    static constexpr std::string_view foreignObjectListKey = "ForeignObjectList";

    // Is there a page or a list of that name? Only these become names of files, whatever a damaged one says.
    static bool IsPlace(std::string_view sceneID);
    // All lists of a place stand in one file.
    static std::string GetFilePath(std::string_view folder, std::string_view prefix, std::string_view sceneId,
                                   std::string_view contentKey);
    // Is there a file, or the one before it?
    static bool Exists(std::string_view path);

    // T is RecordTable, or std::vector<std::string> for the things that are away. Null when the file has no
    // such part. What makes it unreadable is logged and thrown.
    template <class T>
    static std::unique_ptr<T> Load(std::string_view key, std::string_view path);
    // The same from a file's bytes.
    static std::unique_ptr<RecordTable> Read(std::string_view key, std::string_view bytes);

    // Puts a part in place of the one that the file has. Throws when the disk refuses it.
    static void Save(std::string_view key, const RecordTable& content, std::string_view path) {
        Write(Pack(key, content, path));
    }
    static void Save(std::string_view key, const std::vector<std::string>& content, std::string_view path) {
        Write(Pack(key, content, path));
    }
    static void DeleteKey(std::string_view key, std::string_view path);

    // The two steps of Save: the first reads the records, the second is slow, and may be done on any thread.
    // What has no key is a whole file.
    struct Part {
        std::string key, path, bytes;
    };
    static Part Pack(std::string_view key, const RecordTable& content, std::string_view path);
    static Part Pack(std::string_view key, const std::vector<std::string>& content, std::string_view path);
    static void Write(const Part& part);
};

template <>
std::unique_ptr<RecordTable> FlatBufferHelper::Load(std::string_view key, std::string_view path);
template <>
std::unique_ptr<std::vector<std::string>> FlatBufferHelper::Load(std::string_view key, std::string_view path);

}  // namespace game::Sandbox
