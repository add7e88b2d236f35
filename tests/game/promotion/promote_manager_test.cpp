#include "game/promotion/promote_manager.h"

#include <filesystem>

#include "engine/base/files.h"
#include "engine/base/utf8.h"
#include "game/bridge/pv_native.h"
#include "game/foundation/crypt_utils.h"
#include "game/promotion/g.h"
#include "game/promotion/initializer.h"
#include "game/promotion/report.h"
#include "game/promotion/report_queue.h"
#include "game/promotion/video_cache.h"
#include "tests/engine/error_lines.h"
#include "tests/game/promotion/promotion_server.h"

namespace game {

using MoreGame::ReportQueue;
using MoreGame::VideoCache;
using testing::AllOf;
using testing::Contains;
using testing::Each;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

namespace {

class Promotion : public PromotionServer {
 protected:
    static Color32 ColorOf(const Ref<Texture>& texture) { return texture->Read().At(30, 30); }
};

// Everything that is logged while it stands, also what is silent.
class AllLines {
 public:
    AllLines() {
        token_ = OnLog().Add([this](LogKind, std::string_view line) { lines.emplace_back(line); });
    }
    ~AllLines() { OnLog().Remove(token_); }

    std::vector<std::string> lines;

 private:
    ListenerToken token_;
};

}  // namespace

TEST_F(Promotion, ShowsTheServersGamesAndAdverts) {
    const AllLines lines;
    PromoteManager::isPromoteLogEnabled = true;
    Answer(icons, {.body = TwoGames()});
    Answer(adverts, {.body = Advert("pic", R"({"pic": "https://example.org/kites.png"})")});
    PAVEN::MoreGame::Initializer::Init();
    const PVNative& native = PVNative::Instance();
    EXPECT_FALSE(native.IsMoreGameEnable());

    bool isEnabled = false;
    PromoteManager& manager = *PromoteManager::Instance();
    manager.OnMoreGameEntryDataFinished = [&](bool enabled) { isEnabled = enabled; };
    ASSERT_TRUE(Comes([&] { return native.IsMoreGameEnable() && native.IsPromoteInterstitialReady(); }));
    EXPECT_TRUE(isEnabled);
    EXPECT_EQ(Sent(icons)[0].body,
              R"({"channel":"A shop & more","appId":"org.example.kite","language":"EN"})");
    EXPECT_FALSE(Sent(icons)[0].Has("sign:"));
    const Value asked = ReadJson(Sent(adverts)[0].body);
    EXPECT_EQ(asked["landOrPort"], Value("LAND"));
    EXPECT_EQ(asked["udid"], Value("c0ffee-1"));
    EXPECT_EQ(asked["installList"], Value(Value::List()));

    // Both games have a picture called icon.png.
    const std::string red = server.url("/red/icon.png"), blue = server.url("/blue/icon.png");
    ASSERT_TRUE(Comes([&] { return manager.GetTexture(red) && manager.GetTexture(blue); }));
    EXPECT_EQ(ColorOf(manager.GetTexture(red)), Color32(255, 0, 0, 255));
    EXPECT_EQ(ColorOf(manager.GetTexture(blue)), Color32(0, 0, 255, 255));
    manager.GetTexture("http://127.0.0.1:1/for/c0ffee-1");
    const DisplayModel game = manager.GetRandomIcon(false);
    EXPECT_EQ(game.textureId, "icon.png");
    EXPECT_EQ(game.roundAngle, 20);
    EXPECT_NE(game.icon, nullptr);

    const auto advert = manager.GetInterstitialDisplayModel();
    ASSERT_TRUE(advert);
    EXPECT_EQ(advert->pictureId, "https://example.org/kites.png");
    EXPECT_EQ(advert->packageName, "org.kites");
    EXPECT_EQ(advert->videoSkipDelay, 2.5f);

    Report("org.kites");
    ASSERT_TRUE(ComesTo(reports));
    PromoteManager::isPromoteLogEnabled = false;
    const std::string sign = Lower(PAVEN::CryptUtils::Md5(Sent(reports)[0].body + "org.example.kite"));
    EXPECT_TRUE(Sent(reports)[0].Has("sign: " + sign));
    EXPECT_THAT(log, Contains(HasSubstr("KEY: …  <-  {\"udid\":\"…\"")));
    EXPECT_THAT(lines.lines, Contains(HasSubstr("KEY: …")));
    EXPECT_THAT(lines.lines, Contains(HasSubstr("http://127.0.0.1:1/for/…")));
    EXPECT_THAT(lines.lines, Each(AllOf(Not(HasSubstr("c0ffee-1")), Not(HasSubstr(sign)))));
}

TEST_F(Promotion, GoesOnWhateverTheServerSays) {
    const std::string wrong[] = {
        "",
        "<html>Sorry</html>",
        "null",
        "[]",
        R"({"act": 1, "data": {"appInfo": 5, "materialType": "pic"}})",
        R"({"act": "one"})",
        R"({"act": 4294967296})",
        std::string(2 << 20, ' ') + TwoGames(),
        std::string(100000, '['),
    };
    for (const char* path : {icons, adverts}) Answer(path, {.status = 500, .body = "down"});
    const PromoteManager& manager = *PromoteManager::Instance();
    size_t rounds = 1;
    for (const std::string& answer : wrong) {
        ASSERT_TRUE(ComesTo(adverts, rounds)) << answer.substr(0, 50);
        const ErrorLines errors;
        for (const char* path : {icons, adverts}) Answer(path, {.body = answer});
        Pass(9);
        ASSERT_TRUE(ComesTo(adverts, ++rounds)) << answer.substr(0, 50);
        Pass(1);
        if (!answer.empty()) {
            EXPECT_THAT(errors.lines, Not(IsEmpty())) << answer.substr(0, 50);
        }
        EXPECT_FALSE(manager.IsEntryDataReady());
        EXPECT_FALSE(PromoteManager::Instance()->isInterstitialReady());
    }
    Answer(icons, {.body = TwoGames()});
    EXPECT_TRUE(Comes([&] { return manager.IsEntryDataReady(); }));

    // This ends it for today.
    Answer(adverts, {.body = R"({"act": 0, "msg": "not here"})"});
    ASSERT_TRUE(Comes([&] { return !log.empty() && log.back().ends_with("Failed not here"); }));
    const size_t last = Sent(adverts).size();
    Pass(30);
    EXPECT_THAT(Sent(adverts), SizeIs(last));
}

TEST_F(Promotion, AsksNobodyWithoutAnAddress) {
    ServerAddresses::Instance().promotion = "";
    Report("org.kites");
    Pass(30);
    EXPECT_THAT(server.requests(), IsEmpty());
    EXPECT_FALSE(PromoteManager::Instance()->isInterstitialReady());
    EXPECT_FALSE(PromoteManager::Instance()->GetInterstitialDisplayModel());
    End();
    EXPECT_THAT(Preferences::Text(ReportQueue::MORE_GAME_REPORT_EVENT), HasSubstr("org.kites"));
}

TEST_F(Promotion, ShowsFilmsOnlyWhenTheyAreHere) {
    const std::string film = server.url("/films/kites.mp4");
    Answer(icons, {.body = R"({"act": 0})"});
    Answer(adverts, {.body = Advert(
                         "vid", fmt::format(R"({{"vid": "{}", "name": "", "pic": "", "desc": ""}})", film))});
    PromoteManager& manager = *PromoteManager::Instance();
    ASSERT_TRUE(ComesTo("/films/kites.mp4"));
    ASSERT_TRUE(Comes([&] { return manager.isIntertitialVideo(); }));
    EXPECT_FALSE(manager.isInterstitialReady());
    Answer("/films/kites.mp4", {.body = "A film of a kite"});
    ASSERT_TRUE(Comes([&] { return manager.isInterstitialReady(); }));
    const std::string path = VideoCache::GetVideoFullLocalPath(film);
    EXPECT_TRUE(path.ends_with(".mp4"));
    EXPECT_EQ(ReadFile(path), "A film of a kite");
    EXPECT_EQ(manager.GetInterstitialDisplayModel()->videoUrl, film);

    // What is too short to be one goes; and servers choose no names here.
    WriteFile(path, "nothing");
    EXPECT_FALSE(VideoCache::IsCached(film));
    for (const char* strange : {"https://a.org/x.mp4?b=1", "https://a.org/x.m/../../p", "https://a.org/x."})
        EXPECT_EQ(std::filesystem::path(VideoCache::GetVideoFullLocalPath(strange)).extension(), "")
            << strange;
}

TEST_F(Promotion, GivesUpOnFilmsThatNeverCome) {
    Answer(icons, {.body = R"({"act": 0})"});
    Answer(adverts,
           {.body = Advert("vid", R"({"vid": "http://127.0.0.1:1/a", "name": "", "pic": "", "desc": ""})")});
    PromoteManager& manager = *PromoteManager::Instance();
    ASSERT_TRUE(Comes([&] { return manager.isIntertitialVideo(); }));
    Answer(adverts, {.body = "wait"});
    for (int i = 0; i < 6; i++) EXPECT_FALSE(manager.isInterstitialReady());
    EXPECT_THAT(log, Contains(HasSubstr("video cache failed")));
    EXPECT_EQ(manager.currentInterstitial(), nullptr);
}

TEST_F(Promotion, KeepsPicturesForADay) {
    const std::string red = server.url("/red/icon.png"), blue = server.url("/blue/icon.png");
    const auto open = [&](const std::string& url) {
        return Comes([&] { return PromoteManager::Instance()->GetTexture(url) != nullptr; });
    };
    ASSERT_TRUE(open(red));
    ASSERT_TRUE(open(blue));
    End();
    const std::filesystem::path folder = place.path / "data/more_game";
    const std::string damaged = folder / (Lower(PAVEN::CryptUtils::Md5(blue)) + ".png");
    ASSERT_EQ(truncate(damaged.c_str(), 10), 0);
    Preferences::Set("more_game_texs", Preferences::Text("more_game_texs") + "a|b|c\nhttp://gone|/no/file\n");
    Preferences::Save();

    Begin();
    const size_t before = Sent("/red/icon.png").size();
    Ref<Texture> kept = PromoteManager::Instance()->GetTexture(red);
    ASSERT_NE(kept, nullptr);
    EXPECT_EQ(kept->size(), Vec2(65, 65));
    EXPECT_TRUE(Comes([&] { return ColorOf(kept) == Color32(255, 0, 0, 255); }));
    EXPECT_THAT(Sent("/red/icon.png"), SizeIs(before));
    EXPECT_EQ(PromoteManager::Instance()->GetTexture(blue), nullptr);
    EXPECT_TRUE(open(blue)) << "what is damaged is fetched again";

    const std::filesystem::path file = folder / (Lower(PAVEN::CryptUtils::Md5(red)) + ".png");
    last_write_time(file, std::filesystem::last_write_time(file) - std::chrono::hours(25));
    EXPECT_EQ(PromoteManager::Instance()->GetTexture(red), nullptr);
    EXPECT_TRUE(open(red));
    EXPECT_FALSE(Preferences::Text("more_game_texs").find("gone") != std::string::npos);
}

TEST_F(Promotion, SendsReportsFiveAtATimeAlsoTheNextDay) {
    ServerAddresses::Instance().promotion = "";
    for (int i = 0; i < 2001; i++) Report(fmt::format("game {}", i));
    End();
    // The oldest had to go.
    const std::string saved = Preferences::Text(ReportQueue::MORE_GAME_REPORT_EVENT);
    EXPECT_THAT(saved,
                AllOf(Not(HasSubstr("\"game 0\"")), HasSubstr("\"game 1\""), HasSubstr("\"game 2000\"")));
    size_t end = 0;
    for (int i = 0; i < 7; i++) end = saved.find("+++", end) + 3;
    Preferences::Set(ReportQueue::MORE_GAME_REPORT_EVENT, saved.substr(0, end) + "+++");
    Preferences::Save();

    Begin();
    ServerAddresses::Instance().promotion = server.url("");
    Answer(icons, {.body = "{}"});
    Answer(adverts, {.body = Advert("pic", R"({"pic": ""})")});
    PromoteManager::Instance()->Startup();
    ASSERT_TRUE(ComesTo(reports, 5));
    Pass(5);
    EXPECT_THAT(Sent(reports), SizeIs(5))
        << "whether or not they arrive, the next ones have their turn later";
    ASSERT_TRUE(ComesTo(reports, 7));
    EXPECT_TRUE(Comes([] { return Preferences::Text(ReportQueue::MORE_GAME_REPORT_EVENT).empty(); }));
    const Value last = ReadJson(Sent(reports)[6].body);
    EXPECT_EQ(last["promoteAppId"], Value("game 7"));
    EXPECT_EQ(last["pictureId"], Value("a+++b"));
}

TEST(PromotionReport, TellsTheLocalTimeInWholeHours) {
    const struct {
        const char *zone, *expected;
    } cases[] = {{"UTC0", "+00:00"},
                 {"XXX-8", "+08:00"},
                 {"XXX5", "-05:00"},
                 {"XXX-5:30", "+05:00"},
                 {"XXX3:30", "-03:00"}};
    const char* before = getenv("TZ");
    const std::string kept = before ? before : "";
    for (const auto& [zone, expected] : cases) {
        setenv("TZ", zone, true);
        tzset();
        const Value report = ReadJson(MoreGame::Report::Write({}));
        EXPECT_EQ(report["localTimeZone"].asText(), expected) << zone;
        EXPECT_THAT(report["localTime"].asText(), testing::MatchesRegex("....-..-.. ..:..:.."));
    }
    before ? setenv("TZ", kept.c_str(), true) : unsetenv("TZ");
    tzset();
}

}  // namespace game
