#include "game/frame/pages/function.h"

#include <cstdlib>

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/motion/curve.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/storage/resources.h"
#include "game/frame/views/control_manager.h"

using namespace game;

namespace {

// Sparkles a last time.
struct Farewell final : Component {
    static inline int count = 0;
    void OnDestroy() override {
        EXPECT_FALSE(
            Function::PlayParticleOnSandObject("Particles/Prefabs/Common/Npc/NpcEat.prefab", object()));
        count++;
    }
};
COMPONENT(Farewell, "Test.Farewell");

class FunctionTest : public testing::Test {
 protected:
    FunctionTest() {
        world::Reset();
        Clock::Step(0.1);
        Scenes::CreateEmpty("Page");
    }
    ~FunctionTest() override {
        world::Reset();
        Clock::Step(0);
    }

    static void Pass(double seconds) {
        for (double time = 0; time < seconds - timeSlack; time += 0.1) RunFrame();
    }
};

}  // namespace

TEST_F(FunctionTest, BouncesOnceHoweverOftenItIsTapped) {
    // Goes up to the full size in the middle, and stays there.
    const Ref<Curve> curve = new Curve;
    SceneObject& ball = *SceneObject::Create("Ball");
    std::string told;
    Bounce bounce{
        .originscale = {2, 2}, .m_curve = curve, .playSound = false, .callback = [&] { told += "first "; }};
    EXPECT_FLOAT_EQ(Function::PlayQAction(ball, bounce), 0.4f);
    Pass(0.2);
    EXPECT_GT(ball.localScale().x, 2);

    bounce.callback = [&] { told += "second "; };
    bounce.isP001Building = true;
    Function::PlayQAction(ball, bounce);
    EXPECT_EQ(ball.localScale(), Vec2(2, 2));
    Pass(0.2);
    EXPECT_LT(ball.localScale().x, 2);
    EXPECT_GT(ball.localScale().y, 2);
    Pass(1);
    EXPECT_EQ(ball.localScale(), Vec2(2, 2));
    EXPECT_EQ(told, "second ");
}

TEST_F(FunctionTest, KeepsFingersOutUntilItsTimeIsOver) {
    using Framework::ControlManager;
    bool isDone = false;
    Function::DelayActionWithLock(0.5f, [&] { isDone = true; });
    Pass(0.4);
    EXPECT_TRUE(ControlManager::isLocked());
    Pass(0.3);
    EXPECT_FALSE(ControlManager::isLocked());
    EXPECT_TRUE(isDone);
}

TEST_F(FunctionTest, PlaysNoEffectOnAPageThatGoes) {
    Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
    SceneObject::Create("Somebody")->Add<Farewell>();
    Scenes::CreateEmpty("Next");
    Scenes::Unload(Scenes::Named("Page"));
    Pass(0.3);
    EXPECT_EQ(Farewell::count, 1);
}

TEST(HsvTest, BecomesRgb) {
    EXPECT_EQ(Function::HSVToRGB({0, 1, 1}), Vec3(1, 0, 0));
    EXPECT_EQ(Function::HSVToRGB({0.5f, 0, 0.3f}), Vec3(0.3f));
}
