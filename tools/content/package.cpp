/*
 * Turns a content folder into a package and makes again what is new, changed or gone from it.
 * BuildPackage lists the sources with their products and states, clears the package of files that
 * have no source, and compares the rest with the states remembered from the last run. What is due
 * goes through Make on several threads: first everything but the worlds, then the worlds, which
 * read finished pictures from the package. A source that fails is printed and not remembered, so
 * the next run tries it again.
 */
#include "tools/content/package.h"

#include <algorithm>
#include <atomic>
#include <functional>
#include <map>
#include <mutex>
#include <set>
#include <sstream>
#include <stdexcept>
#include <string>
#include <thread>
#include <unordered_map>
#include <vector>

#include <fmt/core.h>

#include "engine/base/utf8.h"
#include "engine/base/value.h"
#include "tools/content/drawings.h"
#include "tools/content/pictures.h"
#include "tools/content/sounds.h"
#include "tools/content/tables.h"
#include "tools/content/worlds.h"
#include "tools/files.h"

namespace fs = std::filesystem;

namespace {

// Drawings that stand in other pictures, and are none of their own.
constexpr const char* drawings = "Drawings";

// A file in the content folder.
struct Source {
    // Both from their folder's top, with "/".
    std::string path, product;
    // Changes with the file, and with what makes its product.
    std::string state;
    // The part of a drawing with layers; empty for all others.
    std::string layer;

    // What it is remembered by.
    std::string name() const { return layer.empty() ? path : path + "#" + layer; }
};

// "Bed.prefab.json" becomes "Bed.prefab", "Bed.svg" becomes "Bed.dyn", and "Creak.sco" becomes "Creak.ogg".
std::string ProductOf(const fs::path& source) {
    // Tables and worlds are asked first because they end in ".json" too: the last rule below would
    // make "Loading.table" of "Loading.table.json".
    if (IsTable(source)) return TableProduct(source).generic_string();
    if (IsWorld(source)) return WorldProduct(source).generic_string();
    fs::path product = source;
    if (source.extension() == ".svg") product.replace_extension(".dyn");
    if (IsScore(source)) product.replace_extension(".ogg");
    // Needs a second ending inside the stem: "Bed.prefab.json" loses its ".json", while a plain
    // "Bed.json" keeps it.
    if (source.extension() == ".json" && source.stem().has_extension()) product.replace_extension();
    return product.generic_string();
}

// Members that stand twice are a slip of the hand: only one of them would count.
void CheckMembers(const engine::Value& value) {
    std::set<std::string_view> names;
    for (const auto& [name, member] : value.asRecord()) {
        // A record keeps both twins when it is read, so they can still be found here. The same
        // name in a nested record is no twin, for each record has its own set.
        if (!names.insert(name).second)
            throw std::runtime_error(fmt::format("\"{}\" stands twice in one record", name));
        CheckMembers(member);
    }
    for (const engine::Value& element : value.asList()) CheckMembers(element);
}

// The order of the tests matters. A layer is asked for before ".svg", since its source has that
// ending as well, and JSON is searched for twins before tables and worlds take it apart. A file
// that is none of these is copied byte for byte.
std::string Make(const fs::path& source, const std::string& layer, const fs::path& content,
                 const fs::path& package) {
    if (IsScore(source)) return PackScore(source);
    std::string bytes = ReadBytes(source);
    if (!layer.empty()) return PackLayer(bytes, layer, content / drawings);
    if (source.extension() == ".svg") return PackPicture(bytes, source.stem().string(), content / drawings);
    if (source.extension() != ".json") return bytes;
    const engine::Value value = engine::ReadJson(bytes);
    CheckMembers(value);
    if (IsTable(source)) return PackTable(value, source);
    if (IsWorld(source)) return PackWorld(value, source, content, package);
    return engine::WriteJson(value);
}

std::string StateOf(const fs::directory_entry& file) {
    if (IsScore(file)) return ScoreState(file);
    // Read once in a run. A newly built builder changes the state of everything but scores, so new
    // code here makes those products again, while the slow sounds stay.
    static const std::string builder = Fingerprint(ReadBytes("/proc/self/exe"));
    return fmt::format("{} {} {}", builder, file.last_write_time().time_since_epoch().count(),
                       file.file_size());
}

std::vector<Source> FindSources(const fs::path& content) {
    std::vector<Source> sources;
    std::unordered_map<std::string, std::string> owners;
    // Worlds are made from templates, scenes and pictures, too, and some pictures from drawings.
    std::string objects, shapes;
    for (auto at = fs::recursive_directory_iterator(content); at != fs::recursive_directory_iterator();
         ++at) {
        const bool isHidden = at->path().filename().string().starts_with('.');
        // Without this, the files inside a hidden folder would still be visited, for their own
        // names need not begin with a dot.
        if (isHidden) at.disable_recursion_pending();
        // Scores are played on instruments, which nobody hears alone.
        if (isHidden || at->is_directory() || at->path().extension() == ".orc") continue;

        const fs::path path = at->path().lexically_relative(content);
        const std::string state = StateOf(*at);
        // Counts only for files directly in that folder. They get no product, but their states are
        // gathered for the pictures that name them.
        if (path.parent_path() == drawings) {
            shapes += path.generic_string() + state;
            continue;
        }
        const size_t first = sources.size();
        if (path.string().ends_with(".layers.svg")) {
            for (const std::string& layer : LayersOf(ReadBytes(*at))) {
                const std::string product = (path.parent_path() / (layer + ".dyn")).generic_string();
                sources.push_back({path.generic_string(), product, state, layer});
            }
        } else {
            sources.push_back({path.generic_string(), ProductOf(path), state, ""});
        }
        if (path.string().ends_with(".prefab.json") || path.string().ends_with(".scene.json") ||
            path.extension() == ".svg")
            objects += path.generic_string() + state;
        // One file may have added several sources, so all from `first` on are checked. "Creak.sco"
        // and "Creak.abc" clash, as both become "Creak.ogg", and so do two layers of one name in
        // the same drawing.
        for (size_t i = first; i < sources.size(); i++) {
            auto [owner, isNew] = owners.emplace(engine::Lower(sources[i].product), sources[i].name());
            if (isNew) continue;
            throw std::runtime_error(
                fmt::format("{} and {} would become one file", owner->second, sources[i].name()));
        }
    }
    // A second pass, because `objects` and `shapes` are complete only after the whole folder was
    // walked. One changed template, scene or picture thus makes every world due.
    for (Source& source : sources) {
        if (IsWorld(source.path)) source.state += " " + Fingerprint(objects);
        if (source.path.ends_with(".svg") && NamesDrawings(ReadBytes(content / source.path)))
            source.state += " " + Fingerprint(shapes);
    }
    return sources;
}

// Remembers beside the package from which sources it was made.
class Memory {
 public:
    explicit Memory(const fs::path& package) : file_(package.string() + ".sources") {
        if (!fs::exists(file_)) return;
        std::istringstream lines(ReadBytes(file_));
        // Two lines belong together, the name and then the state. A name without a state at the
        // end is dropped, and its source is simply made again.
        for (std::string path, state; std::getline(lines, path) && std::getline(lines, state);)
            states_[path] = state;
    }

    bool Knows(const Source& source) const {
        auto known = states_.find(source.name());
        return known != states_.end() && known->second == source.state;
    }

    // Writes the file anew from the given sources, so whatever is not among them is forgotten.
    void Keep(const std::vector<Source>& sources) const {
        std::string text;
        for (const Source& source : sources) text += source.name() + "\n" + source.state + "\n";
        WriteBytes(file_, text);
    }

 private:
    fs::path file_;
    std::unordered_map<std::string, std::string> states_;
};

// Removes what no source stands for any more, and answers what is left.
std::set<std::string> Clean(const fs::path& package, const std::vector<Source>& sources) {
    std::set<std::string> products, left;
    for (const Source& source : sources) products.insert(source.product);

    std::vector<fs::path> folders;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(package)) {
        std::string path = entry.path().lexically_relative(package).generic_string();
        if (entry.is_directory()) {
            folders.push_back(entry.path());
        } else if (products.contains(path)) {
            left.insert(std::move(path));
        } else {
            // Files that were put into the package by hand go as well.
            fs::remove(entry.path());
        }
    }
    std::error_code notEmpty;
    // A folder is listed before those inside it, so going backwards empties "Sounds/Things" before
    // "Sounds" is tried. A folder that still holds something refuses to be removed, and the error
    // code keeps that from throwing.
    for (auto folder = folders.rbegin(); folder != folders.rend(); ++folder) fs::remove(*folder, notEmpty);
    return left;
}

// Calls it for each number below the count, on all cores.
template <class Work>
void InParallel(size_t count, const Work& work) {
    std::atomic<size_t> next = 0;
    // Declared after `next`, so the threads are joined before the counter goes away. The call
    // therefore returns only when the work is finished.
    std::vector<std::jthread> threads;
    for (size_t i = 0; i < std::min<size_t>(count, std::thread::hardware_concurrency()); i++) {
        threads.emplace_back([&] {
            // Each thread takes the next free number, so a slow picture holds up one thread and
            // not a fixed share of the work.
            for (size_t at = next++; at < count; at = next++) work(at);
        });
    }
}

}  // namespace

bool BuildPackage(const fs::path& content, const fs::path& package) {
    // Comes before anything is removed: when two sources clash, this throws and the package stays
    // as it was.
    const std::vector<Source> sources = FindSources(content);
    const Memory memory(package);
    // Clean walks this folder and would throw if it were missing, as it is on the first run.
    fs::create_directories(package);
    const std::set<std::string> made = Clean(package, sources);

    std::vector<Source> done, due;
    // The remembered state alone is not enough: a product that was deleted from the package has to
    // be made again, too.
    for (const Source& source : sources) {
        (made.contains(source.product) && memory.Knows(source) ? done : due).push_back(source);
    }
    if (due.empty()) return true;

    std::mutex guard;
    const auto make = [&](const Source& source) {
        // Nothing may leave this function as an exception, since that would end the whole program
        // from inside a thread. The lock covers both the list and the printing.
        try {
            const fs::path product = package / source.product;
            fs::create_directories(product.parent_path());
            WriteBytes(product, Make(content / source.path, source.layer, content, package));
            std::lock_guard lock(guard);
            done.push_back(source);
        } catch (const std::exception& error) {
            std::lock_guard lock(guard);
            fmt::print(stderr, "{}: {}\n", (content / source.path).string(), error.what());
        }
    };
    // Worlds measure the pictures.
    const auto worlds = std::ranges::stable_partition(due, std::not_fn(IsWorld), &Source::path);
    const size_t before = due.size() - worlds.size();
    InParallel(before, [&](size_t i) { make(due[i]); });
    // Starts after the first call has joined its threads, so no picture is half written when a
    // world measures it.
    InParallel(worlds.size(), [&](size_t i) { make(due[before + i]); });
    memory.Keep(done);
    return done.size() == sources.size();
}
