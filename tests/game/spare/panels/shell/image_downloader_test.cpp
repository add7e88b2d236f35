#include "game/spare/panels/shell/image_downloader.h"

#include <chrono>
#include <thread>

#include "tests/engine/error_lines.h"
#include "tests/engine/network/comes.h"
#include "tests/engine/network/web_server.h"
#include "tests/engine/ui/page.h"

using namespace engine;
using game::Initializer;
using game::Shell::ImageDownloader;

namespace {

class ImageDownloaderTest : public Page {
 protected:
    ImageDownloaderTest() { Initializer::InitLoader(); }

    std::atomic<bool> open = false;
    WebServer server{[this](const WebServer::Request& request) -> WebServer::Answer {
        if (request.path == "/none") return {.status = 404};
        if (request.path == "/words") return {.body = "<html>"};
        return {.body = Picture(8, 8, red).EncodePng(), .until = &open};
    }};
};

}  // namespace

TEST_F(ImageDownloaderTest, LoadsTenAtATime) {
    const auto loader = ImageDownloader::Instance();
    int shown = 0, done = 0;
    loader->OnDone.Add(
        [&](const std::string&, const Ref<Texture>& picture) { done += picture->width() == 8; });
    for (int i = 0; i < 12; i++) loader->GetOne(server.url("/slow"), [&](const Ref<Texture>&) { shown++; });
    EXPECT_TRUE(Comes([&] { return server.requests().size() == 10; }));
    for (int i = 0; i < 50; i++) {
        RunFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(server.requests().size(), 10u);
    open = true;
    EXPECT_TRUE(Comes([&] { return done == 12; }));
    EXPECT_EQ(shown, 12);
}

TEST_F(ImageDownloaderTest, GoesOnAfterWhatIsNoPicture) {
    open = true;
    const ErrorLines errors;
    const auto loader = ImageDownloader::Instance();
    std::vector<std::string> failed;
    int shown = 0, done = 0;
    loader->OnError.Add([&](const std::string& url, const std::string& error) {
        EXPECT_FALSE(error.empty());
        failed.push_back(url);
    });
    loader->OnDone.Add([&](const std::string&, const Ref<Texture>&) { done++; });
    const std::vector<std::string> urls{server.url("/first"), server.url("/none"), server.url("/words"),
                                        "file:///etc/hostname", server.url("/last")};
    loader->GetAll(urls, {[&](const Ref<Texture>&) {
                       shown++;
                       throw std::runtime_error("Nobody wants it");
                   }});
    EXPECT_TRUE(Comes([&] { return shown == 1 && done == 1 && failed.size() == 3; }));
    EXPECT_EQ(shown, 1);
    std::ranges::sort(failed);
    EXPECT_EQ(failed, (std::vector{urls[3], urls[1], urls[2]}));
}
