#include "game/sandbox/behaviours/people_limit.h"

#include "tests/game/sandbox/play_room.h"

using namespace game::Sandbox;

namespace {

class Cart final : public Component, public IPeopleCart {
 public:
    SandboxObject& cart() override { return *object().Get<SandboxObject>(); }
    void InitHumanAndPetList() override {}
    void TakeBack(SandboxObject& person) override { takenBack.push_back(person.object().name()); }

    std::vector<std::string> takenBack;
};
COMPONENT(Cart, "Test.Cart");

}  // namespace

TEST_F(PlayRoom, KeepsFifteenPeople) {
    SandboxObject& wagon = Put("Cart", {0, 8}, {.isFurniture = true});
    SandboxSlot& seats = AddSlot(wagon, "Seats", {0, 0}, {1, 1});
    seats.maxObjectCount = -1;
    Cart& cart = *wagon.object().Add<Cart>();
    IPeopleCart::instance = cart;

    std::vector<SandboxObject*> people;
    const auto come = [&] {
        const std::string name = "Npc" + std::to_string(people.size());
        SandboxObject& person =
            Put(name.c_str(), {static_cast<float>(people.size()) - 8, 2}, {.variety = "Adult"});
        // The third is the oldest here.
        person.objectSerializeInfo().BelongSlotInfo.Timestamp = people.size() == 2 ? 1 : 100 + people.size();
        people.push_back(&person);
        return &person;
    };
    while (people.size() < 15) PeopleLimit::Keep(*come());
    EXPECT_TRUE(cart.takenBack.empty());

    // Who waits in the cart, is held by somebody or can't be touched does not count, nor does who comes
    // there.
    seats.AddObject(*come());
    PeopleLimit::Keep(*people.back());
    EXPECT_TRUE(cart.takenBack.empty());
    const int key = 0;
    people[0]->interactiveLockers.insert(&key);
    PeopleLimit::Keep(*come());
    EXPECT_TRUE(cart.takenBack.empty());

    people[0]->interactiveLockers.clear();
    PeopleLimit::Keep(*people.back());
    EXPECT_EQ(cart.takenBack, std::vector<std::string>{"Npc2"});
    EXPECT_FALSE(people[2]->object().active());
    PeopleLimit::Keep(*people.back());
    EXPECT_EQ(cart.takenBack.size(), 1);
}
