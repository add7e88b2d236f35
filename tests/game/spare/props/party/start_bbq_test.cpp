#include "game/spare/props/party/start_bbq.h"

#include "game/sandbox/objects/sandbox_object.h"
#include "tests/game/props/pets/pet_fixture.h"

using namespace game;
using namespace game::Sandbox;

namespace {

class CornOnAStove : public PetFixture {};

}  // namespace

TEST_F(CornOnAStove, BrownsAndBurnsOnceItIsTold) {
    SandboxObject& corn = Make("Contents/P005Party/Prefabs/Food/Food_P005_Skewer_001", {0, 1});
    auto* cooking = corn.object().Add<StartBBQ>();
    cooking->addspeed = 1;
    const auto progress = [&](const char* stage) {
        return corn.object().NeedBelow<SpriteRenderer>().material().GetFloat(stage);
    };
    Wait(1);
    EXPECT_EQ(progress("_Progress0"), 0);

    cooking->BeginBBQ(true);
    Wait(0.5);
    EXPECT_NEAR(progress("_Progress0"), 0.5f, 0.1f);
    EXPECT_EQ(progress("_Progress1"), 0);
    Wait(2);
    EXPECT_GE(progress("_Progress1"), 1);
    EXPECT_FALSE(cooking->BeginBBQ());
    EXPECT_FALSE(corn.configs.feed.isGiver);
}
