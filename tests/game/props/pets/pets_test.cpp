// The pets, as a child treats them.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/props/pets/pet_state.h"
#include "tests/game/next_day.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "engine/geometry/colliders.h"

namespace game::Sandbox {
namespace {

struct PetsTest : NextDay {};

TEST_F(PetsTest, Box) {
    std::filesystem::create_directories(place.path / "data"); Start();
    Visit(PageNumber::P006);
    for (int i = 0; i < 60; i++) RunFrame();
    SceneObject* box = Scenes::Find("CatmintBox");
    auto* slot = box->Need<SandboxObject>().FindSlot("Container");
    fmt::print("count {} type {}\n", slot->objectCount(), (int)box->Need<SandboxObject>().objectSerializeInfo().CreatedType);
    auto& c = slot->object().Need<BoxCollider>();
    for (auto* h : Colliders::At(c.bounds().center())) fmt::print("{} z {}\n", h->object().path(), h->object().worldPosition().z);
    DirtyRecords::Finish();
}

}  // namespace
}  // namespace game::Sandbox
