// What can't be moved aside in the game's own rooms.
#include "engine/drawing/particle_system.h"
#include "tests/game/props/visited_room.h"

namespace game::Sandbox {
namespace {

struct Furniture : VisitedRoom {
    static Rect Drawn(const SandboxObject& thing) {
        std::optional<Rect> all;
        for (const Renderer* part : thing.object().GetAllBelow<Renderer>()) {
            const Rect area = part->worldBounds();
            const bool isItsOwn = part->object().GetAbove<SandboxObject>() == &thing;
            if (!isItsOwn || dynamic_cast<const ParticleSystem*>(part) || area.size().y == 0) continue;
            all = all ? all->With(area) : area;
        }
        return all.value_or(Rect());
    }
    // The garden's grass is there to hide things, and parts when it is tapped.
    static bool IsFurniture(const SandboxObject& thing) {
        return !thing.configs.drag.isGiver && thing.isSortByLocalY && thing.object().name() != "Grass" &&
               thing.object().parent() == &SandboxWorld::instance()->object();
    }
};

}  // namespace

TEST_F(Furniture, HidesNothingSmall) {
    for (const PageNumber page :
         {PageNumber::P003, PageNumber::P004, PageNumber::P005, PageNumber::P006, PageNumber::P007}) {
        Visit(page);
        Wait(1);
        SceneObject& world = SandboxWorld::instance()->object();
        SandboxObject& apple =
            *SandboxObjectManager::CreateObject("Contents/Common/Prefabs/Toys/Apple.prefab", &world);
        const Vec2 toMiddle{0, apple.initialMainSlotRect().y * 0.5f};
        for (const SandboxObject* thing : SandboxObjectManager::objects()) {
            if (!IsFurniture(*thing)) continue;
            const Rect drawn = Drawn(*thing);
            for (const float part : {0.2f, 0.5f, 0.8f, 1.1f}) {
                apple.object().worldPosition(drawn.min + drawn.size() * Vec2(0.5f, part));
                if (!SandboxBehaviour::PutDown(apple, apple.object().worldPosition())) continue;
                const Vec2 middle = apple.TransformPoint(*apple.destination) + toMiddle;
                if (apple.belongSlot->object().name() == "Ground" && drawn.Contains(middle)) {
                    EXPECT_GT(apple.order(), thing->order()) << thing->object().path() << " at " << part;
                }
                apple.currentBehaviour->End();
                if (apple.belongSlot) apple.belongSlot->RemoveObject(apple, &world);
            }
        }
    }
}

// Rather than one before the other, to hide fewer of the tubes on the wall behind.
TEST_F(Furniture, PlantsOnATableStandWhereTheyAreLetGo) {
    Visit(PageNumber::P007);
    Wait(1);
    const Vec2 table = Thing("Table").FindSlot("Top")->placeCollider->bounds().center();
    for (const auto& [name, aside] : {std::pair("ElfPlant", -1.5f), std::pair("ElfCactus", 0.3f)}) {
        SandboxObject& plant = Thing(name);
        plant.object().worldPosition(table + Vec2(aside, 0.1f));
        ASSERT_TRUE(SandboxBehaviour::PutDown(plant, plant.object().worldPosition()));
        Wait(1);
        EXPECT_EQ(plant.belongSlot->sandboxObject()->object().name(), "Table");
        EXPECT_NEAR(plant.object().worldPosition().x, table.x + aside, 0.3f) << name;
    }
}

// Below a shelf under the ceiling there is a table, where all of them are seen.
TEST_F(Furniture, TakesBalloonsOnlyWhereTheyAreSeen) {
    Visit(PageNumber::P005);
    Wait(1);
    SandboxObject& balloons = Thing("BalloonBunch");
    for (const char* furniture : {"Shelf", "Table"}) {
        const Vec2 board = Thing(furniture).FindSlot("Top")->placeCollider->bounds().center();
        balloons.object().worldPosition(board);
        ASSERT_TRUE(SandboxBehaviour::PutDown(balloons, board));
        Wait(1);
        EXPECT_EQ(balloons.belongSlot->sandboxObject()->object().name(), "Table") << furniture;
    }
}

}  // namespace game::Sandbox
