#include "tools/content/bundles.h"

#include <functional>
#include <map>
#include <set>
#include <sstream>
#include <stdexcept>

#include "engine/base/checksum.h"
#include "engine/base/utf8.h"
#include "engine/base/value.h"
#include "engine/storage/bundle.h"
#include "tools/content/files.h"

namespace fs = std::filesystem;
using engine::Lower;
using engine::Value;

namespace {

struct Part {
    std::string name;
    // By their paths in the package.
    std::map<std::string, std::string> files;
};

// Takes a bundle's files out of the package.
Part Take(const fs::path& package, const std::string& text) {
    const size_t sign = text.find('=');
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
        for (const fs::path& file : files)
            part.files[file.lexically_relative(package).generic_string()] = ReadBytes(file);
        fs::remove_all(package / place);
    }
    return part;
}

// Calls it with each text in the value.
void VisitTexts(const Value& value, const std::function<void(const std::string&)>& visit) {
    if (value.isText()) visit(value.asText());
    for (const Value& element : value.asList()) VisitTexts(element, visit);
    for (const auto& [name, member] : value.asRecord()) VisitTexts(member, visit);
}

// The other bundles whose files are named by this one's scenes and templates.
Value::List FindDependencies(const Part& part, const std::map<std::string, std::string>& owners) {
    std::set<std::string> names;
    for (const auto& [path, bytes] : part.files) {
        if (!path.ends_with(".scene") && !path.ends_with(".prefab")) continue;
        VisitTexts(engine::ReadJson(bytes), [&](const std::string& text) {
            const auto owner = owners.find(Lower(fs::path(text).replace_extension().generic_string()));
            if (owner != owners.end() && owner->second != part.name) names.insert(owner->second);
        });
    }
    return {names.begin(), names.end()};
}

// Moves the parts of a package into its bundles.
void Pack(const fs::path& target, const std::vector<std::string>& texts) {
    const fs::path manifestFile = target / "ResourcesManifest.cfg";
    const fs::path settingsFile = target / "SettingAsset.settings";
    Value manifest = engine::ReadJson(ReadBytes(manifestFile));
    Value settings = engine::ReadJson(ReadBytes(settingsFile));
    const std::string root = manifest["assetBundleLocateBasePath"].asText() + "/";
    const fs::path folder = target / "StreamingAssets/AssetBundle" / Lower(settings["GameName"].asText());
    fs::create_directories(folder);

    std::vector<Part> parts;
    std::map<std::string, std::string> owners;
    for (const std::string& text : texts) {
        parts.push_back(Take(target, text));
        for (const auto& [path, bytes] : parts.back().files)
            owners[Lower(fs::path(path).replace_extension().generic_string())] = parts.back().name;
    }
    for (const Part& part : parts) {
        const std::string bytes = engine::Bundle::Pack(root, part.files);
        WriteBytes(folder / (part.name + ".bundle"), bytes);

        Value info;
        info["assetBundleName"] = part.name;
        info["fileName"] = part.name + ".bundle";
        for (const auto& [path, content] : part.files) {
            const bool isScene = path.ends_with(".scene");
            const std::string fullPath = Lower(root + path);
            info[isScene ? "scenes" : "assets"].Add(fullPath);
            if (!isScene) continue;
            Value scene;
            scene["sceneLevelName"] = fs::path(path).stem().string();
            scene["scenePath"] = fullPath;
            manifest["sceneInfos"].Add(scene);
        }
        info["dependencies"] = FindDependencies(part, owners);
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
    if (fs::exists(target)) throw std::runtime_error(target.string() + " is there already");
    fs::copy(package, target, fs::copy_options::recursive);
    try {
        Pack(target, parts);
    } catch (...) {
        fs::remove_all(target);
        throw;
    }
}
