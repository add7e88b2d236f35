/*
 * Reads and writes a file that carries many others, and serves them as assets. The constructor
 * cuts the content into views by the sizes in the description, and gives the shelf a map from
 * lower-case paths to the paths as written. A lookup passes through BelowRoot, then the shelf,
 * which fetches bytes from the views. These point into bytes_, so they last as long as the bundle.
 */
#include "engine/storage/bundle.h"

#include <stdexcept>

#include "engine/base/checksum.h"
#include "engine/base/fail.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/utf8.h"
#include "engine/storage/described_file.h"

namespace engine {

// The description holds the root, and the size of each file; their bytes follow in that order.
static constexpr std::string_view mark = "KBUN";

Ref<Bundle> Bundle::Load(const std::filesystem::path& file, uint32_t crc) {
    std::optional<std::string> bytes = ReadFile(file);
    return bytes ? LoadBytes(std::move(*bytes), file.string(), crc) : nullptr;
}

Ref<Bundle> Bundle::LoadBytes(std::string bytes, std::string name, uint32_t crc) {
    if (crc != 0 && Crc32(bytes) != crc) return nullptr;
    try {
        // The name is copied here because the log line below still needs it.
        return new Bundle(std::move(bytes), name);
    } catch (const std::exception& error) {
        LogError("The bundle {} is damaged: {}", name, error.what());
        return nullptr;
    }
}

Bundle::Bundle(std::string bytes, std::string itsName)
    : name(std::move(itsName)),
      bytes_(std::move(bytes)),
      shelf_([this](const std::string& file) { return std::string(contents_.at(file)); }, this) {
    const DescribedFile file = DescribedFile::Read(mark, bytes_);
    const Value& sizes = file.description["files"];
    root_ = Lower(file.description["root"].asText());
    if (root_.empty() || !sizes.isRecord()) Fail("its description is no bundle's");
    std::string_view rest = file.content;
    std::map<std::string, std::string> files;
    for (const auto& [path, size] : sizes.asRecord()) {
        // A size that is missing or negative turns into a huge unsigned number, so the next check
        // refuses it.
        const auto length = static_cast<uint64_t>(size.asWhole(-1));
        if (length > rest.size()) Fail("the end of {} is missing", path);
        contents_[path] = rest.substr(0, length);
        files[Lower(path)] = path;
        rest.remove_prefix(length);
    }
    if (!rest.empty()) Fail("it holds more than its files");
    shelf_.files(std::move(files));
}

std::string Bundle::Pack(const std::string& root, const std::map<std::string, std::string>& files) {
    Value::Record sizes;
    std::string content;
    // One loop fills both, so the sizes stand in the order of the bytes, as the constructor
    // expects.
    for (const auto& [path, bytes] : files) {
        sizes.emplace_back(path, static_cast<int64_t>(bytes.size()));
        content += bytes;
    }
    return DescribedFile{Value::Record{{"root", root}, {"files", std::move(sizes)}}, content}.Write(mark);
}

std::string Bundle::BelowRoot(std::string_view path) const {
    const std::string lower = Lower(path);
    // With the root "assets/game/", "Assets/Game/Ball.prefab" gives "ball.prefab". The root is cut
    // off as plain text, so it must bring the slash if the files' names don't start with one.
    return lower.starts_with(root_) ? lower.substr(root_.size()) : "";
}

bool Bundle::Contains(std::string_view path) const { return shelf_.files().contains(BelowRoot(path)); }

Ref<Asset> Bundle::Load(std::type_index type, std::string_view path) {
    return shelf_.Load(type, BelowRoot(path));
}

std::vector<std::string> Bundle::Paths(std::type_index type) const {
    std::vector<std::string> paths = shelf_.PathsBelow(type, "");
    for (std::string& path : paths) path.insert(0, root_);
    return paths;
}

std::vector<Bundle*> Bundle::all() {
    std::vector<Bundle*> loaded = Listed<Bundle>::all();
    // An unloaded bundle can still be listed while something holds it.
    std::erase_if(loaded, [](const Bundle* bundle) { return bundle->gone(); });
    return loaded;
}

void Bundle::Unload(bool withAssets) {
    if (gone()) return;
    if (withAssets) Resources::ReleaseAll(*this);
    Bury(*this);
}

void Bundle::UnloadAll(bool withAssets) {
    // all() returns a list of its own, so unloading can't disturb the loop.
    for (Bundle* bundle : all()) bundle->Unload(withAssets);
}

}  // namespace engine
