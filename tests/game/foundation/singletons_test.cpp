#include "game/foundation/singletons.h"

#include <gmock/gmock.h>

#include "engine/app/frame.h"
#include "engine/base/log.h"
#include "engine/scene/world.h"
#include "tests/engine/temporary_folder.h"

using namespace game;

namespace {

class Weather final : public MonoSingleton<Weather> {
 public:
    bool knewItself = false;
    static inline int inits = 0, disposals = 0;

    void Init() override {
        inits++;
        knewItself = Instance() == this;
    }
    void Dispose() override { disposals++; }
};
COMPONENT(Weather, "Test.SingletonWeather");

class Journal final : public Singleton<Journal> {
 public:
    int inits = 0;
    void Init() override { Instance().inits++; }
    void Dispose() override { ADD_FAILURE() << "nobody asked for it"; }
};

class TestSingletonSettings final : public BaseSettingAsset<TestSingletonSettings> {
 public:
    int size = 7, reads = 0;
    FIELDS(size)
    void OnCreatedRuntime() override { reads++; }
};
SETTINGS(TestSingletonSettings);

struct MonoSingletonTest : testing::Test {
    MonoSingletonTest() {
        Forget();
        package.Put("Next.scene", "[]");
        Resources::Open(package.path);
    }
    ~MonoSingletonTest() override { Forget(); }

    static void Forget() {
        world::Reset();
        Initializer::InitLoader();
        Weather::inits = Weather::disposals = 0;
    }

    TemporaryFolder package;
};

}  // namespace

TEST_F(MonoSingletonTest, LivesUnderBootInAllScenes) {
    const Ref<Weather> weather = Weather::Instance();
    EXPECT_EQ(weather->object().path(), "Boot/SingletonWeather");
    EXPECT_TRUE(weather->knewItself);
    Scenes::Load("Next");
    RunFrame();
    EXPECT_EQ(Scenes::active()->name, "Next");
    EXPECT_EQ(Weather::Instance(), weather);
    EXPECT_EQ(Weather::inits, 1);
}

TEST_F(MonoSingletonTest, TakesTheOneOfTheSceneUntilThatGoes) {
    SceneObject* sky = SceneObject::Create("Sky");
    const Ref<Weather> weather = sky->Add<Weather>();
    EXPECT_EQ(Weather::Instance(), weather);
    EXPECT_EQ(weather->object().parent(), nullptr);

    Destroy(sky);
    RunFrame();
    EXPECT_EQ(Weather::disposals, 1);
    EXPECT_EQ(Weather::Instance(), nullptr);
    EXPECT_EQ(Scenes::Find("SingletonWeather"), nullptr);
    Initializer::InitLoader();
    EXPECT_NE(Weather::Instance(), nullptr);
}

TEST_F(MonoSingletonTest, DestroysUnusedOnes) {
    const Ref<Weather> weather = Weather::Instance();
    SceneObject* house = SceneObject::Create("House");
    SceneObject::Create("Only", house)->Add<Weather>();
    SceneObject* town = SceneObject::Create("Town");
    SceneObject::Create("Other", town);
    SceneObject::Create("Unused", town)->Add<Weather>();
    RunFrame();
    EXPECT_TRUE(WasLogged("Destroy unused instances of SingletonWeather   Boot has/have 1 child(ren)"));
    EXPECT_TRUE(WasLogged("Destroy unused instances of SingletonWeather   Boot has/have 2 child(ren)"));
    EXPECT_EQ(Scenes::Find("House"), nullptr);
    EXPECT_NE(Scenes::Find("Town/Other"), nullptr);
    EXPECT_EQ(Scenes::Find("Town/Unused"), nullptr);
    EXPECT_EQ(Weather::Instance(), weather);
    EXPECT_EQ(Weather::disposals, 0);

    SceneObject* shared = SceneObject::Create("Shared");
    for (const char* name : {"One", "Two"}) SceneObject::Create(name, shared);
    for (SceneObject* child : shared->children()) child->Add<Weather>();
    RunFrame();
    EXPECT_TRUE(Scenes::Find("Shared"));
    EXPECT_EQ(shared->childCount(), 0);
}

TEST_F(MonoSingletonTest, DoesNotComeBackWhileTheGameEnds) {
    Weather::Instance()->Startup();
    world::Quit();
    EXPECT_EQ(Weather::disposals, 1);
    EXPECT_EQ(Weather::Instance(), nullptr);
    EXPECT_EQ(Weather::inits, 1);
}

TEST(Singleton, IsMadeAnewAfterItsRelease) {
    Journal::Instance().inits += 10;
    EXPECT_EQ(Journal::Instance().inits, 11);
    Journal::Release();
    EXPECT_EQ(Journal::Instance().inits, 1);
}

TEST(BaseSettingAsset, ComesFromThePackageOrIsNew) {
    TemporaryFolder package;
    Resources::Open(package.path);
    const Ref<TestSingletonSettings> made = TestSingletonSettings::Instance();
    EXPECT_EQ(made->size, 7);
    EXPECT_EQ(TestSingletonSettings::Instance(), made);
    EXPECT_EQ(made->reads, 2);

    TestSingletonSettings::Instance(nullptr);
    package.Put("TestSingletonSettings.settings", R"({"size": 3})");
    Resources::Open(package.path);
    EXPECT_EQ(TestSingletonSettings::Instance()->size, 3);
}
