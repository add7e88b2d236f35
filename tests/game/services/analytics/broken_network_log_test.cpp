/*
 * Checks that messages stay in a file until their sending has ended, even across restarts and
 * damage. Open starts the log on a new object with a sender that only notes each message, a switch
 * that says whether sending may begin, and a rewrite of "old" to "new". The tests steer it through
 * ready and arrives, and compare what was sent with what is in the file. A world::Reset followed
 * by Open plays the part of a game that was killed and started again.
 */
#include "game/services/analytics/broken_network_log.h"

#include <gmock/gmock.h>

#include "engine/base/text_parts.h"
#include "engine/scene/scene_object.h"
#include "tests/game/services/analytics/statistics_server.h"

using namespace game;
using Sablecrest::BrokenNetworkLog;
using testing::ElementsAre;

namespace {

struct Post {
    std::vector<std::string> sent;
    bool arrives = true;
};

// The pointer is taken by value, so the routine keeps the Post alive while it waits, whatever
// becomes of the caller.
Routine Send(std::shared_ptr<Post> post, std::string json) {
    post->sent.push_back(std::move(json));
    co_await Until([&] { return post->arrives; });
}

class BrokenNetworkLogTest : public StatisticsServer {
 protected:
    void Open() {
        BrokenNetworkLog::Initialize(
            *SceneObject::Create("Helper"), [post = post](std::string json) { return Send(post, json); },
            [this] { return ready; },
            {[](std::string json) { return ReplaceAll(std::move(json), "old", "new"); }});
    }

    const std::shared_ptr<Post> post = std::make_shared<Post>();
    // Refers into post, which therefore has to be declared before it.
    std::vector<std::string>& sent = post->sent;
    bool ready = true;
};

}  // namespace

TEST_F(BrokenNetworkLogTest, MessagesWaitOnTheDiskUntilTheyHaveArrived) {
    ready = false;
    Open();
    BrokenNetworkLog::AddNewLog(R"({"1":"old"})");
    BrokenNetworkLog::AddNewLog(R"({"2":"风筝"})");
    ASSERT_TRUE(Comes([&] { return Saved() != "none"; }));
    // The file keeps the text as it was added. "old" becomes "new" only on the way out, as the
    // sending below shows.
    EXPECT_EQ(Saved(), "\xEF\xBB\xBF{\"1\":\"old\"}#SCJsonSplit#{\"2\":\"风筝\"}");

    // Killed while the first one is on its way.
    world::Reset();
    ready = true;
    post->arrives = false;
    Open();
    ASSERT_TRUE(Comes([&] { return !sent.empty(); }));
    Pass(3);
    EXPECT_THAT(sent, ElementsAre(R"({"1":"new"})")) << "one after the other";
    world::Reset();
    sent.clear();
    post->arrives = true;
    Open();
    // The first message never arrived, so it is still in the file and goes out once more, followed
    // by the second.
    ASSERT_TRUE(Comes([&] { return sent.size() == 2; }));
    End();
    EXPECT_EQ(Saved(), "\xEF\xBB\xBF");
}

TEST_F(BrokenNetworkLogTest, WhatCanBeReadOfADamagedFileIsSent) {
    // Five pieces: an empty one, a whole message, two stray bytes, a message cut short, and a
    // brace with a stray byte. Only the whole one may be sent.
    place.Put(
        "data/SCBrokenNetworkLog.txt",
        "\xEF\xBB\xBF#SCJsonSplit#{\"1\":1}#SCJsonSplit#\x01\x02#SCJsonSplit#{\"2\":#SCJsonSplit#{\x03}");
    Open();
    ASSERT_TRUE(Comes([&] { return !sent.empty(); }));
    Pass(2);
    EXPECT_THAT(sent, ElementsAre(R"({"1":1})"));

    // What is no file at all is set aside, and so is one that may not fit into memory.
    const std::filesystem::path file = BrokenNetworkLog::SaveFilePath();
    // First a folder takes the place of the file, then the file is stretched to 2^40 bytes. Each
    // time a new message must still get through and leave an empty file.
    for (const bool isFolder : {true, false}) {
        End();
        if (isFolder) {
            std::filesystem::remove(file);
            std::filesystem::create_directory(file);
        } else {
            constexpr uintmax_t terabyte = uintmax_t{1} << 40;
            std::filesystem::resize_file(file, terabyte);
        }
        Begin();
        Open();
        sent.clear();
        BrokenNetworkLog::AddNewLog(R"({"3":3})");
        ASSERT_TRUE(Comes([&] { return sent.size() == 1; }));
        End();
        EXPECT_EQ(Saved(), "\xEF\xBB\xBF");
    }
}

TEST_F(BrokenNetworkLogTest, TheOldestOfTooManyGo) {
    ready = false;
    Open();
    // This adds 10001 messages, from {0} to {10000}. One is too many, so {0} goes and {1} becomes
    // the first.
    for (int i = 0; i <= 10000; i++) BrokenNetworkLog::AddNewLog(fmt::format("{{{}}}", i));
    End();
    const std::string saved = Saved();
    EXPECT_TRUE(saved.starts_with("\xEF\xBB\xBF{1}#SCJsonSplit#{2}"));
    EXPECT_TRUE(saved.ends_with("{10000}"));
}
