// Assets and scenes that come together in one file, beside the package: a part of the content that can be
// fetched, checked and let go as a whole.
#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/listed.h"
#include "engine/storage/shelf.h"

namespace engine {

// It stays until it is unloaded. What its assets refer to is looked for in the bundle itself, then in the
// package, then in all other bundles that are loaded. Its scenes come before the package's.
class Bundle final : public Object {
 public:
    // Reads a bundle's file. Null when there is none, with a log line when it is damaged. When its CRC-32 is
    // not the expected one, it is null as well, and telling is up to the caller; 0 stands for any.
    static Ref<Bundle> Load(const std::filesystem::path& file, uint32_t crc = 0);
    // The same with its bytes; the name is for errors.
    static Ref<Bundle> LoadBytes(std::string bytes, std::string name, uint32_t crc = 0);

    // What others know it by; at first, its file's path.
    std::string name;

    // Paths are those of the project, like "assets/game/kitetale/contents/common/ball.prefab", in any letter
    // case.
    bool Contains(std::string_view path) const;
    // Null when there is none of that type, or it is damaged; only the latter is logged.
    template <class T>
    Ref<T> Load(std::string_view path) {
        return static_cast<T*>(Load(typeid(T), path).get());
    }
    Ref<Asset> Load(std::type_index type, std::string_view path);
    // All of that type, in alphabetical order.
    template <class T>
    std::vector<std::string> Paths() const {
        return Paths(typeid(T));
    }

    // Lets go of it. The assets that came out of it stay while they are used, or go along.
    void Unload(bool withAssets);
    static void UnloadAll(bool withAssets);
    // All that are loaded, in the order in which they came.
    static std::vector<Bundle*> all();

    // The bytes of a bundle's file. The root is the project's folder where the files lie; they are named as
    // in the package.
    static std::string Pack(const std::string& root, const std::map<std::string, std::string>& files);

    std::string Describe() const override { return name; }

 private:
    friend class Resources;

    Bundle(std::string bytes, std::string name);

    std::vector<std::string> Paths(std::type_index type) const;
    // A path below the root, as the package would have it; empty when it is not there.
    std::string BelowRoot(std::string_view path) const;

    const std::string bytes_;
    std::string root_;
    // Where each file lies in the bytes.
    std::map<std::string, std::string_view> contents_;
    Shelf shelf_;
    Listed<Bundle> listed_{this};
};

}  // namespace engine
