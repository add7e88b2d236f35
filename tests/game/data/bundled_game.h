// A small game whose content lies in bundles, as a test lays it down.
#pragma once

#include <chrono>
#include <filesystem>
#include <map>
#include <string>

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/checksum.h"
#include "engine/base/utf8.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/storage/bundle.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"
#include "game/data/asset_bundle_helper.h"
#include "game/data/asset_bundle_manager.h"
#include "game/data/downloader.h"
#include "game/foundation/setting_asset.h"
#include "tests/engine/temporary_folder.h"

struct BundledGame : testing::Test {
    using Manager = game::PVLibraryTarnAssetBundle::AssetBundleManager;
    using Logger = game::PVLibraryTarnAssetBundle::Logger;
    using ErrorCode = game::PVLibraryTarnAssetBundle::ErrorCode;
    using Files = std::map<std::string, std::string>;

    TemporaryFolder folder;
    const std::filesystem::path package = folder.path / "package";
    // Where the game keeps its bundles.
    const std::filesystem::path kept = folder.path / "data/AssetBundle/kitetale";

    BundledGame() {
        folder.Put("package/SettingAsset.settings", "{}");
        engine::DataFolder::Open(folder.path / "data");
        engine::Preferences::Open(folder.path / "data/preferences.json");
        engine::Resources::Open(package);
        engine::Scenes::CreateEmpty("Start");
    }
    ~BundledGame() override {
        settings()->isLoadFromAssetBundle = false;
        Manager::AssetBundleDelegates::OnClickRetry = {};
        Logger::ErrorCode = ErrorCode::None;
        game::PVLibraryTarnAssetBundle::BaseDownloader::ClearAllDownloads();
        game::PVLibraryTarnAssetBundle::AssetBundleHelper::UnloadAllAssetBundles();
        engine::world::Reset();
        engine::Preferences::Open({});  // its folder goes
    }

    static engine::Ref<game::SettingAsset> settings() { return game::SettingReader::ScriptableObject(); }

    // Lays a bundle into the package and lists it in the manifest.
    void Pack(const std::string& name, const Files& files, const engine::Value::List& dependencies = {}) {
        const std::string root = "Assets/Game/KiteTale/";
        const std::string bytes = engine::Bundle::Pack(root, files);
        folder.Put("package/StreamingAssets/AssetBundle/kitetale/" + name, bytes);
        engine::Value info;
        info["assetBundleName"] = name;
        info["fileName"] = name;
        info["dependencies"] = dependencies;
        info["crc"] = int64_t{engine::Crc32(bytes)};
        info["size"] = static_cast<int64_t>(bytes.size());
        for (const auto& [path, content] : files) {
            const std::string full = engine::Lower(root + path);
            const bool isScene = path.ends_with(".scene");
            info[isScene ? "scenes" : "assets"].Add(full);
            if (!isScene) continue;
            engine::Value scene;
            scene["sceneLevelName"] = std::filesystem::path(path).stem().string();
            scene["scenePath"] = full;
            manifest["sceneInfos"].Add(scene);
        }
        manifest["assetBundleInfos"].Add(info);
    }

    // Begins the game, and waits until it is ready or has failed.
    engine::Ref<Manager> Launch() {
        manifest["assetBundleLocateBasePath"] = "Assets/Game/KiteTale";
        folder.Put("package/ResourcesManifest.cfg", engine::WriteJson(manifest));
        engine::Resources::Open(package);
        return Begin();
    }
    // The same with a package that is open already.
    static engine::Ref<Manager> Begin() {
        settings()->GameName = "KiteTale";
        settings()->isLoadFromAssetBundle = true;
        const engine::Ref<Manager> manager = Manager::Instance();
        Wait([&] { return manager->WaitForLaunch(); });
        return manager;
    }

    template <class Question>
    static void Wait(Question question) {
        const auto start = std::chrono::steady_clock::now();
        while (!question() && std::chrono::steady_clock::now() - start < std::chrono::seconds(20))
            engine::RunFrame();
        EXPECT_TRUE(question());
    }

    engine::Value manifest;
};
