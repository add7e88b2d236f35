#include "engine/storage/resources.h"

#include <algorithm>
#include <map>
#include <stdexcept>
#include <unordered_map>
#include <unordered_set>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/utf8.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

struct Entry {
    Ref<Asset> asset;
    // Was its damage already told? Also true while it is being read, so that a file that needs itself finds
    // nothing.
    bool broken = false;
};

// A class of assets, and what was asked of it so far.
struct Kind {
    Resources::Reader read;
    std::vector<std::string> endings;
    // Every path that was asked for, with the file that answers it; null for a miss.
    std::unordered_map<std::string, const std::string*> answers;
    // By the file's own path.
    std::unordered_map<std::string, Entry> entries;

    bool Owns(std::string_view file) const {
        return std::ranges::any_of(endings,
                                   [&](const std::string& ending) { return file.ends_with(ending); });
    }
};

// Never destroyed, because assets may live as long as the program.
struct Package {
    fs::path folder;
    // From the path in lower case to the one on the disk.
    std::map<std::string, std::string> files;
    std::unordered_map<std::type_index, Kind> kinds;
    std::unordered_set<Asset*> assets;
    // Assets that were let go and not yet freed.
    int leaving = 0;
};

Package& package() {
    static Package& package = *new Package;
    return package;
}

Kind& KindOf(std::type_index type) {
    auto found = package().kinds.find(type);
    if (found == package().kinds.end()) throw std::logic_error("this type has no ASSET line");
    return found->second;
}

const std::string* FindFile(const Kind& kind, const std::string& path) {
    const auto& files = package().files;
    auto withEnding = [&](const std::string& stem) -> const std::string* {
        for (const std::string& ending : kind.endings)
            if (auto file = files.find(stem + ending); file != files.end()) return &file->second;
        return nullptr;
    };

    if (auto file = files.find(path); file != files.end() && kind.Owns(path)) return &file->second;
    // Names may hold dots, so the whole name comes first.
    if (const std::string* file = withEnding(path)) return file;
    size_t dot = path.find_last_of("./");
    return dot != path.npos && path[dot] == '.' ? withEnding(path.substr(0, dot)) : nullptr;
}

Ref<Asset> Read(const Kind& kind, const std::string& file) {
    std::optional<std::string> bytes = ReadFile(package().folder / file);
    if (!bytes) return nullptr;
    try {
        Ref<Asset> asset = kind.read(*bytes, file);
        if (asset) asset->path = file;
        return asset;
    } catch (const std::exception& error) {
        LogError("{} is damaged: {}", file, error.what());
        return nullptr;
    }
}

}  // namespace

Asset::Asset() { package().assets.insert(this); }

Asset::~Asset() {
    package().assets.erase(this);
    // With the last one that was let go, what only they remembered is free too.
    if (letGo_ && --package().leaving == 0) Resources::ReleaseUnused();
}

bool Resources::Open(const fs::path& folder) {
    Package& current = package();
    for (auto& [type, kind] : current.kinds) {
        kind.answers.clear();
        kind.entries.clear();
    }
    current.files.clear();
    current.folder = folder;
    try {
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
            if (entry.is_directory()) continue;
            std::string path = entry.path().lexically_relative(folder).generic_string();
            auto [before, isNew] = current.files.emplace(Lower(path), path);
            if (!isNew) LogWarning("{} hides {}: they differ only in letter case", before->second, path);
        }
        return true;
    } catch (const fs::filesystem_error& error) {
        LogError("The package can't be opened: {}", error.what());
        return false;
    }
}

Ref<Asset> Resources::Load(std::type_index type, std::string_view path) {
    Kind& kind = KindOf(type);
    std::string asked = Lower(path);
    auto answer = kind.answers.find(asked);
    if (answer == kind.answers.end()) answer = kind.answers.emplace(asked, FindFile(kind, asked)).first;
    const std::string* file = answer->second;
    if (!file) return nullptr;

    Entry& entry = kind.entries[*file];
    if (!entry.asset && !entry.broken) {
        entry.broken = true;
        entry.asset = Read(kind, *file);
        entry.broken = !entry.asset;
    }
    return entry.asset;
}

std::vector<std::string> Resources::PathsBelow(std::type_index type, std::string_view folder) {
    const Kind& kind = KindOf(type);
    std::string start = Lower(folder);
    if (!start.empty() && !start.ends_with('/')) start += '/';
    std::vector<std::string> paths;
    for (const auto& [lower, path] : package().files)
        if (lower.starts_with(start) && kind.Owns(lower)) paths.push_back(path);
    return paths;
}

void Resources::ReleaseUnused() {
    for (auto& [type, kind] : package().kinds)
        std::erase_if(kind.entries, [](const auto& entry) {
            const Ref<Asset>& asset = entry.second.asset;
            return asset && asset->life().refs == 1;  // only this one
        });
    for (Asset* asset : package().assets) {
        if (asset->referenced() || asset->gone()) continue;
        asset->letGo_ = true;
        package().leaving++;
        Bury(*asset);
    }
}

bool Resources::Register(std::type_index type, Reader reader,
                         std::initializer_list<std::string_view> endings) {
    Kind& kind = package().kinds[type];
    // Also for two in unnamed namespaces: the compiler takes them for one.
    if (kind.read) throw std::logic_error(fmt::format("two asset classes are called {}", type.name()));
    kind.read = std::move(reader);
    kind.endings.assign(endings.begin(), endings.end());
    return true;
}

}  // namespace engine
