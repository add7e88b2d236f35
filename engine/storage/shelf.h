// Files that lie together and are read when they are asked for: those of the package, or of a bundle.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/storage/resources.h"

namespace engine {

class Shelf {
 public:
    // Answers a file's bytes, or nothing when it can't be read.
    using ReadBytes = std::function<std::optional<std::string>(const std::string& file)>;

    // What lies in a bundle knows it.
    explicit Shelf(ReadBytes read, Bundle* bundle = nullptr) : read_(std::move(read)), bundle_(bundle) {}

    // From the path in lower case to the file's own.
    const std::map<std::string, std::string>& files() const { return files_; }
    void files(std::map<std::string, std::string> files);

    // Both as Resources does it.
    Ref<Asset> Load(std::type_index type, std::string_view path);
    std::vector<std::string> PathsBelow(std::type_index type, std::string_view folder) const;

    // Forgets the assets that nobody else remembers.
    void ForgetUnused();

 private:
    struct Entry {
        Ref<Asset> asset;
        // Was its damage already told? Also true while it is being read, so that a file that needs itself
        // finds nothing.
        bool broken = false;
    };

    // All that was asked of one type so far.
    struct Drawer {
        // Every path that was asked for, with the file that answers it; null for a miss.
        std::unordered_map<std::string, const std::string*> answers;
        // By the file's own path.
        std::unordered_map<std::string, Entry> entries;
    };

    Ref<Asset> Read(std::type_index type, const std::string& file);

    const ReadBytes read_;
    Bundle* const bundle_;
    std::map<std::string, std::string> files_;
    std::unordered_map<std::type_index, Drawer> drawers_;
};

}  // namespace engine
