// The garden's drink machine, its recipe board and its recipe book, as they stand there.
#include <set>

#include "engine/drawing/sprite_renderer.h"
#include "game/props/garden/drink_machine.h"
#include "game/props/garden/drink_recipes.h"
#include "game/props/garden/recipe_board.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/behaviours/sandbox_behaviour_place.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "tests/game/next_day.h"

using namespace game;
using namespace game::P004;
using namespace game::Sandbox;

namespace {

const std::string food = "Contents/P004Garden/Prefabs/Food/Food_P004_";
const std::string drink = "Contents/P004Garden/Prefabs/DrinkFinal/Food_P004_";

struct GardenDrinks : NextDay {
    GardenDrinks() {
        Start();
        Visit(PageNumber::P004);
    }

    static void Wait(double seconds) {
        for (int frame = 0; frame < seconds * 60; frame++) RunFrame();
    }
    static SandboxObject& Thing(std::string_view path) { return Scenes::Find(path)->Need<SandboxObject>(); }
    static void Tap(std::string_view thing, std::string_view slot) {
        Thing(thing).FindSlot(slot)->onClick()();
    }

    static void Feed(const std::string& name) {
        SandboxObject& thing =
            *SandboxObjectManager::CreateObject(food + name + ".prefab", &SandboxWorld::instance()->object());
        SandboxObjectManager::MarkObjectCreatedType(thing, CreatedType::New);
        Feed(thing);
    }
    static void Feed(SandboxObject& thing) {
        SandboxSlot& mouth = *Thing("DrinkMachine").FindSlot("Container");
        thing.object().worldPosition(Vec2(mouth.object().worldPosition()));
        SandboxBehaviourManager::GetBehaviour<SandboxBehaviourPlace>(mouth, thing)->Start();
        Wait(0.3);
    }
    static std::vector<std::string> InMouth() {
        std::vector<std::string> paths;
        for (const SandboxObject* each : Thing("DrinkMachine").FindSlot("Container")->objects())
            paths.push_back(each->path);
        return paths;
    }
    static bool IsBusy() { return !Thing("DrinkMachine").Interactive(); }
};

}  // namespace

TEST_F(GardenDrinks, AllIngredientsLieInTheGarden) {
    std::set<std::string> there;
    for (const SandboxObject* each : SandboxObjectManager::objects()) there.insert(each->path);
    for (const auto& [key, recipe] : DrinkMixManager::drinkMixInfoDict())
        for (const DrinkObjectInfo& part : recipe.parts) EXPECT_TRUE(there.contains(part.prefabPath)) << key;
}

TEST_F(GardenDrinks, TheMachineStartsWhenARecipeIsComplete) {
    Feed("Tomato");
    Feed("Apple");
    EXPECT_FALSE(IsBusy());
    Feed("Carrot");
    EXPECT_TRUE(IsBusy());
    Wait(1);
    EXPECT_EQ(InMouth(), std::vector{drink + "Drink001.prefab"})
        << "what does not belong to it is used up, too";
    EXPECT_TRUE(IsBusy());
    Wait(3);
    EXPECT_FALSE(IsBusy());
}

TEST_F(GardenDrinks, WhatFitsNoRecipeComesOutBurnt) {
    Tap("DrinkMachine", "Button");
    EXPECT_FALSE(IsBusy()) << "there is nothing in it";
    for (const char* start : {"Button", "Face"}) {
        Feed("Apple");
        Tap("DrinkMachine", start);
        EXPECT_TRUE(IsBusy()) << start;
        Wait(5);
        EXPECT_FALSE(IsBusy()) << start;
        ASSERT_EQ(InMouth().size(), 1u) << start;
        EXPECT_TRUE(InMouth()[0].starts_with(drink + "DarkFood00")) << InMouth()[0];
    }
}

TEST_F(GardenDrinks, ShutLipsLetNothingIn) {
    const SandboxSlot& mouth = *Thing("DrinkMachine").FindSlot("Container");
    Tap("DrinkMachine", "Face");
    EXPECT_FALSE(mouth.Interactive());
    Tap("DrinkMachine", "Button");
    EXPECT_TRUE(mouth.Interactive());
    EXPECT_FALSE(IsBusy());
}

TEST_F(GardenDrinks, NothingGrowsOutOfTheMachinesHead) {
    SandboxObject& pot = Thing("FlowerPot");
    Feed("Lemon");
    Feed(pot);
    Wait(1);
    EXPECT_NEAR(pot.object().worldPosition().y,
                Thing("DrinkMachine").FindSlot("Container")->object().worldPosition().y, 0.1);
}

TEST_F(GardenDrinks, ARecipeWithoutADrinkLeavesTheMachineReady) {
    std::string& path = DrinkMixManager::drinkMixInfoDict()["001"].product.prefabPath;
    const std::string kept = std::exchange(path, "Contents/Nothing.prefab");
    Feed("Apple");
    Feed("Carrot");
    Wait(5);
    EXPECT_TRUE(InMouth().empty());
    EXPECT_FALSE(IsBusy());
    path = kept;
}

TEST_F(GardenDrinks, AMachineThatWasLeftBeginsAnew) {
    Feed("Apple");
    Feed("Carrot");
    Visit(PageNumber::P001);
    Start();
    Visit(PageNumber::P004);
    Wait(5);
    EXPECT_EQ(InMouth(), std::vector{drink + "Drink001.prefab"});
    EXPECT_FALSE(IsBusy());

    Visit(PageNumber::P001);
    Start();
    Visit(PageNumber::P004);
    EXPECT_EQ(InMouth(), std::vector{drink + "Drink001.prefab"});
}

TEST_F(GardenDrinks, TheBoardGoesThroughAllRecipesAndBack) {
    const SceneObject& screen = Thing("RecipeBoard").FindSlot("DrinkScreen")->object().NeedPath("Screen");
    const auto shown = [&] {
        Wait(2.6);
        const SceneObject& equation = *screen.child(screen.childCount() - 1);
        EXPECT_NEAR(equation.localPosition().y, 0, 1e-4f);
        return equation.NeedBelow("Product").Need<SpriteRenderer>().sprite->name;
    };
    std::vector<std::string> order{shown()};
    const size_t count = DrinkMixManager::drinkMixInfoDict().Count();
    for (size_t i = 1; i < count; i++) {
        // A second tap meanwhile does nothing.
        for (int tap = 0; tap < 2; tap++) Tap("RecipeBoard", "DrinkScreen");
        order.push_back(shown());
    }
    EXPECT_EQ(std::set(order.begin(), order.end()).size(), count);

    // The way back begins with the one that would have come next.
    for (const std::string& drinkShown : {order[0], order[count - 1], order[count - 2]}) {
        Tap("RecipeBoard", "ScreenLeftBtn");
        EXPECT_EQ(shown(), drinkShown);
    }
    Thing("RecipeBoard").Need<CustomActionDrinkLocker>().screenScrollInterval = 1;
    Wait(1);
    EXPECT_EQ(shown(), order[count - 3]) << "it goes on by itself";
}

TEST_F(GardenDrinks, TheBookHasNoEnd) {
    const SceneObject& pages = Thing("RecipeBoard").object().NeedPath("Book/Pages");
    const auto& book = pages.Need<DrinkPageController>();
    const auto turn = [&](const char* button) {
        for (int tap = 0; tap < 2; tap++) Tap("RecipeBoard", button);
        Wait(1);
        EXPECT_FALSE(book.pageLock());
        EXPECT_EQ(book.GetDrinkPage()->object().localPosition().x, 0);
        return book.GetDrinkPage()->text->text;
    };
    EXPECT_EQ(turn("RightBtn"), "2");
    EXPECT_EQ(turn("LeftBtn"), "1");
    EXPECT_EQ(turn("LeftBtn"), std::to_string(book.pageCount()));
    EXPECT_EQ(turn("RightBtn"), "1");
}
