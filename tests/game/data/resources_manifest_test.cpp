#include "game/data/resources_manifest.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/files.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/temporary_folder.h"

using namespace game;
using namespace game::PVLibraryTarnAssetBundle;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Builder final : public Component {};
COMPONENT(Builder, "ManifestTest.Builder");

struct Manifest : testing::Test {
    TemporaryFolder folder;
    Ref<ResourcesManifest> manifest = new ResourcesManifest;

    ~Manifest() override { world::Reset(); }

    // Reads it, and answers in how many frames it was built.
    int Build(std::string_view json) {
        manifest = ResourcesManifest::Load(folder.Put("manifest.json", json));
        const RoutineHandle building =
            SceneObject::Create("Builder")->Add<Builder>()->Start(manifest->Build());
        int frames = 0;
        for (; building.running(); frames++) RunFrame();
        return frames;
    }

    // "bundle bundle path" for what holds an asset.
    std::string Find(const std::string& asset) {
        const auto [infos, path] = manifest->GetAllAssetBundleInfo(asset);
        std::string found;
        for (const auto& info : infos) found += info->assetBundleName + " ";
        return found + path;
    }
};

}  // namespace

TEST_F(Manifest, KnowsWhatLiesWhere) {
    EXPECT_EQ(Build(R"({"assetBundleInfos": [null,
        {"assetBundleName": "a", "fileName": "a.bundle", "assets": ["x/ball", "x/bed"], "dependencies": ["b.bundle", "no"]},
        {"assetBundleName": "b", "fileName": "b.bundle", "assets": ["x/ball"], "dependencies": ["c"], "crc": 4294967295},
        {"assetBundleName": "c", "scenes": ["x/yard"], "isPreload": true}],
        "sceneInfos": [{"sceneLevelName": "Yard", "scenePath": "x/yard", "extraDependencies": ["a"]}]})"),
              3);
    EXPECT_EQ(Find("x/ball"), "a b x/ball");
    EXPECT_EQ(Find("x/bal"), "");
    EXPECT_EQ(manifest->GetAssetBundleInfo("b.bundle"), manifest->GetAssetBundleInfo("b"));
    EXPECT_EQ(manifest->GetAssetBundleCRC("b"), 0xFFFFFFFF);
    EXPECT_THAT(manifest->GetAllDependencyInfos("a"), ElementsAre(manifest->GetAssetBundleInfo("b")));
    EXPECT_EQ(manifest->GetAllPreloadAssetBundleInfos().size(), 1);
    for (int i = 0; i < 2; i++) manifest->FindAssetBundleByScene("Yard", {"b"});
    EXPECT_THAT(*manifest->GetAllDependencies("c"), ElementsAre("a", "b"));

    // Its own file has all of it again; a damaged one changes nothing.
    const std::string file = folder.path / "saved.json";
    EXPECT_TRUE(manifest->SaveJson(file));
    const std::string saved = ReadFile(file).value();
    ResourcesManifest::Load(file)->SaveJson(file);
    EXPECT_EQ(ReadFile(file), saved);
    const ErrorLines errors;
    ResourcesManifest::Load(folder.Put("cut.json", saved.substr(0, 99)));
    EXPECT_THAT(errors.lines, ElementsAre(testing::HasSubstr("cut.json")));
    EXPECT_EQ(manifest->assetBundleInfos.size(), 3);
}

TEST_F(Manifest, TakesThirtyFramesAtMost) {
    for (const auto& [bundles, frames] : {std::pair(1, 1), {30, 30}, {95, 24}}) {
        Value manifestValue;
        for (int i = 0; i < bundles; i++) manifestValue["assetBundleInfos"].Add(Value::Record());
        EXPECT_EQ(Build(WriteJson(manifestValue)), frames);
    }
}

TEST_F(Manifest, GreedyOnesTakeWhatIsCalledAlike) {
    Build(
        R"({"isGreedyMode": true, "assetBundleInfos": [{"assetBundleName": "a", "assets": ["ui/btn.png", "ui/btn.dyn"]}]})");
    for (int i = 0; i < 2; i++) {
        EXPECT_EQ(Find("ui/btn"), "a ui/btn.png");
        EXPECT_EQ(Find("ui/btn.dyn2"), "a ui/btn.dyn");
        EXPECT_EQ(Find("ui/no"), "");
    }
    manifest->isGreedyMode = false;
}

TEST_F(Manifest, VariantsStandForEachOther) {
    Build(R"({"assetBundlesWithVariant": ["hero.sd", "hero.hd"], "assetBundleInfos": [
        {"assetBundleName": "hero.sd", "fileName": "hero.sd", "assets": ["x/sd/hero.png"]},
        {"assetBundleName": "hero.hd", "fileName": "hero.hd", "assets": ["x/hd/hero.png"]}],
        "variantGroups": {"data": [null, {"groupName": "size", "defaultAssets": ["x/hero.png"], "variants": [
            {"variantName": "sd", "assets": ["x/sd/hero.png"], "assetBundleNames": ["hero.sd"]},
            {"variantName": "hd", "assets": ["x/hd/hero.png"], "assetBundleNames": ["hero.hd"], "isEnable": true}]}]}})");
    const auto sd = manifest->GetAssetBundleInfo("hero.sd"), hd = manifest->GetAssetBundleInfo("hero.hd");
    EXPECT_EQ(Find("x/hero.png"), "hero.hd x/hd/hero.png");
    EXPECT_EQ(manifest->RemapAssetBundleInfo(sd), hd);
    EXPECT_FALSE(manifest->CheckValid(*sd));
    EXPECT_TRUE(manifest->CheckValid(*hd));
    manifest->variantGroups.EnableGroupVariant("sd");
    EXPECT_EQ(Find("x/hero.png"), "hero.sd x/sd/hero.png");
    EXPECT_EQ(manifest->RemapAssetBundleInfo(sd), sd);
    EXPECT_THAT(manifest->variantGroups.GetEnabledVariants(), ElementsAre("sd"));
}
