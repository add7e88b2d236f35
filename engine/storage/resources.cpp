/*
 * Finds assets by type and path, and lets them go. One shared Package holds the shelf, the set of
 * living assets and the bundle that is searched first at the moment. Assets enter the set when
 * constructed and leave it when destroyed; LetGo counts those on their way out, and the end of the
 * last one starts ReleaseUnused again.
 */
#include "engine/storage/resources.h"

#include <unordered_set>
#include <utility>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/utf8.h"
#include "engine/storage/bundle.h"
#include "engine/storage/shelf.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

// Never destroyed, because assets may live as long as the program.
struct Package {
    fs::path folder;
    // The reader looks up the folder at each read, so it follows Open. It holds this, so a Package
    // must stay at its address.
    Shelf shelf{[this](const std::string& file) { return ReadFile(folder / file); }};
    std::unordered_set<Asset*> assets;
    // Assets that were let go and not yet freed.
    int leaving = 0;
    // Whose files come first right now.
    Ref<Bundle> bundle;
};

// Made at the first call, so it is ready even for an asset constructed during static
// initialization.
Package& package() {
    static Package& package = *new Package;
    return package;
}

}  // namespace

Asset::Asset() { package().assets.insert(this); }

Asset::~Asset() {
    package().assets.erase(this);
    // With the last one that was let go, what only they remembered is free too.
    if (letGo_ && --package().leaving == 0) Resources::ReleaseUnused();
}

bool Resources::Open(const fs::path& folder) {
    package().folder = folder;
    package().shelf.files({});
    // Filled apart and handed over only after the whole walk succeeded; on an error the shelf
    // stays empty.
    std::map<std::string, std::string> files;
    try {
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
            if (entry.is_directory()) continue;
            std::string path = entry.path().lexically_relative(folder).generic_string();
            // The key is in lower case and the value keeps the spelling: "bed.png" leads to
            // "Bed.png". Of two that collide, the first found stays.
            auto [before, isNew] = files.emplace(Lower(path), path);
            if (!isNew) LogWarning("{} hides {}: they differ only in letter case", before->second, path);
        }
    } catch (const fs::filesystem_error& error) {
        LogError("The package can't be opened: {}", error.what());
        return false;
    }
    package().shelf.files(std::move(files));
    return true;
}

const fs::path& Resources::folder() { return package().folder; }

Ref<Asset> Resources::Load(std::type_index type, std::string_view path) {
    // This Ref keeps the bundle alive during the load, even if package().bundle changes meanwhile.
    const Ref<Bundle> bundle = package().bundle;
    if (!bundle) return package().shelf.Load(type, path);

    if (Ref<Asset> found = bundle->shelf_.Load(type, path)) return found;
    if (Ref<Asset> found = package().shelf.Load(type, path)) return found;
    for (Bundle* other : Bundle::all())
        if (Ref<Asset> found = other->shelf_.Load(type, path)) return found;
    return nullptr;
}

std::vector<std::string> Resources::PathsBelow(std::type_index type, std::string_view folder) {
    return package().shelf.PathsBelow(type, folder);
}

void Resources::ReleaseUnused() {
    package().shelf.ForgetUnused();
    for (Bundle* bundle : Bundle::all()) bundle->shelf_.ForgetUnused();
    for (Asset* asset : package().assets)
        if (!asset->referenced()) LetGo(*asset);
}

void Resources::ReleaseAll(const Bundle& bundle) {
    for (Asset* asset : package().assets)
        if (asset->bundle_ == &bundle) LetGo(*asset);
}

void Resources::LetGo(Asset& asset) {
    // Counting an asset twice would keep leaving from coming back to zero.
    if (asset.gone()) return;
    // Tells the destructor that this asset was counted; others leave the count alone.
    asset.letGo_ = true;
    package().leaving++;
    Bury(asset);
}

// Keeps the bundle set before, so these can be nested and must end in reverse order. A null bundle
// limits Load to the package for that time.
Resources::Beside::Beside(Ref<Bundle> bundle) : before_(std::exchange(package().bundle, std::move(bundle))) {}

Resources::Beside::~Beside() { package().bundle = before_; }

}  // namespace engine
