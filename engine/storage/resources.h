// The files of the game's package, read by path and kept as long as they are used.
#pragma once

#include <filesystem>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/base/object.h"
#include "engine/base/ref.h"

namespace engine {

class Bundle;

// Something read from the package, or made at run time like it: a picture, a template, a curve. Always made
// with new.
class Asset : public Object {
 public:
    Asset();
    ~Asset() override;

    // Where it was read from, as the package spells it; empty when it was made at run time.
    std::string path;

    std::string Describe() const override { return path; }

 private:
    friend class Resources;
    friend class Shelf;

    // Where it was read from, unless that is the package.
    Ref<Bundle> bundle_;
    bool letGo_ = false;
};

class Resources {
 public:
    // Takes the package in that folder, and lets go of the one before. False, with a log line, when there is
    // none.
    static bool Open(const std::filesystem::path& package);
    // Where the package lies.
    static const std::filesystem::path& folder();

    // Finds "Contents/Bedroom/Bed" whatever the letter case, with or without the ending. One path can answer
    // several types: an ending that is not the type's own is passed over. Null when there is none of that
    // type, or it is damaged; only the latter is logged.
    template <class T>
    static Ref<T> Load(std::string_view path) {
        return static_cast<T*>(Load(typeid(T), path).get());
    }
    // The same for a type that is known only at run time.
    static Ref<Asset> Load(std::type_index type, std::string_view path);

    // The paths of all files of that type below a folder, in alphabetical order; an empty one stands for the
    // package.
    template <class T>
    static std::vector<std::string> PathsBelow(std::string_view folder) {
        return PathsBelow(typeid(T), folder);
    }

    // Lets go of all assets that no Ref remembers, and then of those that only they remembered.
    static void ReleaseUnused();

    // Lets go of all assets that came out of a bundle, whoever remembers them.
    static void ReleaseAll(const Bundle& bundle);

    // While one of these stands, Load also finds what lies beside an asset: first in its own bundle, and at
    // last in all others.
    class Beside {
     public:
        explicit Beside(const Asset& asset) : Beside(asset.bundle_) {}
        explicit Beside(Ref<Bundle> bundle);
        ~Beside();
        Beside(const Beside&) = delete;
        Beside& operator=(const Beside&) = delete;

     private:
        const Ref<Bundle> before_;
    };

    // Makes an asset of a file's bytes; throws what is wrong with them. The path is the file's own.
    using Reader = std::function<Ref<Asset>(std::string_view bytes, const std::string& path)>;
    // Used by ASSET.
    static bool Register(std::type_index type, Reader reader,
                         std::initializer_list<std::string_view> endings);

 private:
    static std::vector<std::string> PathsBelow(std::type_index type, std::string_view folder);
    static void LetGo(Asset& asset);
};

// Tells how a class of assets is read, and the endings of its files; the first one found is taken. Stands
// once, in the class's .cpp file: ASSET(Texture, ReadTexture, ".png", ".jpg").
#define ASSET(Class, reader, ...)                          \
    [[maybe_unused]] static const bool registered##Class = \
        ::engine::Resources::Register(typeid(Class), reader, {__VA_ARGS__})

}  // namespace engine
