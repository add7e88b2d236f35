#include "game/data/downloader.h"

#include <chrono>
#include <thread>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/network/web_server.h"
#include "tests/engine/temporary_folder.h"
#include "tests/game/data/bundled_game.h"

using namespace game::PVLibraryTarnAssetBundle;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

std::string SomeBytes(size_t count) {
    std::string bytes;
    for (size_t i = 0; i < count; i++) bytes += static_cast<char>(i * 31 % 251);
    return bytes;
}

const std::string wholeFile = SomeBytes(20'000);

struct Downloads : testing::Test {
    TemporaryFolder folder;
    std::string savePath = folder.path / "new folder" / "toys";

    Downloads() { Resources::Open(folder.Put("package/SettingAsset.settings", "{}").parent_path()); }
    ~Downloads() override { BaseDownloader::ClearAllDownloads(); }

    BaseDownloader::Job Queue(std::string url, int64_t size = static_cast<int64_t>(wholeFile.size())) {
        const auto info = std::make_shared<AssetBundleInfo>();
        info->size(size);
        return BaseDownloader::DownloadAsync({info, savePath, std::move(url)});
    }

    // Runs frames until it holds, for ten seconds at most.
    static bool Soon(const std::function<bool()>& holds) {
        for (int frame = 0; frame < 10'000; frame++) {
            BaseDownloader::UpdateAll();
            if (holds()) return true;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return false;
    }
    static bool Ends(const BaseDownloader::Job& job) {
        return Soon([&] { return job->isDone(); }) && Soon([] { return !BaseDownloader::Working(); });
    }

    std::string saved() const { return ReadFile(savePath).value_or("no file"); }
};

}  // namespace

TEST_F(Downloads, FetchWhatIsMissingOfAFile) {
    WebServer server([](const WebServer::Request& request) {
        WebServer::Answer answer = WebServer::Serve(request, wholeFile);
        if (request.path == "/whole") answer = {.body = wholeFile};
        if (request.path == "/unknown") answer.length = "";
        return answer;
    });
    const size_t all = wholeFile.size();
    const struct {
        std::string what, path, before;
        int64_t size;
        // The byte from which on each request asks.
        std::vector<size_t> from;
    } cases[] = {
        {"nothing yet", "/", "", 20'000, {0}},
        {"one byte", "/", wholeFile.substr(0, 1), 20'000, {0}},
        {"the beginning", "/", wholeFile.substr(0, 1000), 20'000, {999}},
        {"everything", "/", wholeFile, 20'000, {all - 1}},
        {"more than there is", "/", wholeFile + "tail", 20'000, {0}},
        {"more than there is, and nobody knows it", "/", wholeFile + "tail", 0, {all + 3, 0}},
        {"the beginning, but all of it comes again", "/whole", wholeFile.substr(0, 1000), 20'000, {999}},
        {"nothing, and nobody knows how much there is", "/unknown", "", 0, {0}},
    };
    for (const auto& [what, path, before, size, from] : cases) {
        const size_t asked = server.requests().size();
        folder.Put("new folder/toys", before);
        const auto job = Queue(server.url(path), size);
        ASSERT_TRUE(Ends(job)) << what;
        EXPECT_EQ(job->status(), RequestStatus::Success) << what << ": " << job->error();
        EXPECT_TRUE(saved() == wholeFile) << what;
        EXPECT_EQ(job->downloadedBytes(), all) << what;
        EXPECT_EQ(job->progress(), 1) << what;
        std::vector<size_t> asks;
        for (const WebServer::Request& request : server.requests()) asks.push_back(request.from);
        EXPECT_EQ(std::vector(asks.begin() + static_cast<std::ptrdiff_t>(asked), asks.end()), from) << what;
    }
}

TEST_F(Downloads, TellWhatFailsAndKeepOnlyWhatBelongsToTheFile) {
    WebServer server([](const WebServer::Request& request) -> WebServer::Answer {
        if (request.path == "/missing") return {.status = 404, .body = "There is no such page."};
        if (request.path == "/broken") return {.status = 500, .body = "Sorry."};
        if (request.path == "/short") return {.body = wholeFile.substr(0, 5000)};
        if (request.path == "/long") return {.body = wholeFile + "tail"};
        return {.body = wholeFile, .cutAt = 7000};
    });
    const struct {
        std::string url, error, left;
    } cases[] = {
        {server.url("/missing"), "the server answered 404", "no file"},
        {server.url("/broken"), "the server answered 500", "no file"},
        {server.url("/short"), "HttpWebRequestDownloader length 5000 mismatch to 20000",
         wholeFile.substr(0, 5000)},
        {server.url("/long"), "HttpWebRequestDownloader length 20004 mismatch to 20000", "no file"},
        {server.url("/cut"), "transfer closed", wholeFile.substr(0, 7000)},
        {"http://127.0.0.1:1/", "connect", "no file"},
        {savePath, "no address", "no file"},
    };
    for (const auto& [url, error, left] : cases) {
        const ErrorLines errors;
        std::filesystem::remove(savePath);
        const auto job = Queue(url);
        std::string told;
        job->completed.push_back([&](const auto& ended) { told = ended->error(); });
        ASSERT_TRUE(Ends(job)) << url;
        EXPECT_EQ(job->status(), RequestStatus::Failed) << url;
        EXPECT_THAT(told, HasSubstr(error)) << url;
        EXPECT_TRUE(saved() == left) << url << " left " << saved().size() << " bytes";
        EXPECT_THAT(errors.lines, ElementsAre("Unable to download " + url + " with error " + told));
    }
}

TEST_F(Downloads, RunFourAtOnceInTheirOrder) {
    std::atomic<bool> first = false, others = false;
    WebServer server([&](const WebServer::Request& request) {
        return WebServer::Answer{.body = wholeFile, .until = request.path == "/0" ? &first : &others};
    });
    std::vector<BaseDownloader::Job> jobs;
    std::string ended;
    for (int i = 0; i < 6; i++) {
        savePath = folder.path / std::to_string(i);
        jobs.push_back(Queue(server.url("/" + std::to_string(i))));
        jobs.back()->completed.push_back([&ended, i](const auto&) { ended += std::to_string(i); });
    }
    EXPECT_EQ(Queue(jobs[5]->info.url), jobs[5]) << "the same is fetched twice";
    BaseDownloader::UpdateAll();
    for (int i = 0; i < 6; i++)
        EXPECT_EQ(jobs[i]->status(), i < 4 ? RequestStatus::Progressing : RequestStatus::Wait) << i;
    ASSERT_TRUE(Soon([&] { return server.mostAtOnce() == 4; }));
    first = true;
    ASSERT_TRUE(Soon([&] { return jobs[4]->status() != RequestStatus::Wait; }));
    EXPECT_EQ(ended, "0");
    BaseDownloader::DownloadAsync(jobs[0]->info,
                                  [&](const auto& job) { ended += job == jobs[0] ? "!" : "?"; });
    EXPECT_EQ(ended, "0!") << "who comes late hears nothing";
    EXPECT_EQ(jobs[5]->status(), RequestStatus::Wait);
    EXPECT_EQ(BaseDownloader::TotalSize(), 120'000);
    others = true;
    ASSERT_TRUE(Soon([&] { return ended.size() == 7; }));
    EXPECT_EQ(BaseDownloader::TotalDownloadedBytes(), 120'000);
    EXPECT_EQ(server.mostAtOnce(), 4);
    BaseDownloader::UpdateAll();
    EXPECT_EQ(BaseDownloader::TotalDownloadedBytes(), 0) << "finished ones are remembered for ever";
}

TEST_F(Downloads, CanBeStoppedAndStartedAgain) {
    std::atomic<bool> whole = false;
    WebServer server([&](const WebServer::Request& request) {
        WebServer::Answer answer = WebServer::Serve(request, wholeFile);
        answer.until = &whole;
        return answer;
    });
    const auto job = Queue(server.url());
    const auto hasBegun = [&] { return job->downloadedBytes() > 0; };
    ASSERT_TRUE(Soon(hasBegun));
    job->Pause();
    EXPECT_EQ(job->status(), RequestStatus::Wait);
    // The one that is stopped may still write; the next one waits for it.
    whole = true;
    job->UnPause();
    ASSERT_TRUE(Ends(job));
    EXPECT_EQ(job->status(), RequestStatus::Success) << job->error();
    EXPECT_TRUE(saved() == wholeFile);

    whole = false;
    std::filesystem::remove(savePath);
    const auto given = Queue(server.url("/again"));
    ASSERT_TRUE(Soon([&] { return given->downloadedBytes() > 0; }));
    given->Cancel();
    EXPECT_EQ(given->status(), RequestStatus::Failed);
    whole = true;
    const auto retried = Queue(server.url("/again"));
    EXPECT_NE(retried, given) << "who asks again gets the one that failed";
    ASSERT_TRUE(Ends(retried));
    EXPECT_EQ(given->error(), "User Cancel.");
    EXPECT_EQ(retried->status(), RequestStatus::Success) << retried->error();
    EXPECT_TRUE(saved() == wholeFile);

    const auto waiting = Queue(server.url("/later"));
    BaseDownloader::ClearAllDownloads();
    EXPECT_TRUE(waiting->isDone()) << "who waits for it waits for ever";
}

struct StraightDownloads : BundledGame {
    ~StraightDownloads() override {
        settings()->ResLoadFrom = game::SettingAsset::WebResLoadFrom::LocalServer;
    }
};

TEST_F(StraightDownloads, GiveCheckedBundles) {
    Pack("toys", {{"Contents/kite.txt", "kite"}});
    const auto manager = Launch();
    const std::string file = package / "StreamingAssets/AssetBundle/kitetale/toys";
    WebServer server([&](const WebServer::Request& request) -> WebServer::Answer {
        if (request.path == "/none") return {.status = 404, .body = "There is no such page."};
        if (request.path == "/broken") return {.status = 500, .body = "Sorry."};
        return {.body = *ReadFile(file) + (request.path == "/damaged" ? "x" : "")};
    });
    settings()->ResLoadFrom = game::SettingAsset::WebResLoadFrom::LocalStreamingAssets;
    const auto info = manager->ResourcesManifest()->GetAssetBundleInfo("toys");
    const std::pair<std::string, std::string> cases[] = {
        {file, ""},
        {server.url("/toys"), ""},
        {server.url("/none"), "Not found:404    " + server.url("/none")},
        {server.url("/broken"), "Fail: the server answered 500"},
        {server.url("/damaged"), "Fail: what came is damaged"},
        {file + "2", "Not found:404    file://" + file + "2"},
    };
    for (const auto& [url, error] : cases) {
        game::PVLibraryTarnAssetBundle::AssetBundleHelper::DisposeAssetBundle(info, true);
        const auto job = BaseDownloader::DownloadAsync(url, "", {}, info);
        Wait([&] { return job->isDone(); });
        EXPECT_EQ(job->error(), error);
        EXPECT_EQ(job->status() == RequestStatus::Success, error.empty());
        const auto bundle = game::PVLibraryTarnAssetBundle::AssetBundleHelper::GetCachedAssetBundle(info);
        EXPECT_EQ(bool(bundle), error.empty()) << url;
        EXPECT_EQ(job->downloadedBytes() > 0, !error.starts_with("Not found:404    file")) << url;
    }
}
