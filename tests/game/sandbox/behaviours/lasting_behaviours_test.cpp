// What happens to things that come to a place: in hands, on shelves, in bed, in the water.
#include <algorithm>
#include <cstdlib>

#include <glm/geometric.hpp>

#include "engine/drawing/sprite_mask.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/behaviours/sandbox_behaviour_feed.h"
#include "game/sandbox/behaviours/sandbox_behaviour_ground.h"
#include "game/sandbox/behaviours/sandbox_behaviour_hold.h"
#include "game/sandbox/behaviours/sandbox_behaviour_pack.h"
#include "game/sandbox/behaviours/sandbox_behaviour_pet_wear.h"
#include "game/sandbox/behaviours/sandbox_behaviour_place.h"
#include "game/sandbox/behaviours/sandbox_behaviour_sit.h"
#include "game/sandbox/behaviours/sandbox_behaviour_sleep.h"
#include "game/sandbox/behaviours/sandbox_behaviour_swimming.h"
#include "game/sandbox/light/water_wave.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/sandbox_object_maskable.h"
#include "game/sandbox/records/sandbox_object_data.h"
#include "tests/game/sandbox/behaviours/ear.h"
#include "tests/game/sandbox/play_room.h"

using namespace game::Sandbox;

namespace {

struct LastingBehaviours : PlayRoom {
    using Tag = SandboxSlot::SlotTag;
    using Type = SandboxSlot::SlotType;

    static std::string Heard(const SandboxObject& by) { return Ear::Heard(by); }

    // Things lie all over its area.
    static SandboxSlot& AddArea(SandboxObject& owner, Tag tag, Type type, Vec2 middle, Vec2 size) {
        SandboxSlot& slot = AddSlot(owner, "Area", middle, size, tag);
        slot.slotType = type;
        slot.placeCollider = *slot.eventCollider();
        slot.maxObjectCount = -1;
        return slot;
    }
    template <class T>
    static T& Between(SandboxSlot& slot, SandboxObject& thing) {
        return *Ref<T>(SandboxBehaviourManager::GetBehaviour<T>(slot, thing));
    }
};

class Toddler final : public Component, public IPerson {
 public:
    bool isAdult() const override { return false; }
    bool isReady() const override { return true; }
    void Landed() override { landed++; }
    void CameFromList() override {}
    void Mask(MaskMode) override {}

    int landed = 0;
};
COMPONENT(Toddler, "Test.Toddler");

class Kitten final : public Component, public IPet {
 public:
    const std::string& key() const override { return key_; }
    Grade grade() const override { return isEgg ? Egg : IPet::Child; }
    bool CanEat() const override { return !isEgg && isHungry; }
    std::string dragSound() const override { return {}; }
    std::string fallSound() const override { return {}; }
    std::string voice() const override { return {}; }
    std::optional<Placement> PlaceFor(std::string_view decoration) const override {
        if (decoration != "Bell") return {};
        return Placement{.offset = {0.25f, 0.5f}, .rotate = 20, .scale = {0.5f, 0.5f}};
    }

    bool isEgg = false, isHungry = true;

 private:
    std::string key_ = "Cat";
};
COMPONENT(Kitten, "Test.Kitten");

class Wrapper final : public Component, public IPacked {
 public:
    bool isOpen() const override { return wasTornOff; }

    bool wasTornOff = false;
};
COMPONENT(Wrapper, "Test.Wrapper");

}  // namespace

TEST_F(LastingBehaviours, HandsHoldThingsEachInItsOwnWay) {
    SandboxObject& mum = Put("Mum", {0, 0});
    Heard(mum);
    const struct {
        const char* hand;
        bool isFlip, isStick;
        float x, angle, scaleX;
    } grips[] = {{"HandL", false, false, 0.5f, 30, 1},
                 {"HandL", true, true, 0.5f, 30, 1},
                 {"HandR", true, false, -0.5f, -30, -1},
                 {"HandR", false, true, -0.5f, 150, 1},
                 {"HandR", false, false, -0.5f, -30, 1}};
    for (const auto& grip : grips)
        for (const bool isRemembered : {false, true}) {
            SandboxObject& wand = Put("Wand", {3, 1});
            auto& hold = wand.configs.hold;
            hold.holdOffset = {0.5f, 0.25f};
            hold.holdAngle = 30;
            hold.isFlip = grip.isFlip;
            wand.configs.property.isStick = grip.isStick;
            SandboxSlot& hand = AddSlot(mum, grip.hand, {1, 1}, {1, 1}, Tag::Hand);
            auto& held = Between<SandboxBehaviourHold>(hand, wand);
            if (isRemembered) {
                held.DeserializeStart();
                EXPECT_EQ(Heard(mum), "EnterHold+ StartHold+");
            } else {
                held.Enter();
                held.Start();
                EXPECT_EQ(Heard(mum), "EnterHold StartHold");
                EXPECT_TRUE(wand.destination);
                Wait(0.25);
            }
            EXPECT_FALSE(wand.destination);
            EXPECT_EQ(wand.localPosition(), Vec2(grip.x, 0.25f)) << grip.hand;
            EXPECT_NEAR(wand.localEulerAngles(), grip.angle, 0.01f) << grip.hand;
            EXPECT_EQ(wand.localScale(), Vec2(grip.scaleX, 1)) << grip.hand;
        }
}

TEST_F(LastingBehaviours, ChildrenHoldNoAdultsAndSleepersHoldNothing) {
    SandboxObject &boy = Put("Boy", {0, 0}, {.variety = "Adult"}), &doll = Put("Doll", {2, 0}),
                  &dad = Put("Dad", {4, 0}, {.variety = "Adult"}), &bed = Put("Bed", {-4, 0});
    dad.mainSlot()->object().Add<Toddler>();
    SandboxSlot& hand = AddSlot(boy, "HandL", {0, 0}, {1, 1}, Tag::Hand);
    auto &holdsDoll = Between<SandboxBehaviourHold>(hand, doll),
         &holdsDad = Between<SandboxBehaviourHold>(hand, dad);
    EXPECT_TRUE(holdsDad.IsEnabled());
    boy.mainSlot()->object().Add<Toddler>();
    EXPECT_FALSE(holdsDad.IsEnabled());
    EXPECT_TRUE(holdsDoll.IsEnabled());

    boy.configs.sleep.isGiver = true;
    auto& sleeps = Between<SandboxBehaviourSleep>(AddSlot(bed, "Bed", {0, 0}, {1, 1}, Tag::Bed), boy);
    sleeps.Start();
    EXPECT_FALSE(holdsDoll.IsEnabled());
    sleeps.End();
    EXPECT_TRUE(holdsDoll.IsEnabled());
    holdsDoll.Start();
    EXPECT_FALSE(holdsDoll.IsEnabled()) << "the hand is full";
}

TEST_F(LastingBehaviours, ShelvesTellOnceAThingHasComeToRest) {
    SandboxObject &shelf = Put("Shelf", {0, 0}), &cup = Put("Cup", {2, 5.5f});
    Heard(shelf);
    SandboxSlot& board = AddArea(shelf, Tag::Platform, Type::Line, {0, 2.5f}, {6, 1});
    auto& stands = Between<SandboxBehaviourPlace>(board, cup);
    stands.Start();
    EXPECT_EQ(cup.destination, Vec2(2, 0));
    Wait(0.15);
    EXPECT_EQ(Heard(shelf), "") << "3 units take a fifth of a second";
    Wait(0.1);
    EXPECT_FALSE(cup.destination);
    EXPECT_EQ(Heard(shelf), "StartAfterPlace");
    Wait(0.05);
    EXPECT_GT(At(cup).y, 2.6f) << "it hops";
    Wait(0.3);
    EXPECT_NEAR(At(cup).y, 2.5f, 0.001f);

    // One that is caught on its way never arrives.
    cup.object().localPosition(Vec2(0, 3));
    stands.Start();
    stands.End();
    EXPECT_FALSE(cup.destination);
    Wait(0.5);
    EXPECT_EQ(Heard(shelf), "EndAfterPlace EndAfterPlace");
}

TEST_F(LastingBehaviours, PlacesSortWhatLiesInThem) {
    SandboxSlot& tank = AddArea(Put("Tank", {0, 0}), Tag::Platform, Type::Plane, {0, 2}, {6, 2});
    for (const auto& [y, order] : {std::pair{0.f, 101}, {1.f, 101}, {2.5f, 26}, {3.f, 1}, {5.f, 1}}) {
        SandboxObject& fish = Put("Fish", {0, y});
        Between<SandboxBehaviourPlace>(tank, fish).Start();
        EXPECT_EQ(fish.order(), order) << y;
        fish.object().active(false);
    }
    tank.configs.place.toWorld = true;
    SandboxObject& crab = Put("Crab", {0, 1.5f});
    Between<SandboxBehaviourPlace>(tank, crab).Start();
    EXPECT_EQ(crab.order(), -1500);
    EXPECT_EQ(crab.object().parent(), &world->object());
}

TEST_F(LastingBehaviours, SticksStandOnTheirEnd) {
    SandboxSlot& rack = AddArea(Put("Rack", {0, 0}), Tag::Platform, Type::Line, {0, 2}, {2, 1});
    SandboxObject& brush = Put("Brush", {0, 4}, {.size = {3, 0.5f}});
    brush.configs.property.isStick = true;
    auto& stands = Between<SandboxBehaviourPlace>(rack, brush);
    EXPECT_FALSE(stands.IsEnabled()) << "it is too long to lie there";
    rack.configs.place.isStandStickUp = true;
    EXPECT_TRUE(stands.IsEnabled());
    stands.Start();
    Wait(0.6);
    EXPECT_NEAR(brush.localEulerAngles(), -90, 0.01f);
    EXPECT_NEAR(At(brush).y, 2, 0.001f);
}

TEST_F(LastingBehaviours, ThingsStandBeforeWhatIsOnTheGround) {
    SandboxSlot& ground = AddArea(Put("Floor", {0, 0}), Tag::Ground, Type::Plane, {0, 1}, {20, 2});
    SandboxObject &chest = Put("Chest", {5, 1}, {.size = {3, 3}}), &ball = Put("Ball", {5, 5});
    chest.object().Add<BoxCollider>()->offset({0, 0.5f});
    Heard(ball);

    const BehaviourArgs onChest{.targetWorldPosition = world->object().ToWorld({5, 1.2f})};
    auto& lies = Between<SandboxBehaviourGround>(ground, ball);
    lies.Start(&onChest);
    ASSERT_TRUE(ball.destination);
    EXPECT_NEAR(ball.destination->y, 0.999f, 0.0001f);
    EXPECT_EQ(ball.order(), -999);
    EXPECT_EQ(ball.belongSlot.get(), &ground);
    Wait(0.7);
    EXPECT_NEAR(At(ball).y, 0.999f, 0.001f);
    EXPECT_EQ(Heard(ball), "StartAfterGround");
    lies.End();
    EXPECT_FALSE(ball.belongSlot);
    EXPECT_EQ(Heard(ball), "EndAfterGround");

    SandboxObject& girl = Put("Girl", {-5, 1});
    const auto& voice = *girl.mainSlot()->object().Add<Toddler>();
    const BehaviourArgs tooLow{.targetWorldPosition = world->object().ToWorld({-5, -3})};
    Between<SandboxBehaviourGround>(ground, girl).Start(&tooLow);
    Wait(0.5);
    EXPECT_EQ(At(girl), Vec2(-5, 0));
    EXPECT_EQ(voice.landed, 1);

    // In the corner lies a button: nobody would find it there.
    SandboxObject& ring = Put("Ring", {width / -2 + 0.8f, 0.5f});
    Between<SandboxBehaviourGround>(ground, ring).Start();
    Wait(0.5);
    EXPECT_GT(At(ring).x, width / -2 + 1.6f);
}

TEST_F(LastingBehaviours, SomethingIsSeenOfAllThatIsLetGoOnOneAnother) {
    Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
    SandboxObject& house = Put("House", {0, 0}, {.isFurniture = true});
    AddGround();
    AddArea(house, Tag::Platform, Type::Line, {0, 6}, {5, 1});
    AddArea(house, Tag::Pool, Type::Plane, {10, 4}, {5, 1});
    for (const Vec2 place : {Vec2(-9, 1), {2.4f, 7}, {10, 6}, {width / -2, 0.5f}}) {
        std::vector<Vec2> seen;
        for (int count = 0; count < 5; count++) {
            SandboxObject& cup = Put("Cup", place);
            SandboxBehaviour::PutDown(cup, cup.object().worldPosition());
            Wait(0.7);
            for (const Vec2 other : seen) {
                EXPECT_GT(glm::distance(At(cup), other), 0.45f) << place.x;
                EXPECT_LT(std::abs(At(cup).x - other.x), 4.5f) << place.x;
            }
            seen.push_back(At(cup));
        }
    }
}

TEST_F(LastingBehaviours, NothingIsLetGoBehindWhoeverHidesIt) {
    Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
    SandboxObject& house = Put("House", {0, 1}, {.isFurniture = true});
    const SandboxSlot& stage = AddArea(house, Tag::Platform, Type::Line, {0, 2}, {6, 1});
    SandboxSlot& water = AddArea(house, Tag::Pool, Type::Plane, {10, 2}, {6, 1});
    const auto wayAside = [&](Vec2 from, const SandboxSlot& slot) {
        SandboxObject& cup = Put("Cup", from);
        SandboxBehaviour::PutDown(cup, cup.object().worldPosition());
        Wait(0.5);
        EXPECT_EQ(cup.belongSlot.get(), &slot);
        return std::abs(At(cup).x - from.x);
    };
    EXPECT_EQ(wayAside({0, 5}, stage), 0);
    // The pot stands before the stage, and its balloon before who is on it.
    SceneObject* balloon = SceneObject::Create("Balloon", &Put("Pot", {0.5f, 0.5f}).mainSlot()->object());
    balloon->localPosition(Vec2(0, 2.5f));
    balloon->Add<BoxCollider>()->size({2, 1});
    EXPECT_GT(wayAside({0.5f, 5}, stage), 1);

    SandboxObject& girl = Put("Girl", {10, 3}, {.size = {2, 4}});
    girl.mainSlot()->object().Add<Toddler>();
    girl.configs.swimming.swimmingOffset = {0, -0.25f};
    Between<SandboxBehaviourSwimming>(water, girl).Start();
    Wait(0.5);
    EXPECT_EQ(wayAside({10, 8}, water), 0) << "toys float before people";
}

TEST_F(LastingBehaviours, ALargeThingStandsBehindTheSmallOnesThatItWouldHide) {
    Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
    SandboxObject& house = Put("House", {0, 1}, {.isFurniture = true});
    const SandboxSlot& shelf = AddArea(house, Tag::Platform, Type::Line, {0, 2}, {2, 1});
    SandboxObject &cup = Put("Cup", {0, 5}), &pot = Put("Pot", {0, 5}, {.size = {2, 3}}),
                  &egg = Put("Egg", {0, 5});
    for (SandboxObject* each : {&cup, &pot, &egg}) {
        SandboxBehaviour::PutDown(*each, each->object().worldPosition());
        Wait(0.5);
    }
    EXPECT_EQ(shelf.objects(), (std::vector{&pot, &cup, &egg}));
    EXPECT_LT(pot.order(), cup.order());
}

TEST_F(LastingBehaviours, PackedThingsAreOutOfSightUntilTheyAreUnpacked) {
    SandboxObject &gift = Put("Gift", {1, 1}), &ball = Put("Ball", {5, 0});
    auto& packed = Between<SandboxBehaviourPack>(*gift.mainSlot(), ball);
    packed.Start();
    EXPECT_FALSE(ball.object().active());
    EXPECT_EQ(ball.belongSlot.get(), gift.mainSlot());
    packed.End();
    EXPECT_TRUE(ball.object().active());
    EXPECT_EQ(ball.object().parent(), &world->object());
    SandboxSlot& bow = AddSlot(gift, "Bow", {0, 1}, {1, 1}, Tag::Platform);
    EXPECT_FALSE(SandboxBehaviourManager::GetBehaviour<SandboxBehaviourPack>(bow, ball));
}

TEST_F(LastingBehaviours, ChairsAndBedsTellBothSidesAtOnce) {
    SandboxObject &chair = Put("Chair", {0, 0}), &bed = Put("Bed", {5, 0}), &mum = Put("Mum", {0, 3});
    mum.configs.sit = {{true}, {0, -0.5f}};
    mum.configs.sleep = {{true}, {1, 0.5f}};
    Heard(mum), Heard(chair), Heard(bed);
    auto& sits = Between<SandboxBehaviourSit>(AddSlot(chair, "Seat", {0, 1}, {1, 1}, Tag::Seat), mum);
    auto& sleeps = Between<SandboxBehaviourSleep>(AddSlot(bed, "Bed", {0, 1}, {1, 1}, Tag::Bed), mum);

    sits.Enter();
    sits.Start();
    EXPECT_EQ(Heard(mum), "EnterSit StartSit");
    EXPECT_EQ(Heard(chair), "EnterSit StartSit");
    Wait(0.3);
    EXPECT_EQ(At(mum), Vec2(0, 0.5f));
    sits.End();
    EXPECT_EQ(Heard(chair), "EndSit");
    Heard(mum);

    mum.belongSlot->RemoveObject(mum, &world->object());
    mum.localEulerAngles(90);
    sleeps.Start();
    EXPECT_EQ(Heard(mum), "StartSleep");
    EXPECT_EQ(Heard(bed), "StartSleep");
    Wait(0.6);
    EXPECT_EQ(At(mum), Vec2(6, 1.5f));
    EXPECT_NEAR(mum.localEulerAngles(), 0, 0.001f);
    sleeps.End();
    EXPECT_EQ(Heard(bed), "EndSleep");
    Heard(mum);

    // The next day, only she hears it. Beds know where one lies.
    mum.objectSerializeInfo().LocalPosition = Vec2(7, 7);
    sleeps.DeserializeStart();
    EXPECT_EQ(Heard(mum), "StartSleep+");
    EXPECT_EQ(Heard(bed), "");
    EXPECT_EQ(At(mum), Vec2(6, 1.5f));
}

TEST_F(LastingBehaviours, SleepersHideNoToys) {
    SandboxObject &bed = Put("Bed", {0, 0}, {.isFurniture = true}),
                  &mum = Put("Mum", {8, 0}, {.size = {1, 3}}), &bear = Put("Bear", {8, 0}),
                  &ball = Put("Ball", {8, 0});
    mum.mainSlot()->object().Add<Toddler>();
    mum.configs.sleep = {{true}, {0, 0}};
    SandboxSlot &left = AddSlot(bed, "Left", {-1, 2}, {1, 1}, Tag::Platform),
                &right = AddSlot(bed, "Right", {1, 2}, {1, 1}, Tag::Platform),
                &quilt = AddSlot(bed, "Quilt", {0, 1}, {3, 1}, Tag::Platform),
                &place = AddSlot(bed, "Bed", {-1, 0}, {1, 1}, Tag::Bed);
    quilt.object().localPosition(Vec3(0, 1, -1));
    for (SandboxSlot* pillow : {&left, &right})
        pillow->object().localPosition(Vec3(Vec2(pillow->object().localPosition()), 1));
    Between<SandboxBehaviourPlace>(left, bear).Start();
    Between<SandboxBehaviourPlace>(right, ball).Start();
    Wait(1);
    Between<SandboxBehaviourSleep>(place, mum).Start();
    Wait(2);
    EXPECT_EQ(bear.belongSlot, &quilt);
    EXPECT_EQ(ball.belongSlot, &right);
}

TEST_F(LastingBehaviours, ToysMakeWayForWhoeverSitsDown) {
    SandboxObject &sofa = Put("Sofa", {0, 2}, {.isFurniture = true}),
                  &mum = Put("Mum", {8, 0}, {.size = {1, 3}}), &bear = Put("Bear", {8, 0}),
                  &ball = Put("Ball", {8, 0});
    mum.mainSlot()->object().Add<Toddler>();
    mum.configs.sit = {{true}, {0, 0}};
    SandboxSlot &left = AddSlot(sofa, "Left", {-1, 0}, {1, 1}, Tag::Platform),
                &right = AddSlot(sofa, "Right", {1, 0}, {1, 1}, Tag::Platform),
                &seat = AddSlot(sofa, "Seat", {-1, 0}, {1, 1}, Tag::Seat);
    Between<SandboxBehaviourPlace>(left, bear).Start();
    Between<SandboxBehaviourPlace>(right, ball).Start();
    Wait(1);
    Between<SandboxBehaviourSit>(seat, mum).Start();
    Wait(2);
    EXPECT_NE(bear.belongSlot, &left);
    EXPECT_LT(bear.object().worldPosition().y, 2);
    EXPECT_EQ(ball.belongSlot, &right);
}

TEST_F(LastingBehaviours, MouthsTakeWhatTheyLike) {
    SandboxObject &mum = Put("Mum", {0, 0}, {.variety = "Adult"}),
                  &cat = Put("Cat", {2, 0}, {.variety = "Pet"}), &shelf = Put("Shelf", {4, 0});
    mum.mainSlot()->object().Add<Toddler>();
    auto& kitten = *cat.object().Add<Kitten>();
    const auto mouth = [](SandboxObject& owner) -> SandboxSlot& {
        return AddSlot(owner, "Mouth", {0, 0.5f}, {1, 1}, Tag::Mouth);
    };
    SandboxSlot &hers = mouth(mum), &its = mouth(cat), &odd = mouth(shelf);
    const auto food = [&](bool manEat, bool pEat, const char* variety) -> SandboxObject& {
        SandboxObject& made = Put("Food", {0, 3}, {.variety = variety});
        made.configs.feed = {{true}, false, manEat, pEat, false};
        return made;
    };
    const auto eats = [](SandboxSlot& slot, SandboxObject& thing) {
        const auto* feed = SandboxBehaviourManager::GetBehaviour<SandBoxBehaviorFeed>(slot, thing);
        return feed && feed->IsEnabled();
    };
    SandboxObject &cake = food(true, false, "Cake"), &fish = food(false, true, "Fish"),
                  &snack = food(true, true, "Snack");
    EXPECT_TRUE(eats(hers, cake));
    EXPECT_FALSE(eats(its, cake));
    EXPECT_FALSE(eats(hers, fish));
    EXPECT_TRUE(eats(its, fish));
    EXPECT_FALSE(eats(odd, cake));
    kitten.isHungry = false;
    EXPECT_FALSE(eats(its, fish));

    auto& wrapper = *snack.object().Add<Wrapper>();
    EXPECT_FALSE(eats(hers, snack));
    wrapper.wasTornOff = true;
    EXPECT_TRUE(eats(hers, snack));

    Heard(mum), Heard(cake);
    auto& feed = Between<SandBoxBehaviorFeed>(hers, cake);
    feed.Enter();
    feed.Start();
    feed.End();
    EXPECT_EQ(Heard(mum), "EnterFeed StartFeed EndFeed");
    EXPECT_EQ(Heard(cake), "EndFeed");
}

TEST_F(LastingBehaviours, SwimmersLetGoOfOthersButNotOfThings) {
    Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
    SandboxObject &pond = Put("Pond", {0, 0}), &mum = Put("Mum", {0, 2}), &girl = Put("Girl", {4, 2}),
                  &doll = Put("Doll", {4, 2});
    girl.mainSlot()->object().Add<Toddler>();
    SandboxSlot &water = AddArea(pond, Tag::Pool, Type::Plane, {0, 1}, {8, 2}),
                &left = AddSlot(mum, "HandL", {-1, 1}, {1, 1}, Tag::Hand),
                &right = AddSlot(mum, "HandR", {1, 1}, {1, 1}, Tag::Hand);
    Between<SandboxBehaviourHold>(left, girl).Start();
    Between<SandboxBehaviourHold>(right, doll).Start();
    Wait(0.3);
    Between<SandboxBehaviourSwimming>(water, mum).Start();
    Wait(0.5);
    EXPECT_EQ(girl.belongSlot.get(), &water);
    EXPECT_EQ(doll.belongSlot.get(), &right);
}

TEST_F(LastingBehaviours, WhoeverIsLetGoOverNothingFalls) {
    SandboxObject &mum = Put("Mum", {0, 4}), &girl = Put("Girl", {4, 4});
    Between<SandboxBehaviourHold>(AddSlot(mum, "HandL", {-1, 1}, {1, 1}, Tag::Hand), girl).Start();
    Wait(0.3);
    Landing::LetGoOf(mum, [](const SandboxObject&) { return true; });
    Wait(1);
    EXPECT_FALSE(girl.belongSlot);
    EXPECT_NEAR(At(girl).y, 0.5f, 0.001f);
}

TEST_F(LastingBehaviours, SwimmersAreHalfInTheWater) {
    Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
    SandboxObject &pond = Put("Pond", {0, 0}), &duck = Put("Duck", {1, 2}, {.size = {2, 1}});
    Heard(pond);
    SandboxSlot& water = AddArea(pond, Tag::Pool, Type::Plane, {0, 1}, {8, 2});
    auto& swims = Between<SandboxBehaviourSwimming>(water, duck);
    const auto waves = [&] { return pond.object().GetBelow<WaterWave>(); };

    // Its middle lies on the far rim of the water.
    swims.Start();
    EXPECT_EQ(duck.order(), 4);
    EXPECT_FALSE(waves());
    Wait(0.3);
    EXPECT_EQ(At(duck), Vec2(1, 1.5f));
    ASSERT_TRUE(waves());
    const Vec2 waterLine = world->object().ToLocal(waves()->object().worldPosition());
    EXPECT_EQ(waterLine, Vec2(1, 2));
    EXPECT_EQ(waves()->object().localScale().x, 2);
    EXPECT_EQ(waves()->object().Get<SortingGroup>()->order(), 5);
    EXPECT_EQ(waves()->object().GetBelow<SpriteMask>()->reach, &duck.object()) << "nobody else is cut off";
    EXPECT_EQ(SandboxObjectMaskable::GetMaskable(duck).maskInteraction(), MaskMode::Outside);
    EXPECT_EQ(Heard(pond), "StartAfterSwimming");

    // The next day it is still there, and so are its waves.
    duck.objectSerializeInfo().LocalPosition = duck.localPosition();
    swims.End();
    RunFrame();
    EXPECT_FALSE(waves());
    EXPECT_EQ(SandboxObjectMaskable::GetMaskable(duck).maskInteraction(), MaskMode::None);
    swims.DeserializeStart();
    EXPECT_EQ(duck.order(), 4);
    EXPECT_EQ(At(duck), Vec2(1, 1.5f));
    EXPECT_EQ(Heard(pond), "EndAfterSwimming StartAfterSwimming+");
    ASSERT_TRUE(waves());

    // Waves don't stay behind when who swims is gone.
    Destroy(&duck.object());
    Wait(0.1);
    EXPECT_FALSE(waves());
}

TEST_F(LastingBehaviours, PetsWearOneOfAKind) {
    SandboxObject &cat = Put("Cat", {0, 0}, {.variety = "Pet"}),
                  &bell = Put("Bell", {3, 1}, {.variety = "Pet_Necklace"}),
                  &bow = Put("Bow", {3, 1}, {.variety = "Pet_Necklace"});
    SandboxSlot& neck = AddSlot(cat, "Pet_Necklace", {0, 0.5f}, {1, 1}, Tag::Wearable);
    neck.maxObjectCount = 2;
    auto& kitten = *cat.object().Add<Kitten>();
    kitten.isEgg = true;
    EXPECT_FALSE(SandboxBehaviourManager::GetBehaviour<SandboxBehaviourPetWear>(neck, bell));
    kitten.isEgg = false;

    auto& wearsBell = Between<SandboxBehaviourPetWear>(neck, bell);
    wearsBell.Start();
    Wait(0.15);
    EXPECT_EQ(bell.localPosition(), Vec2(0.25f, 0.5f));
    EXPECT_EQ(bell.localScale(), Vec2(0.5f, 0.5f));
    EXPECT_NEAR(bell.localEulerAngles(), 20, 0.01f);

    Between<SandboxBehaviourPetWear>(neck, bow).Start();
    EXPECT_EQ(neck.objects(), std::vector{&bow});
    EXPECT_EQ(wearsBell.status(), BehaviourStatus::Ended);
    EXPECT_EQ(bell.localScale(), Vec2(1, 1));
    Wait(1);
    EXPECT_EQ(bell.localPosition().y, 0.5f) << "it has fallen to the ground";
}
