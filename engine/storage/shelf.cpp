/*
 * Finds and reads assets by type and path, and hands out the one in memory as long as the shelf
 * keeps it. Each type registers a reader and file endings in a table that the whole program
 * shares; a shelf adds its own files and, per type, what was asked and what was read. A load
 * lowers the path, finds the file that answers it, then reads that file unless its entry already
 * holds an asset or is marked broken.
 */
#include "engine/storage/shelf.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/log.h"
#include "engine/base/utf8.h"
#include "engine/storage/bundle.h"

namespace engine {

namespace {

// A class of assets.
struct Kind {
    // Empty until Register fills it, which is how a second registration is told from the first.
    Resources::Reader read;
    std::vector<std::string> endings;

    bool Owns(std::string_view file) const {
        return std::ranges::any_of(endings,
                                   [&](const std::string& ending) { return file.ends_with(ending); });
    }
};

// Never destroyed, because assets may live as long as the program.
std::unordered_map<std::type_index, Kind>& Kinds() {
    // Made on first use, so it is there even for a Register call that runs while other globals are
    // still being set up.
    static auto& kinds = *new std::unordered_map<std::type_index, Kind>;
    return kinds;
}

const Kind& KindOf(std::type_index type) {
    auto found = Kinds().find(type);
    if (found == Kinds().end()) throw std::logic_error("this type has no ASSET line");
    return found->second;
}

const std::string* FindFile(const std::map<std::string, std::string>& files, const Kind& kind,
                            const std::string& path) {
    auto withEnding = [&](const std::string& stem) -> const std::string* {
        for (const std::string& ending : kind.endings)
            if (auto file = files.find(stem + ending); file != files.end()) return &file->second;
        return nullptr;
    };

    // An exact hit counts only if the type owns its ending. A type with just ".txt" that is asked
    // for "a/b.png" goes on to "a/b.png.txt" and then to "a/b.txt".
    if (auto file = files.find(path); file != files.end() && kind.Owns(path)) return &file->second;
    // Names may hold dots, so the whole name comes first.
    if (const std::string* file = withEnding(path)) return file;
    // Only a dot after the last slash begins an ending: in "v1.2/door" the search stops at the
    // slash, so nothing is cut off.
    size_t dot = path.find_last_of("./");
    return dot != path.npos && path[dot] == '.' ? withEnding(path.substr(0, dot)) : nullptr;
}

}  // namespace

bool Resources::Register(std::type_index type, Reader reader,
                         std::initializer_list<std::string_view> endings) {
    Kind& kind = Kinds()[type];
    // Also for two in unnamed namespaces: the compiler takes them for one.
    if (kind.read) throw std::logic_error(fmt::format("two asset classes are called {}", type.name()));
    kind.read = std::move(reader);
    kind.endings.assign(endings.begin(), endings.end());
    return true;
}

void Shelf::files(std::map<std::string, std::string> files) {
    // The answers point at strings inside files_, so they must not outlive the old map.
    drawers_.clear();
    files_ = std::move(files);
}

Ref<Asset> Shelf::Load(std::type_index type, std::string_view path) {
    Drawer& drawer = drawers_[type];
    std::string asked = Lower(path);
    auto answer = drawer.answers.find(asked);
    if (answer == drawer.answers.end())
        answer = drawer.answers.emplace(asked, FindFile(files_, KindOf(type), asked)).first;
    const std::string* file = answer->second;
    if (!file) return nullptr;

    // Keyed by the file's own path, so "door" and "door.png" can share one asset. The reference
    // holds even if the reader loads more of the same type: an unordered_map may rehash, but its
    // elements stay where they are.
    Entry& entry = drawer.entries[*file];
    if (!entry.asset && !entry.broken) {
        entry.broken = true;
        entry.asset = Read(type, *file);
        // A failed read stays marked, so the file isn't read again until the shelf gets new files.
        entry.broken = !entry.asset;
    }
    return entry.asset;
}

Ref<Asset> Shelf::Read(std::type_index type, const std::string& file) {
    const std::optional<std::string> bytes = read_(file);
    if (!bytes) return nullptr;
    const Resources::Beside beside(bundle_);
    try {
        Ref<Asset> asset = KindOf(type).read(*bytes, file);
        // A reader may also answer null. Load treats that as broken too, but nothing is logged
        // here.
        if (asset) {
            asset->path = file;
            asset->bundle_ = bundle_;
        }
        return asset;
    } catch (const std::exception& error) {
        const std::string where = bundle_ ? " of " + bundle_->name : "";
        LogError("{}{} is damaged: {}", file, where, error.what());
        return nullptr;
    }
}

std::vector<std::string> Shelf::PathsBelow(std::type_index type, std::string_view folder) const {
    const Kind& kind = KindOf(type);
    std::string start = Lower(folder);
    // The slash keeps "ui" from matching "uikit/a.png". An empty folder stays empty and so matches
    // every file.
    if (!start.empty() && !start.ends_with('/')) start += '/';
    std::vector<std::string> paths;
    for (const auto& [lower, path] : files_)
        if (lower.starts_with(start) && kind.Owns(lower)) paths.push_back(path);
    return paths;
}

void Shelf::ForgetUnused() {
    for (auto& [type, drawer] : drawers_)
        std::erase_if(drawer.entries, [](const auto& entry) {
            // Entries without an asset stay, so that a broken file is remembered as such.
            const Ref<Asset>& asset = entry.second.asset;
            return asset && asset->life().refs == 1;  // only this one
        });
}

}  // namespace engine
