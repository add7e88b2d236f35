/*
 * Fetches a bundle with one web request and builds it from the bytes in memory. Start launches
 * SendRequest as a routine of the manager, which reports the result through Finish, while Stop and
 * UpdateProgress reach the same download through the stored request. The attempt's number goes
 * along with each report, so that it can be told which try it belongs to.
 */
#include "game/data/tarn_web_request_downloader.h"

#include "game/data/asset_bundle_helper.h"
#include "game/data/asset_bundle_manager.h"

namespace game::PVLibraryTarnAssetBundle {

void TarnWebRequestDownloader::Start(Attempt attempt) {
    _request.emplace(WebCall{.url = IsAddress(info.url) ? info.url : "file://" + info.url});
    _attempt = attempt;
    AssetBundleManager::Instance()->Start(SendRequest(attempt, *_request));
}

void TarnWebRequestDownloader::Stop() {
    if (_request) _request->Cancel();
}

void TarnWebRequestDownloader::UpdateProgress() {
    if (_request) Received(_attempt, _request->received());
}

Routine TarnWebRequestDownloader::SendRequest(Attempt attempt, WebRequest request) {
    co_await request;
    // When the base class turns the report down, the routine ends without a Finish for this
    // attempt.
    if (!Received(attempt, request.received())) co_return;
    if (!request.error().empty()) {
        constexpr int notFound = 404;
        Finish(
            attempt, RequestStatus::Failed,
            request.status() == notFound ? "Not found:404    " + request.url() : "Fail: " + request.error());
        co_return;
    }

    const std::shared_ptr<AssetBundleInfo> bundle = info.assetBundleInfo;
    // Storing is an extra: without a handler an error is logged, but the bundle is still built
    // from memory.
    if (AssetBundleManager::Instance()->ResourcesManifest()->isUsingLRU) {
        if (AssetBundleDelegates::OnDownloadedAssetBundle)
            AssetBundleDelegates::OnDownloadedAssetBundle(request.body(), request.url(), bundle->fileName);
        else
            Logger::LogError(ErrorCode::NotInitialized, "LRU Module [NOT] initialized, please check!");
    }
    if (AssetBundleHelper::CreateFromMemory(bundle, request.body()))
        Finish(attempt, RequestStatus::Success);
    else
        Finish(attempt, RequestStatus::Failed, "Fail: what came is damaged");
}

}  // namespace game::PVLibraryTarnAssetBundle
