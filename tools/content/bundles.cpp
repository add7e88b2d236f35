/*
 * Makes a second package in which chosen parts are packed into bundles. The package is copied, and
 * then the parts are read into memory and deleted from the copy, while the untouched source is
 * searched for files that name others. From this come the bundle files, their entries in the
 * manifest and the setting that turns them on. The parts must all be taken out before dependencies
 * are sought, since a name can be given to its bundle only when the contents of each bundle are
 * known.
 */
#include "tools/content/bundles.h"

#include <map>
#include <set>
#include <sstream>
#include <stdexcept>

#include "engine/base/checksum.h"
#include "engine/base/utf8.h"
#include "engine/base/value.h"
#include "engine/storage/bundle.h"
#include "tools/files.h"

namespace fs = std::filesystem;
using engine::Lower;
using engine::Value;

namespace {

struct Part {
    // Becomes the bundle's file name, with .bundle added, and is what dependencies refer to.
    std::string name;
    // By their paths in the package.
    std::map<std::string, std::string> files;
};

// Takes a bundle's files out of the package.
Part Take(const fs::path& package, const std::string& text) {
    const size_t sign = text.find('=');
    // An empty name is refused too, so "=Contents/Bed" fails like a text without the sign.
    if (sign == text.npos || sign == 0) throw std::runtime_error(text + " is no NAME=PLACE,PLACE");
    Part part{text.substr(0, sign)};
    std::istringstream places(text.substr(sign + 1));
    for (std::string place; std::getline(places, place, ',');) {
        std::vector<fs::path> files;
        if (fs::is_directory(package / place)) {
            for (const fs::directory_entry& entry : fs::recursive_directory_iterator(package / place))
                if (!entry.is_directory()) files.push_back(entry.path());
        } else {
            files.push_back(package / place);
        }
        // The keys keep the path from the package's root with forward slashes, such as
        // "Contents/P003BedRoom/Bed.prefab", whatever the platform writes. The manifest's paths
        // and the names for dependencies are built from them.
        for (const fs::path& file : files)
            part.files[file.lexically_relative(package).generic_string()] = ReadBytes(file);
        // Deletes the place from the package given, so this has to be the copy and not the source.
        // The bytes live on only in the part until its bundle is written.
        fs::remove_all(package / place);
    }
    return part;
}

// How others name a file: in any letter case, and without its ending.
std::string NameOf(const fs::path& path) {
    // "Contents/Bed/Lamp.prefab" and "contents/bed/lamp" both give "contents/bed/lamp". Only the
    // last ending goes, so files that differ in nothing else share a name.
    return Lower(fs::path(path).replace_extension().generic_string());
}

// Adds all texts in the value.
void CollectTexts(const Value& value, std::set<std::string>& texts) {
    // Takes the values of a record but not its member names. A text that is no path does no harm,
    // because it matters only if it equals the name of a packed file.
    if (value.isText()) texts.insert(value.asText());
    for (const Value& element : value.asList()) CollectTexts(element, texts);
    for (const auto& [name, member] : value.asRecord()) CollectTexts(member, texts);
}

// What a file of the package names, besides other texts.
std::set<std::string> NamesIn(const fs::path& package, const fs::path& file) {
    static const std::set<std::string> kinds{".scene", ".prefab",   ".skeleton", ".controller",
                                             ".clip",  ".material", ".settings"};
    std::set<std::string> texts, names;
    // Other files are not read as JSON and count as naming nothing. The ending is compared in its
    // exact letter case.
    if (!kinds.contains(file.extension().string())) return names;
    Value content = engine::ReadJson(ReadBytes(package / file));
    CollectTexts(content, texts);
    if (file.extension() == ".skeleton") {
        // Its pictures lie in one folder. Those of the skeleton that it is like are its own, too.
        std::string folder = content["pictures"].asText();
        // Each like is a path from the package's root without its ending. The chain stops at the
        // first skeleton that has none.
        for (std::string like = content["like"].asText(); !like.empty(); like = content["like"].asText()) {
            content = engine::ReadJson(ReadBytes(package / (like + ".skeleton")));
            CollectTexts(content, texts);
            // The nearest folder wins: that of the skeleton itself, or else the first one found
            // along the chain. It then holds for the texts of the whole chain.
            if (folder.empty()) folder = content["pictures"].asText();
        }
        for (const std::string& text : texts)
            names.insert(NameOf(text.starts_with('/') ? text.substr(1) : folder + "/" + text));
    }
    // A skeleton's texts are entered as plain paths as well, which is how the skeleton named by
    // like is found.
    for (const std::string& text : texts) names.insert(NameOf(text));
    return names;
}

// By bundle, the others that it needs. What stays in the package finds nothing in a bundle, so it may name
// nothing there.
std::map<std::string, std::set<std::string>> FindDependencies(const fs::path& package,
                                                              const std::vector<Part>& parts) {
    std::map<std::string, std::string> owners;
    for (const Part& part : parts)
        for (const auto& [path, bytes] : part.files) owners[NameOf(path)] = part.name;

    std::map<std::string, std::set<std::string>> dependencies;
    // Walks the source package, where the files of the parts still lie. In the copy they are gone
    // by now, and what they name could not be read.
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(package)) {
        if (entry.is_directory()) continue;
        const fs::path file = entry.path().lexically_relative(package);
        // The end of owners means that the file stays outside the bundles.
        const auto own = owners.find(NameOf(file));
        for (const std::string& name : NamesIn(package, file)) {
            const auto owner = owners.find(name);
            if (owner == owners.end()) continue;
            if (own == owners.end())
                throw std::runtime_error(file.string() + " needs " + name + ", which can't go into " +
                                         owner->second);
            // Files of one bundle may name each other freely. If a scene in "bedroom" names a
            // picture in "shared", the entry "bedroom" gets "shared", once however often it is
            // named.
            if (owner->second != own->second) dependencies[own->second].insert(owner->second);
        }
    }
    return dependencies;
}

// Moves the parts of a package into its bundles.
void Pack(const fs::path& package, const fs::path& target, const std::vector<std::string>& texts) {
    const fs::path manifestFile = target / "ResourcesManifest.cfg";
    const fs::path settingsFile = target / "SettingAsset.settings";
    Value manifest = engine::ReadJson(ReadBytes(manifestFile));
    Value settings = engine::ReadJson(ReadBytes(settingsFile));
    const std::string root = manifest["assetBundleLocateBasePath"].asText() + "/";
    const fs::path folder = target / "StreamingAssets/AssetBundle" / Lower(settings["GameName"].asText());
    fs::create_directories(folder);

    std::vector<Part> parts;
    // Takes the files from the copy, so that they don't lie there both loose and in a bundle.
    for (const std::string& text : texts) parts.push_back(Take(target, text));
    const auto dependencies = FindDependencies(package, parts);
    for (const Part& part : parts) {
        const std::string bytes = engine::Bundle::Pack(root, part.files);
        WriteBytes(folder / (part.name + ".bundle"), bytes);

        Value info;
        info["assetBundleName"] = part.name;
        info["fileName"] = part.name + ".bundle";
        for (const auto& [path, content] : part.files) {
            const bool isScene = path.ends_with(".scene");
            // With the root "Assets/", "Scenes/P003BedRoom.scene" is listed as
            // "assets/scenes/p003bedroom.scene". The scene's level name below keeps its capitals.
            const std::string fullPath = Lower(root + path);
            info[isScene ? "scenes" : "assets"].Add(fullPath);
            if (!isScene) continue;
            Value scene;
            scene["sceneLevelName"] = fs::path(path).stem().string();
            scene["scenePath"] = fullPath;
            manifest["sceneInfos"].Add(scene);
        }
        // A bundle that needs no other gets no such member at all, rather than an empty list.
        if (const auto needed = dependencies.find(part.name); needed != dependencies.end())
            info["dependencies"] = Value::List(needed->second.begin(), needed->second.end());
        // Checksum and size are those of the packed bytes just as they were written, not of the
        // files inside.
        info["crc"] = int64_t{engine::Crc32(bytes)};
        info["size"] = static_cast<int64_t>(bytes.size());
        manifest["assetBundleInfos"].Add(info);
    }
    settings["isLoadFromAssetBundle"] = true;
    WriteBytes(manifestFile, engine::WriteJson(manifest));
    WriteBytes(settingsFile, engine::WriteJson(settings));
}

}  // namespace

void PackBundles(const fs::path& package, const fs::path& target, const std::vector<std::string>& parts) {
    // Must come before the copying: the handler below deletes the target, which is right only if
    // it was made here.
    if (fs::exists(target)) throw std::runtime_error(target.string() + " is there already");
    fs::copy(package, target, fs::copy_options::recursive);
    try {
        Pack(package, target, parts);
    } catch (...) {
        // Leaves no half-made package, which would also make the next try fail at the check above.
        fs::remove_all(target);
        throw;
    }
}
