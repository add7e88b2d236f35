// The town: what it does by itself, by day and by night, and the ways into its houses.
#include <algorithm>
#include <set>
#include <vector>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/mesh_renderer.h"
#include "engine/input/fingers.h"
#include "game/bridge/pv_native_action.h"
#include "game/characters/look/spine_attachment_switch_ex.h"
#include "game/foundation/data_page.h"
#include "game/frame/views/control_manager.h"
#include "game/props/main_map/p001_main.h"
#include "game/props/main_map/p001_scene_enter_count.h"
#include "game/props/main_map/rainbow_mesh_creator.h"
#include "game/sandbox/light/global_light.h"
#include "game/sandbox/light/sun_and_moon.h"
#include "game/sandbox/touch/sandbox_camera_controller.h"
#include "tests/engine/error_lines.h"
#include "tests/game/bridge/scripted_host.h"
#include "tests/game/next_day.h"

namespace game {
namespace {

using Framework::ControlManager;
using Action = PAVEN::PVNativeAction;
using Sandbox::SandboxCameraController;
using Sandbox::SunAndMoon;
using testing::ElementsAre;
using testing::IsEmpty;

class MainMap : public NextDay {
 protected:
    MainMap() { Start(); }

    static void Wait(double seconds) {
        for (double left = seconds; left > 0; left -= 1 / 60.0) RunFrame();
    }
    static void WaitUntilOpen() {
        for (int frame = 0; frame < 1200 && ControlManager::isLocked(); frame++) RunFrame();
        ASSERT_FALSE(ControlManager::isLocked());
    }
    // As a child comes there again.
    static void VisitAgain() {
        P001SceneEnterCount::instance()->enterCount = 1;
        Visit(PageNumber::P001);
        WaitUntilOpen();
    }

    // With a finger for each, at the same time.
    static void TapDoors(const std::vector<const char*>& houses) {
        const auto finger = [](size_t i) { return FingerSource{FingerSource::Script, static_cast<int>(i)}; };
        for (size_t i = 0; i < houses.size(); i++)
            Fingers::Press(finger(i),
                           Camera::Main()->ToScreen(Vec2(House(houses[i]).worldPosition()) + Vec2{0, 0.5f}));
        RunFrame();
        for (size_t i = 0; i < houses.size(); i++) Fingers::Release(finger(i));
    }
    static SceneObject& House(const std::string& name) { return *Scenes::Find(name); }

    // Whose bubble is seen, by the page that its picture tells of; empty when there is none.
    static std::string Bubble() {
        const SceneObject& all = *Scenes::Find("Bubbles");
        if (all.childCount() != 1 || all.child(0)->FindChild("Main")->localScale().x == 0) return "";
        const auto& picture = all.child(0)->NeedBelow("Sprite").Need<SpriteRenderer>().sprite;
        const std::string& path = picture->path;
        return path.substr(path.rfind('/') + 1, 4);
    }

    static std::vector<float> WindowLights() {
        std::vector<float> lights;
        for (const char* house : {"BedRoom", "Garden", "Magic", "Party", "PetRoom"}) {
            const SceneObject& windows = House(house).NeedPath("Main/Windows");
            lights.push_back(windows.active() ? windows.NeedPath("Sprite").Need<SpriteRenderer>().alpha()
                                              : -1);
        }
        return lights;
    }
};

TEST_F(MainMap, SweepsOverTheTownOnceAndThenSomebodySpeaksNowAndThen) {
    Visit(PageNumber::P001);
    EXPECT_TRUE(ControlManager::isLocked());
    EXPECT_LT(SandboxCameraController::instance()->normalizedPosition().x, 0.5f);
    EXPECT_EQ(Bubble(), "");
    WaitUntilOpen();
    EXPECT_NEAR(SandboxCameraController::instance()->normalizedPosition().x, 0.5f, 0.01f);
    Wait(1);

    // Never two of the same page one after the other.
    std::string last;
    for (int i = 0; i < 6; i++) {
        const std::string now = Bubble();
        if (i == 0) EXPECT_EQ(now, "P003");
        EXPECT_NE(now, last);
        EXPECT_NE(now, "");
        last = now;
        Wait(13);
    }

    Visit(PageNumber::P003);
    Visit(PageNumber::P001);
    RunFrame();
    EXPECT_FALSE(ControlManager::isLocked());
    Wait(0.3);
    EXPECT_NE(Bubble(), "");
    EXPECT_NE(Bubble(), "P003");
}

TEST_F(MainMap, LightsItsWindowsAtNight) {
    VisitAgain();
    const auto all = [](float light) { return std::vector<float>(5, light); };
    EXPECT_EQ(WindowLights(), all(0));
    SunAndMoon::instance()->Alternate();
    Wait(1);
    EXPECT_GT(WindowLights()[0], 0);
    EXPECT_LT(WindowLights()[0], 1);
    Wait(1.1);
    EXPECT_EQ(WindowLights(), all(1));

    VisitAgain();
    EXPECT_EQ(WindowLights(), all(1));
    SunAndMoon::instance()->Alternate();
    Wait(2.1);
    EXPECT_EQ(WindowLights(), all(-1));
    // It is as bright as on the day before.
    Wait(1);
    EXPECT_EQ(Sandbox::GlobalLight::instance()->lightIntensity(), 1);
}

TEST_F(MainMap, ShowsARainbowByDayOnly) {
    VisitAgain();
    auto& rainbow = Scenes::Find("Rainbow")->Need<RainbowAction>();
    const auto progress = [&] { return rainbow.mr->material().GetFloat("_Progress"); };
    SunAndMoon::instance()->Alternate();
    rainbow.ShowRainbow(1, 1, 1);
    Wait(0.5);
    EXPECT_FLOAT_EQ(progress(), -1);
    Wait(4);
    SunAndMoon::instance()->Alternate();
    rainbow.ShowRainbow(1, 1, 1);
    Wait(0.5);
    EXPECT_NEAR(progress(), 0, 0.1f);
    Wait(1);
    EXPECT_FLOAT_EQ(progress(), 1);
    Wait(2);
    EXPECT_FLOAT_EQ(progress(), -1);
}

TEST_F(MainMap, HasTheRainbowThatItsCommandMakes) {
    SceneObject* drawer = SceneObject::Create("Drawer");
    CallByName(*drawer->Add<RainbowMeshCreator>(), "CreateMesh");
    const auto made = ReadJson(ReadFile(DataFolder::path() / "Rainbow.mesh.json").value());
    const auto used = Resources::Load<Mesh>("Contents/Common/Meshes/Rainbow");
    ASSERT_TRUE(used);
    EXPECT_EQ(WriteJson(WriteRecord(*used)), WriteJson(made));
}

TEST_F(MainMap, KeepsItsAnimalsBusy) {
    VisitAgain();
    std::set<std::string> seen;
    // The frog hops when it likes to.
    for (int frame = 0; frame < 60 * 300 && seen.size() < 5; frame++) {
        RunFrame();
        for (const char* name : {"Fish", "Frog", "Honeycomb"})
            seen.insert(Scenes::Find(name)->Need<Animator>().state()->name);
    }
    EXPECT_THAT(seen, ElementsAre("Croak", "Hop", "Idle", "Jump", "Swarm"));

    const auto& egg = Scenes::Find("CatfishEgg")->Need<Characters::SpineAttachmentSwitchEx>();
    ASSERT_TRUE(egg.TextureOf("egg"));
    EXPECT_THAT(egg.TextureOf("egg")->path, testing::HasSubstr("Egg_Catfish001"));
    // She rocks in the waves around her.
    const SceneObject& swimmer = *Scenes::Find("Npc108");
    const float height = swimmer.localPosition().y;
    Wait(1.3);
    EXPECT_NE(swimmer.localPosition().y, height);
    EXPECT_TRUE(Scenes::Find("WaterWave"));
}

TEST_F(MainMap, ShowsNoBubbleWithoutAPicture) {
    VisitAgain();
    SceneObject& bubble = *Scenes::Find("Bubbles")->child(0);
    const ErrorLines errors;
    P001Spine::SetBubble(bubble, "Contents/P001Main/Textures/UI/P003NpcDem999.dyn");
    EXPECT_FALSE(errors.lines.empty());
}

TEST_F(MainMap, LeadsFromEachBuildingToItsPage) {
    std::vector<PageNumber> entered;
    const ListenerToken token =
        DataPage::instance().onWillGotoPage.Add([&](PageNumber page) { entered.push_back(page); });
    using enum PageNumber;
    for (const auto& [building, other, page] :
         {std::tuple{"BedRoom", "Garden", P003}, std::tuple{"Garden", "Party", P004},
          std::tuple{"Party", "BedRoom", P005}, std::tuple{"PetRoom", "Magic", P006},
          std::tuple{"Magic", "Garden", P007}}) {
        VisitAgain();
        entered.clear();
        // The first house counts.
        TapDoors({building, other});
        for (int frame = 0; frame < 120 && !Function::isLoading(); frame++) RunFrame();
        for (int frame = 0; frame < 1200 && Function::isLoading(); frame++) RunFrame();
        EXPECT_THAT(entered, ElementsAre(page)) << building;
    }
    DataPage::instance().onWillGotoPage.Remove(token);
}

TEST_F(MainMap, LetsThoseBeforeAHouseMoveEachInTheirOwnWay) {
    VisitAgain();
    auto& house = House("BedRoom").Need<P001::P001Building>();
    house.npcList.clear();
    for (const char* name : {"Npc002", "Npc005", "Npc008", "Npc009"}) {
        const SceneObject* person = Scenes::Find(name);
        house.npcList.emplace_back(person->NeedPath("Main").Need<Animator>());
        // Who has something to tell moves as well.
        person->Need<P001Spine>().plots.clear();
    }
    Wait(3);
    TapDoors({"BedRoom"});
    Wait(0.5);
    std::vector<std::string> moves;
    for (const auto& animator : house.npcList) moves.push_back(animator->state()->name);
    EXPECT_NE(moves.back(), "aniShow001");
    moves.pop_back();
    EXPECT_THAT(moves, testing::UnorderedElementsAre("aniShow001", "aniShow002", "aniShow003"));
}

TEST_F(MainMap, AsksGrownUpsOnceAndOnlyWhereThatIsWanted) {
    struct Case {
        const char* channel;
        int rating;
        bool asksForNotifications;
    };
    for (const Case& each :
         {Case{"GOOGLE_PLAY", Action::_ACTION_VOID_RATE_PROMPT, false},
          Case{"APP_STORE", Action::_ACTION_VOID_FIRST_TIME_RATE, true}, Case{"OPPO", 0, false}}) {
        SCOPED_TRACE(each.channel);
        ScriptedHost host;
        host.answers[Action::_ACTION_RETSTR_GET_PAVEN_CHANNEL_NAME] = each.channel;
        for (const char* key : {"P001_RateUs", "P001_RegisterNotification"}) Preferences::Set(key, 0);
        const auto asked = [&](int action) {
            return std::ranges::count(host.calls, action, &PAVEN::HostCall::action);
        };
        for (int run = 0; run < 2; run++) {
            P001SceneEnterCount::instance()->enterCount = 0;
            Visit(PageNumber::P001);
            WaitUntilOpen();
            EXPECT_EQ(asked(Action::ACTION_VOID_REGISTER_NOFITIFCATION),
                      run == 1 && each.asksForNotifications);
            Wait(1);
            EXPECT_EQ(asked(Action::_ACTION_VOID_RATE_PROMPT) + asked(Action::_ACTION_VOID_FIRST_TIME_RATE),
                      each.rating != 0);
            if (each.rating != 0) EXPECT_EQ(asked(each.rating), 1);
            VisitAgain();
            EXPECT_EQ(asked(Action::ACTION_VOID_REGISTER_NOFITIFCATION), each.asksForNotifications);
        }
    }
}

}  // namespace
}  // namespace game
