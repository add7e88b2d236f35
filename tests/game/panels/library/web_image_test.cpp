#include "game/panels/library/web_image.h"

#include <chrono>
#include <thread>

#include "engine/network/reachability.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/network/comes.h"
#include "tests/engine/network/web_server.h"
#include "tests/engine/ui/page.h"

using namespace engine;
using game::WebImage;

namespace {

class WebImageTest : public Page {
 protected:
    WebImageTest() {
        IsNetworkReachable(true);
        image = Lay<WebImage>("Image", {{0, 0}, {100, 100}}, canvas->object());
    }
    ~WebImageTest() override { IsNetworkReachable(std::nullopt); }

    std::atomic<bool> slowIsDone = false;
    WebServer server{[this](const WebServer::Request& request) -> WebServer::Answer {
        if (request.path == "/half") return {.body = Picture(64, 64, red).EncodePng().substr(0, 60)};
        if (request.path == "/small") return {.body = Picture(63, 64, red).EncodePng()};
        if (request.path == "/huge") return {.body = Picture(4096, 128, red).EncodePng()};
        if (request.path == "/slow") return {.body = Picture(64, 64, red).EncodePng(), .until = &slowIsDone};
        return {.body = Picture(64, 64, green).EncodePng()};
    }};
    WebImage* image = nullptr;
};

}  // namespace

TEST_F(WebImageTest, ShowsEveryPictureWhoseAddressIsSet) {
    std::string kept;
    image->cacheImageAction = [&](const Ref<Texture>&, const std::string& url, bool) { kept = url; };
    image->url = server.url("/slow");
    ASSERT_TRUE(Comes([&] { return !server.requests().empty(); }));
    image->url = server.url("/quick");
    ASSERT_TRUE(Comes([&] { return image->texture != nullptr; }));
    EXPECT_EQ(kept, server.url("/quick"));
    EXPECT_EQ(PixelAt(50, 50), green);
    EXPECT_EQ(PixelAt(1, 1), black) << "its corners are round";
    EXPECT_EQ(PixelAt(50, 99), green);

    const Ref<Texture> quick = image->texture;
    slowIsDone = true;
    for (int i = 0; i < 50; i++) {
        RunFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(image->texture, quick) << "an answer for an earlier address comes too late";

    image->url = server.url("/next");
    EXPECT_TRUE(Comes([&] { return image->texture != quick; }));

    // Somebody shows something else, and later the same again.
    image->url = "";
    image->texture = quick;
    RunFrame();
    image->url = server.url("/next");
    EXPECT_TRUE(Comes([&] { return image->texture != quick; }));

    image->extend({20, 0});
    EXPECT_EQ(PixelAt(5, 50), black);
    image->SetNativeSize();
    EXPECT_EQ(image->rect().size(), Vec2(84, 64));

    const Ref<Texture> next = image->texture;
    image->url = server.url("/huge");
    EXPECT_TRUE(Comes([&] { return image->texture != next; }));
    EXPECT_EQ(image->texture->size(), Vec2(2048, 64)) << "no screen shows more";
}

TEST_F(WebImageTest, ComesAlsoWhenItWasHiddenMeanwhile) {
    image->url = server.url("/slow");
    ASSERT_TRUE(Comes([&] { return !server.requests().empty(); }));
    image->object().active(false);
    RunFrame();
    slowIsDone = true;
    image->object().active(true);
    EXPECT_TRUE(Comes([&] { return image->texture != nullptr; }));
}

TEST_F(WebImageTest, KeepsItsShape) {
    image->texture = Texture::Create(Picture(100, 50, green));
    image->color = {};
    image->Radius = 0;
    EXPECT_EQ(PixelAt(50, 90), green);
    image->keepsShape = true;
    EXPECT_EQ(PixelAt(50, 90), black);
    EXPECT_EQ(PixelAt(50, 10), black);
    EXPECT_EQ(PixelAt(2, 50), green);
    EXPECT_EQ(PixelAt(98, 50), green);
}

TEST_F(WebImageTest, TriesThreeTimesAndAsksOthersFirst) {
    const ErrorLines errors;
    image->url = server.url("/half");
    EXPECT_TRUE(Comes([&] { return errors.lines.size() == 3; }));
    image->url = server.url("/small");
    EXPECT_TRUE(Comes([&] { return server.requests().size() == 6; }));
    for (int i = 0; i < 60; i++) RunFrame();
    EXPECT_EQ(server.requests().size(), 6u);
    EXPECT_EQ(errors.lines.size(), 3u) << "a small picture is none";

    image->url = "file:///etc/hostname";
    for (int i = 0; i < 90; i++) RunFrame();
    EXPECT_EQ(errors.lines.size(), 6u);
    EXPECT_FALSE(image->texture);

    const Ref<Texture> known = Texture::Create(Picture(64, 64, blue));
    image->fetchImageAction = [&](const std::string&) { return known; };
    image->url = server.url("/known");
    RunFrame();
    EXPECT_EQ(image->texture, known);
    EXPECT_EQ(server.requests().size(), 6u);
}
