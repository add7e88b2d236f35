#include "game/frame/pages/game_launch.h"

#include <algorithm>
#include <memory>
#include <optional>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/scenes.h"
#include "game/bridge/pv_native.h"
#include "game/data/asset_bundle_download_helper.h"
#include "game/data/asset_bundle_manager.h"
#include "game/data/channel_info.h"
#include "game/foundation/lru_manager.h"
#include "game/foundation/setting_asset.h"
#include "game/frame/pages/function.h"
#include "game/services/ktasc_helper.h"
#include "game/services/sc_utils.h"

namespace game {

using PVLibraryTarnAssetBundle::AssetBundleDownloadHelper;
using PVLibraryTarnAssetBundle::AssetBundleManager;

COMPONENT(GameLaunch, "GameLaunch");

namespace {

void AskToRetry(std::function<void(bool)> answer) {
    Log("GameLaunch_Retry");
    PVNative::Instance().ShowMessageBoxYesNo(
        "错误|网络错误，是否重试？", 0,
        [answer = std::move(answer)](int, const std::string& value) { answer(value == "Y"); });
}

}  // namespace

Routine GameLaunch::Launch() {
    isPrivacyPolicyCompleted = true;
    onProgressCompleted = [this] {
        isProgressCompleted = true;
        CompletedCallback();
    };
    AssetBundleManager::AssetBundleDelegates::OnClickRetry = AskToRetry;
    LRUManager::Instance().Init();
    mLaunchSceneScript = Scenes::FindFirst<LaunchSceneScript>();

    // The bar rises with the time: nobody knows how long it will take.
    constexpr float longest = 3.6f, partASecond = 0.25f;
    preloadRatio = 0;
    const auto bundles = AssetBundleManager::Instance();
    for (;; co_await NextFrame()) {
        preloadRatio = std::min(preloadRatio + Clock::Delta(), longest);
        mLaunchSceneScript->ProgressTo(preloadRatio * partASecond);
        if (bundles->WaitForLaunch()) break;
    }
    co_await InitSingleCoroutine();
}

Routine GameLaunch::InitSingleCoroutine() {
    PVNative& native = PVNative::Instance();
    const std::string channel = native.GetChannelName();
    Log("CHANNEL:{}", channel);
    const auto channelInfo = ChannelInfo(channel);
    Log("GameLaunch_PACKAGE_NAME:{}", channelInfo->PACKAGE_NAME);
    native.Start(channelInfo->PACKAGE_NAME);

    co_await mLaunchSceneScript->ProgressToCoroutine(0.9f);
    Log("===>{}", SettingReader::ScriptableObject()->GameName);
    co_await mLaunchSceneScript->ProgressToCoroutine(1);
    co_await RealNameAuthentication();
    co_await CheckRegion();
    onProgressCompleted();
}

Routine GameLaunch::CheckRegion() {
    PVNative& native = PVNative::Instance();
    if (native.GetChannelName() != "GOOGLE_PLAY") co_return;
    // Those who make the game can do without.
    if (SettingReader::ScriptableObject()->IsStaging) {
        const auto answer = std::make_shared<std::optional<std::string>>();
        native.ShowMessageBoxYesNo("检测国内IP|是否需要检测国内IP？", 0,
                                   [answer](int, const std::string& value) { *answer = value; });
        co_await Until([answer] { return answer->has_value(); });
        if (**answer != "Y") co_return;
    }
    SCUtils::Instance()->StartCheckMainlandIP4GooglePlay();
}

void GameLaunch::CompletedCallback() {
    if (!isProgressCompleted || !isPrivacyPolicyCompleted) return;
    InitSC::Initialize();
    Function::GotoFirstPage();
}

Routine GameLaunch::RequestPreloads() {
    const auto bundles = AssetBundleManager::Instance();
    const auto finished = std::make_shared<std::vector<std::string>>();
    const auto infos = bundles->ResourcesManifest()->GetAllPreloadAssetBundleInfos();
    for (const auto& info : infos) {
        bundles->Start(AssetBundleDownloadHelper::PreloadAssetBundleWithDependenciesCoroutine(
            info,
            [finished](const Ref<Bundle>& bundle) { finished->push_back(bundle ? bundle->name : ""); }));
    }
    while (finished->size() < infos.size()) {
        co_await NextFrame();
        OnUpdateProgress(preloadRatio * static_cast<float>(finished->size()) /
                         static_cast<float>(infos.size()));
    }
}

}  // namespace game
