#include "game/frame/views/anti_addition_tip.h"

#include <cstdlib>

#include <gmock/gmock.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/storage/resources.h"
#include "engine/ui/button.h"
#include "game/frame/views/minor_restriction.h"
#include "tests/engine/error_lines.h"

using namespace game;

TEST(AntiAdditionTipTest, EndsTheGameAfterAnHourOfPlay) {
    world::Reset();
    Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
    Clock::Step(1);
    const auto play = [](int seconds) {
        for (int i = 0; i < seconds; i++) RunFrame();
    };
    const auto notice = [] { return Scenes::Find("UIPopupMinorRestriction2"); };
    AntiAdditionTip& tip = *SceneObject::Create("AntiAdditionTip")->Add<AntiAdditionTip>();
    tip.playTime = 3540;

    tip.isUnderAgePlaying = true;
    play(31);  // the first frame only begins to count
    tip.isUnderAgePlaying = false;
    play(1000);
    EXPECT_EQ(tip.playTime, 3570) << "nothing is added for the time between";
    tip.isUnderAgePlaying = true;
    play(30);
    EXPECT_FALSE(notice());
    play(1);
    ASSERT_TRUE(notice());
    EXPECT_FALSE(tip.isUnderAgePlaying);

    // The notice does its work also when the page has changed.
    const ErrorLines errors;
    Destroy(&tip.object());
    play(1);
    notice()->FindPath("View/Close")->Get<Button>()->onClick();
    EXPECT_THAT(errors.lines, testing::Contains("Application.Quiting..."));
    EXPECT_FALSE(notice());

    AOTUIPopupMinorRestriction::instance().Show();
    EXPECT_TRUE(Scenes::Find("UIPopupMinorRestriction/View/Close"));
    Clock::Step(0);
    world::Reset();
}
