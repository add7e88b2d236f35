#include "game/data/http_web_request_downloader.h"

#include <array>
#include <optional>
#include <stdexcept>

#include <fmt/core.h>

#include "engine/base/background.h"
#include "engine/network/web_stream.h"
#include "game/data/growing_file.h"

namespace game::PVLibraryTarnAssetBundle {

namespace {

std::string Mismatch(int64_t length, int64_t size) {
    return fmt::format("HttpWebRequestDownloader length {} mismatch to {}", length, size);
}

}  // namespace

void HttpWebRequestDownloader::Start(Attempt attempt) {
    auto self = std::static_pointer_cast<HttpWebRequestDownloader>(shared_from_this());
    stop_ = RunInBackground([self, attempt](const std::stop_token& stop) { self->Run(attempt, stop); });
}

void HttpWebRequestDownloader::Run(Attempt attempt, const std::stop_token& stop) {
    try {
        const int64_t length = Downloading(attempt, stop);
        const int64_t size = info.assetBundleInfo->size();
        if (length != size) throw std::runtime_error(Mismatch(length, size));
        Finish(attempt, RequestStatus::Success);
    } catch (const std::exception& error) {
        Finish(attempt, RequestStatus::Failed, error.what());
    }
}

int64_t HttpWebRequestDownloader::Downloading(Attempt attempt, const std::stop_token& stop) {
    AssetBundleInfo& bundle = *info.assetBundleInfo;
    GrowingFile writer(info.savePath);
    int64_t length = writer.length();
    if (bundle.size() > 0 && length > bundle.size()) length = 0;
    // The last byte is fetched again, so that there is always something to ask for.
    if (length > 0) length--;

    WebCall call{.url = info.url, .from = length, .plain = true};
    std::optional<WebStream> answer(std::in_place, call, stop);
    constexpr int whole = 200, part = 206, noSuchPart = 416;
    if (answer->status() == noSuchPart && length > 0) {
        call.from = 0;
        answer.emplace(call, stop);
    }
    if (answer->status() == whole)
        length = 0;
    else if (answer->status() != part)
        throw std::runtime_error(fmt::format("the server answered {}", answer->status()));

    if (bundle.size() == 0 && answer->length() > 0) bundle.size(length + answer->length());
    writer.Open(length);
    std::array<char, ReadBufferSize> buffer;
    size_t count = 0;
    do {
        if (!Received(attempt, length)) throw std::runtime_error("it was stopped");
        count = answer->Read(buffer);
        writer.Write(std::span(buffer).first(count));
        length += static_cast<int64_t>(count);
    } while (count > 0 && (bundle.size() == 0 || length <= bundle.size()));
    writer.Close();
    // An answer that told no length has its own.
    if (bundle.size() == 0) bundle.size(length);
    if (length > bundle.size()) writer.Delete();
    return length;
}

}  // namespace game::PVLibraryTarnAssetBundle
