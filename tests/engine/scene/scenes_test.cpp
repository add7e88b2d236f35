#include "engine/scene/scenes.h"

#include <string>
#include <vector>

#include "engine/app/frame.h"
#include "engine/storage/resources.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/scene/diary.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;

namespace {

struct ScenesTest : DiaryTest {
    TemporaryFolder package;

    ScenesTest() {
        package.Put("Pages/Garden.scene",
                    R"([{"name": "Tree", "components": {"Test.WriterA": {}}, "children": [{"name": "Nest"}]},
                        {"name": "Pond", "active": false, "components": {"Test.WriterA": {}}}])");
        package.Put("Pages/Torn.scene", "[{]");
        EXPECT_TRUE(Resources::Open(package.path));
        Scenes::OnLoaded().Add([](Scene& scene) { Diary::Write("loaded:" + scene.name); });
        Scenes::OnUnloaded().Add([](Scene& scene) { Diary::Write("unloaded:" + scene.name); });
    }

    static std::string Roots() {
        std::string names;
        for (const SceneObject* root : Scenes::active()->roots()) names += root->name() + " ";
        return names;
    }
};

// Waits for a change of scenes, as pages do.
class Usher : public Component {
 public:
    Routine Lead(Ref<SceneChange> change) {
        co_await change;
        Diary::Write("led");
    }
};
COMPONENT(Usher, "Test.Usher");

}  // namespace

TEST_F(ScenesTest, OneReplacesTheOthers) {
    Ref<Scene> empty = Scenes::CreateEmpty("Empty");
    EXPECT_EQ(Scenes::active(), empty);
    SceneObject* usher = SceneObject::Create("Usher");
    usher->Add<WriterA>();
    Scenes::Keep(usher);
    EXPECT_EQ(usher->scene(), nullptr);

    SceneObject* cloud = SceneObject::Create("Cloud");
    cloud->Add<WriterA>();
    SceneObject::Create("Drop", cloud)->Add<WriterA>();
    SceneObject::Create("Sun")->Add<WriterA>();
    EXPECT_EQ(Roots(), "Cloud Sun ");
    RunFrame();
    Diary::Read();

    // All around can be read until the last hook has run; nothing new comes in.
    Diary::onLine["Sun.a:destroy"] = [&] {
        EXPECT_EQ(Scenes::active()->roots().size(), 2u);
        EXPECT_EQ(SceneObject::Create("Star"), nullptr);
        EXPECT_EQ(SceneObject::Create("Star", cloud), nullptr);
        EXPECT_NE(SceneObject::Create("Star", usher), nullptr);
    };
    Diary::onLine["Tree.a:create"] = [] {
        EXPECT_EQ(Roots(), "Tree Pond ");
        EXPECT_EQ(Scenes::active()->name, "Garden");
    };
    LogSwitch(false);
    Ref<SceneChange> change = Scenes::Load("Garden");
    auto* guide = usher->Add<Usher>();
    guide->Start(guide->Lead(change));
    EXPECT_EQ(Roots(), "Cloud Sun ");
    RunFrame();
    EXPECT_EQ(Diary::Read(),
              "Cloud.a:disable Drop.a:disable Sun.a:disable "
              "Cloud.a:destroy Drop.a:destroy Sun.a:destroy unloaded:Empty "
              "Tree.a:create Tree.a:enable loaded:Garden");
    EXPECT_FALSE(empty);
    EXPECT_TRUE(change->done() && !change->failed());
    RunFrame();
    EXPECT_EQ(Diary::Read(), "Tree.a:first led");
    EXPECT_EQ(Scenes::Find("Usher"), usher);
    EXPECT_EQ(Scenes::FindAll<WriterA>().size(), 2u);

    // A scene that can't be read leaves the old ones alone, and says so once.
    ErrorLines errors;
    for (const char* name : {"Torn", "Nowhere"}) {
        change = Scenes::Load(name);
        RunFrame();
        EXPECT_TRUE(change->done() && change->failed());
        EXPECT_EQ(Roots(), "Tree Pond ");
    }
    EXPECT_EQ(errors.lines.size(), 2u);
    EXPECT_EQ(Diary::Read(), "");
}

TEST_F(ScenesTest, TellsOfTheFirstOnce) {
    Scenes::OnFirstLoaded().Add([] { Diary::Write("begin"); });
    Scenes::Load("Nowhere");
    Scenes::Load("Garden");
    RunFrame();
    Scenes::LoadBeside("Garden");
    RunFrame();
    EXPECT_EQ(Diary::Read(),
              "Tree.a:create Tree.a:enable begin loaded:Garden "
              "Tree.a:first Tree.a:create Tree.a:enable loaded:Garden");
}

TEST_F(ScenesTest, SeveralStandBesideEachOther) {
    Scenes::CreateEmpty("Home");
    Scenes::LoadBeside("Garden");
    RunFrame();
    EXPECT_EQ(Scenes::active()->name, "Home");
    SceneObject* tree = Scenes::Find("Tree");
    EXPECT_EQ(tree->scene(), Scenes::Named("Garden"));

    // What was moved to another scene stays with it.
    tree->FindChild("Nest")->parent(nullptr);
    RunFrame();
    Diary::Read();
    Scenes::Unload(Scenes::Named("Garden"));
    RunFrame();
    EXPECT_EQ(Diary::Read(), "Tree.a:disable Tree.a:destroy unloaded:Garden");
    EXPECT_EQ(Roots(), "Nest ");

    // There is always somewhere to go.
    Scenes::Unload(Scenes::active());
    RunFrame();
    EXPECT_NE(SceneObject::Create("Seed"), nullptr);
}

TEST_F(ScenesTest, QuitTellsAllAndEndsWithWhatWasKept) {
    SceneObject* saver = SceneObject::Create("Saver");
    saver->Add<WriterA>();
    Scenes::Keep(saver);
    SceneObject::Create("Prop")->Add<WriterA>();
    Diary::onLine["Saver.a:quit"] = [] { EXPECT_EQ(SceneObject::Create("Late"), nullptr); };
    Diary::Read();
    LogSwitch(false);

    world::Quit();
    EXPECT_EQ(Diary::Read(),
              "Prop.a:quit Saver.a:quit Prop.a:disable Prop.a:destroy Saver.a:disable Saver.a:destroy");
    EXPECT_EQ(SceneObject::Create("Later"), nullptr);
}
