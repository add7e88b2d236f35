// The way of bundles: from the package to the game's folder, and from there into the game.
#include <cstdlib>
#include <thread>

#include <gmock/gmock.h>

#include "engine/base/files.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/data_file.h"
#include "game/data/resources_manager.h"
#include "game/data/scene_manager.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/network/web_server.h"
#include "tests/game/data/bundled_game.h"

using namespace game;
using namespace game::PVLibraryTarnAssetBundle;
using testing::AnyOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
namespace fs = std::filesystem;

namespace {

struct Bundles : BundledGame {
    // Nowhere on this machine is it any more.
    void Remove(const std::string& bundle) const {
        fs::remove(package / "StreamingAssets/AssetBundle/kitetale" / bundle);
        fs::remove(kept / bundle);
    }
};

std::string TextOf(const Ref<DataFile>& file) { return file ? file->bytes : "none"; }
std::string Load(std::string_view path) { return TextOf(ResourcesManager::Load<DataFile>(path)); }

// What a promise came to.
std::string Outcome(const Promise<Ref<DataFile>>& promise) {
    std::string outcome = "open";
    promise.Then([&](const Ref<DataFile>& file) { outcome = TextOf(file); },
                 [&](const std::string& why) { outcome = why; });
    return outcome;
}

class Lazy final : public Component {
 public:
    void OnFrame() override { std::this_thread::sleep_for(std::chrono::milliseconds(17)); }
};
COMPONENT(Lazy, "BundlesTest.Lazy");

struct Ended {
    bool done = false;
    std::string why;
};

Routine LoadScene(std::string scene, std::shared_ptr<Ended> ended) {
    try {
        co_await SceneManager::LoadSceneAsync(scene);
    } catch (const std::exception& error) {
        ended->why = error.what();
    }
    ended->done = true;
}

}  // namespace

TEST_F(Bundles, AnswerWhatThePackageHasNot) {
    folder.Put("package/Contents/Both.txt", "packaged");
    Pack("toys",
         {{"Contents/Both.txt", "bundled"}, {"Contents/Ball.txt", "a ball"}, {"Contents/Kept.txt", "!"}});
    manifest["resourcesAssets"].Add("contents/kept.txt");
    EXPECT_EQ(Load("Contents/Ball.txt"), "none") << "nothing is ready";
    Launch();
    EXPECT_EQ(Load("Contents/Both.txt"), "packaged");
    EXPECT_EQ(Load("Assets/Game/KiteTale/Contents/Both.txt"), "packaged");
    EXPECT_EQ(Load("Contents/Ball.txt"), "a ball");
    EXPECT_EQ(Load("Assets/Game/KiteTale/Contents/Ball.txt"), "a ball");
    EXPECT_EQ(Load("Contents/Kept.txt"), "none");
    EXPECT_EQ(TextOf(ResourcesManager::TryLoad<DataFile>("Contents/Ball.txt")), "a ball");
    EXPECT_EQ(Outcome(ResourcesManager::LoadPromise<DataFile>("Contents/Ball.txt")), "a ball");
    EXPECT_EQ(Outcome(ResourcesManager::LoadPromise<DataFile>("")), "asset path is NullOrEmpty");
    EXPECT_EQ(Outcome(ResourcesManager::LoadPromise<DataFile>("No.txt")),
              "can NOT find asset's assetbundles:assets/game/kitetale/no.txt");

    const ErrorLines errors;
    EXPECT_FALSE(ResourcesManager::Load<ResourcesManifest>("Contents/Ball.txt"));
    EXPECT_THAT(errors.lines,
                ElementsAre("缓存的Contents/"
                            "Ball.txt资源类型DataFile和传入的资源类型ResourcesManifest不匹配，将返回nul"
                            "l"));
    EXPECT_EQ(Load("Contents/Ball.txt"), "a ball");
}

TEST_F(Bundles, WhatEveryPageAsksForStaysLoaded) {
    const auto page = [&](std::string_view asked) {
        ResourcesManager::LeavePage();
        Resources::ReleaseUnused();
        const std::string found = asked.empty() ? "" : Load(asked);
        ResourcesManager::ForgetLastPage();
        Resources::ReleaseUnused();
        return found;
    };
    folder.Put("package/A.txt", "first");
    Resources::Open(package);
    EXPECT_EQ(page("A.txt"), "first");
    folder.Put("package/A.txt", "second");
    for (int i = 0; i < 3; i++) EXPECT_EQ(page("A.txt"), "first");
    page("");
    EXPECT_EQ(page("A.txt"), "second") << "the page between did not ask for it";
}

TEST_F(Bundles, WhatIsDamagedIsTakenFromThePackageAgain) {
    Pack("a", {{"Contents/A.txt", "a"}}, {"b"});
    Pack("b", {{"Contents/B.txt", "b"}});
    Pack("c", {{"Contents/C.txt", "c"}});
    const auto manager = Launch();
    const std::string whole = ReadFile(kept / "a").value();
    folder.Put("data/AssetBundle/kitetale/a", "damaged");
    fs::remove(kept / "b");
    const ErrorLines errors;
    EXPECT_EQ(TextOf(manager->LoadAsset<DataFile>("assets/game/kitetale/contents/a.txt")), "a");
    EXPECT_THAT(errors.lines, ElementsAre(HasSubstr("Crc不匹配: " + (kept / "a").string())));
    EXPECT_EQ(ReadFile(kept / "a"), whole);

    // When that is damaged too, nothing is left for a download to go on from.
    AssetBundleHelper::UnloadAllAssetBundles();
    folder.Put("data/AssetBundle/kitetale/a", "damaged");
    folder.Put("package/StreamingAssets/AssetBundle/kitetale/a", "damaged");
    EXPECT_FALSE(manager->LoadAsset<DataFile>("assets/game/kitetale/contents/a.txt"));
    EXPECT_FALSE(fs::exists(kept / "a"));

    // Of one that the package has not, the beginning stays for the next download, and damage goes.
    const std::string last = ReadFile(kept / "c").value();
    fs::remove(package / "StreamingAssets/AssetBundle/kitetale/c");
    folder.Put("data/AssetBundle/kitetale/c", last.substr(0, 20));
    EXPECT_FALSE(manager->LoadAsset<DataFile>("assets/game/kitetale/contents/c.txt"));
    EXPECT_TRUE(fs::exists(kept / "c"));
    folder.Put("data/AssetBundle/kitetale/c", last.substr(1) + "!");
    EXPECT_FALSE(manager->LoadAsset<DataFile>("assets/game/kitetale/contents/c.txt"));
    EXPECT_FALSE(fs::exists(kept / "c"));
}

TEST_F(Bundles, NamesOfAManifestStayInTheFolder) {
    const fs::path precious = folder.Put("precious/drawing.png", "a house");
    for (const std::string& name :
         {std::string("../../../precious/x"), precious.string(), std::string(300, 'x'),
          std::string(300, 'x') + "/y", std::string("..\0/x", 5)}) {
        Value info;
        info["assetBundleName"] = "evil";
        info["fileName"] = name;
        info["assets"].Add("assets/game/kitetale/evil.txt");
        manifest["assetBundleInfos"].Add(info);
    }
    Pack("good", {});
    EXPECT_TRUE(Launch()->isReady);
    EXPECT_TRUE(fs::exists(kept / "good"));
    EXPECT_EQ(TextOf(ResourcesManager::TryLoad<DataFile>("evil.txt")), "none");
    EXPECT_EQ(ReadFile(precious), "a house");
}

TEST_F(Bundles, OldOnesGoAndAllComeHoweverSlowTheMachineIs) {
    folder.Put("data/AssetBundle/kitetale/sub/old", "from an earlier run");
    Pack("sub/a", {});
    Pack("sub/b", {});
    SceneObject::Create("Lazy")->Add<Lazy>();
    EXPECT_TRUE(Launch()->isReady);
    EXPECT_TRUE(fs::exists(kept / "sub/a") && fs::exists(kept / "sub/b"));
    EXPECT_FALSE(fs::exists(kept / "sub/old"));
}

TEST_F(Bundles, AStartWithAnErrorAsksWhetherToTryAgain) {
    for (const bool again : {true, false}) {
        int asked = 0;
        Manager::AssetBundleDelegates::OnClickRetry = [&](const std::function<void(bool)>& answer) {
            asked++;
            answer(again);
        };
        Logger::LogError(ErrorCode::NotFound, "something is missing");
        const auto manager = Launch();
        EXPECT_EQ(asked, 1);
        EXPECT_EQ(manager->isReady, again);
        EXPECT_EQ(manager->isFailed, !again);
        world::Reset();
    }
}

TEST_F(Bundles, APromiseOfWhatCantBeHadAsksAndEnds) {
    Pack("far", {{"Contents/Far.txt", "far"}});
    const auto manager = Launch();
    Remove("far");
    int asked = 0;
    Manager::AssetBundleDelegates::OnClickRetry = [&](const std::function<void(bool)>& answer) {
        answer(++asked < 2);
    };
    const auto promise = ResourcesManager::LoadPromise<DataFile>("Contents/Far.txt");
    Wait([&] { return promise.done(); });
    EXPECT_FALSE(promise.value());
    EXPECT_EQ(asked, 2);
}

TEST_F(Bundles, WhatIsMissingIsFetchedUntilItIsWhole) {
    Pack("far", {{"Contents/Fetched.txt", "fetched"}}, {"near"});
    Pack("near", {});
    Launch();
    std::map<std::string, std::string> served;
    for (const std::string& name : {std::string("far"), std::string("near")}) {
        served[name] = ReadFile(kept / name).value();
        Remove(name);
    }
    std::atomic<int> asked = 0;
    WebServer server([&](const WebServer::Request& request) -> WebServer::Answer {
        if (request.path == "/film") return {.body = "slow", .until = &WebServer::never};
        std::string bytes = served.at(fs::path(request.path).filename());
        if (asked++ == 0) bytes.back() ^= 1;
        return {.body = bytes};
    });
    settings()->LocalBaseUrl = server.url("");
    // While others run, all that has come is remembered.
    BaseDownloader::DownloadAsync({std::make_shared<AssetBundleInfo>(), kept / "film", server.url("/film")});
    const auto promise = ResourcesManager::LoadPromise<DataFile>("Contents/Fetched.txt");
    Wait([&] { return promise.done(); });
    EXPECT_EQ(Outcome(promise), "fetched");
    EXPECT_EQ(asked, 3);
    settings()->LocalBaseUrl = "";
}

TEST_F(Bundles, ScenesComeFromThemOrFromThePackage) {
    folder.Put("package/Scenes/Packaged.scene", R"([{"name": "Packaged"}])");
    Pack("yard", {{"Scenes/Yard.scene", R"([{"name": "Swing"}])"}}, {"toys"});
    Pack("toys", {});
    Pack("lost", {{"Scenes/Lost.scene", "[]"}});
    Pack("night.off", {{"Scenes/Night.scene", "[]"}});
    manifest["assetBundlesWithVariant"].Add("night.off");
    const auto manager = Launch();
    Remove("lost");
    Remove("night.off");

    const struct {
        std::string scene, object, why;
    } cases[] = {{"Yard", "Swing", ""},
                 {"Packaged", "Packaged", ""},
                 {"Lost", "Packaged", "the scene Lost can't be loaded"},
                 {"Night", "Packaged", "the scene Night can't be loaded"},
                 {"Nowhere", "Packaged", "the scene Nowhere can't be loaded"}};
    for (const auto& [scene, object, why] : cases) {
        const auto ended = std::make_shared<Ended>();
        manager->Start(LoadScene(scene, ended));
        Wait([&] { return ended->done; });
        EXPECT_EQ(ended->why, why);
        EXPECT_TRUE(Scenes::Find(object)) << scene;
    }

    bool told = false;
    AsyncSceneLoadOperation::Create("", LoadSceneMode::Single)->completed([&](auto&) { told = true; });
    EXPECT_TRUE(told);
}
