/*
 * Runs WebRequestDownload against a local WebServer and checks the error code and the files left
 * on disk. Fetch starts a download, waits for its end and returns the code. Unfinished data lives
 * in a ".download" file beside the target, and the target is replaced only by a whole download.
 * Later fetches in a test build on the files that earlier ones left, so their order matters.
 */
#include "game/spare/data/web_request_download.h"

#include <chrono>
#include <filesystem>
#include <thread>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "tests/engine/network/web_server.h"
#include "tests/engine/temporary_folder.h"

using namespace game;
using Code = WebRequestDownload::ErrorCodeEnum;
using testing::ElementsAre;

namespace {

const std::string film(20'000, 'f');

struct WebDownloads : testing::Test {
    // Must stay ahead of target and part, which are initialized from its path.
    TemporaryFolder folder;
    const std::string target = folder.path / "films/a kite #1", part = target + ".download";

    // Says how it ended.
    Code Fetch(const WebServer& server, const std::function<void(WebRequestDownload&)>& onUpdate = {}) {
        // The update callback captures locals by reference, so Fetch waits for the end before it
        // returns. The wait is 10,000 sleeps of at least 1 ms, some ten seconds, after which the
        // test fails instead of hanging.
        const auto download = std::make_shared<WebRequestDownload>(server.url("/"));
        const auto update = [&](WebRequestDownload& running, int64_t, float, float progress) {
            // Progress may stand still within one download but must not fall.
            EXPECT_GE(progress, lastProgress);
            lastProgress = progress;
            if (onUpdate) onUpdate(running);
        };
        lastProgress = 0;
        download->Start(folder.path / "films", "a kite #1", 0, update);
        for (int i = 0; i < 10'000 && !download->isDone(); i++)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        EXPECT_TRUE(download->isDone());
        return download->errorCode();
    }

    float lastProgress = 0;
};

}  // namespace

TEST_F(WebDownloads, GoOnWhereTheyWereInterrupted) {
    std::string date = "Sun, 06 Nov 1994 08:49:37 GMT", content = film;
    std::atomic<size_t> cutAt = 10'000;
    // The handler captures date, content and cutAt by reference, so changing them between fetches
    // changes what the server offers. A request that names the current date gets 304 and no
    // content.
    WebServer server([&](const WebServer::Request& request) {
        if (request.Has("If-Modified-Since: " + date)) return WebServer::Answer{.status = 304};
        WebServer::Answer answer = WebServer::Serve(request, content);
        answer.headers.push_back("Last-Modified: " + date);
        answer.cutAt = cutAt;
        return answer;
    });
    folder.Put("films/a kite #1", "old");
    EXPECT_EQ(Fetch(server), Code::UnmatchedLength);
    EXPECT_EQ(ReadFile(target), "old") << "half a file has taken the place of a whole one";
    // The part holds the 10,000 bytes that arrived, followed by a tail of 32 characters.
    EXPECT_EQ(ReadFile(part), film.substr(0, 10'000) + "00000000000000629197085770000000");

    cutAt = std::string::npos;
    EXPECT_EQ(Fetch(server), Code::None);
    EXPECT_EQ(lastProgress, 1);
    EXPECT_TRUE(ReadFile(target) == film);
    EXPECT_FALSE(std::filesystem::exists(part));
    std::vector<size_t> asks;
    for (const WebServer::Request& request : server.requests()) asks.push_back(request.from);
    // The last request starts at 10,000, the length of the data without the tail, so the first
    // half is not fetched twice.
    EXPECT_THAT(asks, ElementsAre(0, 0, 10'000));

    // The server has another file by now.
    cutAt = 10'000;
    EXPECT_EQ(Fetch(server), Code::UnmatchedLength);
    cutAt = std::string::npos;
    // The part on disk now belongs to the older date, so its bytes must not be joined to the new
    // content.
    date = "Mon, 07 Nov 1994 08:49:37 GMT";
    content = "new";
    EXPECT_EQ(Fetch(server), Code::None);
    EXPECT_EQ(ReadFile(target), "new");

    // A part whose end can't be read is no part.
    folder.Put("films/a kite #1.download", std::string(100, 'x'));
    EXPECT_EQ(Fetch(server), Code::None);
    EXPECT_EQ(ReadFile(target), "new");
}

TEST_F(WebDownloads, TellWhyTheyFail) {
    for (const auto& [status, code] :
         {std::pair(404, Code::NotFound), std::pair(403, Code::Forbidden), std::pair(500, Code::NoResponse),
          std::pair(200, Code::UnmatchedLength)}) {
        // The 200 answer has neither body nor headers, and is a failure too.
        WebServer server([&](const WebServer::Request&) { return WebServer::Answer{.status = status}; });
        EXPECT_EQ(Fetch(server), code) << status;
        EXPECT_FALSE(std::filesystem::exists(target)) << status;
        EXPECT_FALSE(std::filesystem::exists(part)) << status;
    }
}

TEST_F(WebDownloads, CanBeEndedWhileTheyRun) {
    // The answer is held open, so a download ends here only because the callback calls Cancel or
    // Abort.
    WebServer server([&](const WebServer::Request&) {
        return WebServer::Answer{.body = film,
                                 .headers = {"Last-Modified: Sun, 06 Nov 1994 08:49:37 GMT"},
                                 .until = &WebServer::never};
    });
    EXPECT_EQ(Fetch(server, [](WebRequestDownload& running) { running.Cancel(); }), Code::Cancel);
    // More than the 32 characters of the tail means that some of the film was kept for later.
    EXPECT_GT(std::filesystem::file_size(part), 32);
    EXPECT_EQ(Fetch(server, [](WebRequestDownload& running) { running.Abort(); }), Code::Abort);
}
