#include "engine/network/web_request.h"

#include <chrono>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/motion/routine.h"
#include "engine/network/web_stream.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "tests/engine/network/web_server.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;
using testing::HasSubstr;

namespace {

WebServer::Answer SendOn(const std::string& where) {
    return {.status = 302, .body = "elsewhere", .headers = {"Location: " + where}};
}

struct Waiter : Component {
    std::string news;

    Routine Ask(std::string url) {
        const WebRequest request({.url = url});
        co_await request;
        news = request.body();
    }
};

COMPONENT(Waiter, "Test.Waiter");

}  // namespace

TEST(WebRequest, BringsAnswersAndWhatWentWrong) {
    WebServer server([](const WebServer::Request& request) -> WebServer::Answer {
        if (request.path == "/echo") return {.body = request.body + (request.Has("X-Toy: kite") ? "!" : "?")};
        if (request.path == "/moved") return SendOn("/echo");
        if (request.path == "/round") return SendOn("/round");
        if (request.path == "/file") return SendOn("file:///etc/hostname");
        if (request.path == "/cut") return {.body = std::string(5000, 'x'), .cutAt = 2000};
        if (request.path == "/slow") return {.until = &WebServer::never};
        return {.status = 404, .body = "There is no such page."};
    });
    const struct {
        WebCall call;
        int status;
        std::string body, error;
    } cases[] = {
        {{.url = server.url("/echo"), .headers = {"X-Toy: kite"}, .body = "fly"}, 200, "fly!", ""},
        {{.url = server.url("/moved")}, 200, "?", ""},
        {{.url = server.url("/round"), .redirects = 3}, 0, "", "redirects"},
        {{.url = server.url("/file")}, 0, "", "rotocol"},
        {{.url = server.url("/cut")}, 200, std::string(2000, 'x'), "transfer closed"},
        {{.url = server.url("/cut"), .most = 1000}, 200, std::string(2000, 'x'), "larger than 1000"},
        {{.url = server.url("/slow"), .timeout = 0.1}, 0, "", "too long"},
        {{.url = server.url("/slow"), .silence = 0.1}, 0, "", "too long"},
        {{.url = server.url("/none")}, 404, "There is no such page.", "404"},
        {{.url = "http://127.0.0.1:1/"}, 0, "", "connect"},
        {{.url = "ftp://127.0.0.1/"}, 0, "", "no address"},
        {{.url = "folder/file"}, 0, "", "no address"},
        {{.url = ""}, 0, "", "no address"},
    };
    for (const auto& [call, status, body, error] : cases) {
        const WebRequest request(call);
        ASSERT_TRUE(request.Wait(10)) << call.url;
        EXPECT_EQ(request.body(), body) << call.url;
        EXPECT_THAT(request.error(), HasSubstr(error)) << call.url;
        EXPECT_EQ(request.error().empty(), error.empty()) << call.url << request.error();
        EXPECT_EQ(request.status(), status) << call.url;
    }
}

TEST(WebRequest, ReadsLocalFilesAtOnce) {
    const TemporaryFolder folder;
    const std::string file = folder.Put("a b%20c.txt", "kite");
    folder.Put("d e.txt", "tail");
    const std::string place = folder.path;
    const std::pair<std::string, std::string> cases[] = {
        {"file://" + file, "kite"},
        {"file:///" + file, "kite"},
        {"file://" + place + "/d%20e.txt", "tail"},
        {"file://" + place + "/none.txt", ""},
        {"file://" + place, ""},
    };
    for (const auto& [url, body] : cases) {
        const WebRequest request({.url = url});
        EXPECT_TRUE(request.done());
        EXPECT_EQ(request.body(), body) << url;
        EXPECT_EQ(request.status(), body.empty() ? 404 : 200) << url;
        EXPECT_EQ(request.error().empty(), !body.empty()) << url;
    }
}

TEST(WebRequest, IsWaitedForByRoutinesWhileTheGameGoesOn) {
    std::atomic<bool> told = false;
    WebServer server(
        [&](const WebServer::Request&) { return WebServer::Answer{.body = "kite", .until = &told}; });
    const auto waiter = SceneObject::Create("waiter")->Add<Waiter>();
    waiter->Start(waiter->Ask(server.url()));
    for (int frame = 0; waiter->news.empty() && frame < 5000; frame++) {
        RunFrame();
        if (frame == 5) told = true;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(waiter->news, "kite");
}

TEST(WebRequest, HoldsUpNeitherWhoCancelsItNorTheEndOfTheProgram) {
    WebServer server([](const WebServer::Request& request) {
        return WebServer::Answer{.body = std::string(request.path == "/half" ? 99000 : 0, 'x'),
                                 .until = &WebServer::never};
    });
    for (const char* path : {"/none", "/half"}) {
        const WebRequest request({.url = server.url(path)});
        EXPECT_FALSE(request.Wait(0.1));
        EXPECT_EQ(request.body(), "");
        request.Cancel();
        EXPECT_TRUE(request.Wait(10));
        EXPECT_NE(request.error(), "");
    }

    const auto leave = [&] {
        for (const char* path : {"/none", "/half"}) WebRequest({.url = server.url(path)});
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        std::exit(3);
    };
    testing::GTEST_FLAG(death_test_style) = "threadsafe";
    EXPECT_EXIT(leave(), testing::ExitedWithCode(3), "");
}

TEST(WebStream, IsReadPieceByPieceFromAnyByteOn) {
    std::string file;
    for (int i = 0; i < 3'000'000; i++) file += static_cast<char>(i * 7 % 251);
    WebServer server([&](const WebServer::Request& request) {
        WebServer::Answer answer = WebServer::Serve(request, file);
        answer.headers.push_back("X-Version: 5");
        return answer;
    });
    WebStream answer({.url = server.url(), .from = 1000, .plain = true});
    EXPECT_EQ(answer.status(), 206);
    EXPECT_EQ(answer.length(), 2'999'000);
    EXPECT_EQ(answer.header("x-version"), "5");
    EXPECT_EQ(answer.header("none"), "");
    std::string got;
    std::array<char, 4168> buffer;
    while (size_t count = answer.Read(buffer)) got.append(buffer.data(), count);
    EXPECT_TRUE(got == file.substr(1000));
    EXPECT_TRUE(server.requests()[0].Has(" HTTP/1.0\r\n"));
}
