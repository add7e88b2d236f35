#include <algorithm>

#include <gmock/gmock.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/geometry/colliders.h"
#include "engine/ui/scroll_view.h"
#include "game/sandbox/lists/sandbox_behaviour_scroll_list.h"
#include "game/sandbox/lists/sandbox_scroll_list_adaptor.h"
#include "tests/game/sandbox/records/saved_world.h"

namespace game::Sandbox {

using testing::ElementsAre;

// A rack that shows five things at a time, and scrolls to the others.
class ScrollListTest : public SavedWorld {
 protected:
    ScrollListTest() {
        folder.Put("package/Row.prefab", R"({
            "components": {"Engine.UiRect": {"size": [2, 2]}, "Sandbox.SandboxScrollListItem": {}},
            "children": [{"name": "ObjectNode"}]})");
        folder.Put("package/Rack.prefab", R"({
            "components": {"Engine.SortingGroup": {}, "Sandbox.SandboxObject": {"configs": {"drag": {"isGiver": true}}}},
            "children": [{"name": "Main", "components": {"Engine.BoxCollider": {}, "Sandbox.SandboxSlot": {"isMain": true}}},
                         {"name": "Inside", "components": {
                "Engine.BoxCollider": {"size": [10, 2]},
                "Sandbox.SandboxSlot": {"slotTag": "ScrollList", "maxObjectCount": -1, "configs": {"place": {"isLimitWidth": false}}},
                "Sandbox.SandboxScrollListSerializable": {}
              }, "children": [{"name": "View", "components": {
                  "Engine.UiRect": {"size": [10, 2], "pivot": [0, 0.5], "position": [-5, 0]}, "Engine.ScrollView": {"content": "Inside/View/Content"},
                  "Sandbox.SandboxScrollListArgs": {}, "Sandbox.AutoScroll": {},
                  "Sandbox.SandboxScrollListAdaptor": {"itemTemplate": "Row", "topSpace": 0, "bottomSpace": 0, "leftSpace": 0, "rightSpace": 0, "gapSpaceX": 0}
                }, "children": [{"name": "Content", "components": {"Engine.UiRect": {"anchorMin": [0, 0], "anchorMax": [0, 1], "pivot": [0, 0.5], "sizeDelta": [10, 0]}}}]}]}]})");
        Resources::Open(folder.path / "package");
        Clock::Step(1 / 60.0);
        Make("Rack", {0, 5});
    }
    ~ScrollListTest() override { Clock::Step(0); }

    static SandboxObject& rack() { return *Manager::FindObject("Rack.prefab_P003_0"); }
    static SandboxScrollListAdaptor& list() { return rack().object().NeedBelow<SandboxScrollListAdaptor>(); }
    static void Frames(int count) {
        while (count-- > 0) RunFrame();
    }
    // Lets a new cup go over the list, and answers its id.
    static std::string Drop(float x) {
        SandboxObject& cup = Make("Cup", {x, 5});
        SandboxBehaviourManager::GetBehaviour<SandboxBehaviourScrollList>(*rack().FindSlot("Inside"), cup)
            ->Start();
        Frames(60);
        return Extensions::UpdateObjectId(cup.objectSerializeInfo());
    }
    static double PriorityOf(const std::string& id) { return Manager::DownloadData(id, false)->ListPriority; }
};

TEST_F(ScrollListTest, ThingsStandWhereTheyWereLetGoAndAreFoundThereTomorrow) {
    const std::string middle = Drop(0), last = Drop(4), first = Drop(-4.9f), second = Drop(-3.9f);
    const double step = 0.1f;
    EXPECT_THAT((std::vector{PriorityOf(first), PriorityOf(second), PriorityOf(middle), PriorityOf(last)}),
                ElementsAre(-step, -step / 2, 0, 1));
    const std::vector<std::string> order{first, second, middle, last};
    EXPECT_EQ(list().objectList(), order);
    EXPECT_EQ(Manager::FindObject(second)->object().worldPosition().x, -2);

    Restart(PageNumber::P003);
    Frames(60);
    EXPECT_EQ(list().objectList(), order);
    EXPECT_EQ(Seen(), "Rack(Cup Cup Cup Cup)");

    // Out of the list, it is like any other thing.
    SandboxObject& cup = *Manager::FindObject(middle);
    cup.currentBehaviour->End();
    EXPECT_EQ(list().objectList().size(), 3U);
    EXPECT_TRUE(Manager::DownloadData(middle, false)->Deserializable);
}

TEST_F(ScrollListTest, ThingsStandBetweenTwoThatHadTheSameNumber) {
    const std::string left = Drop(-4), right = Drop(4);
    for (const std::string& id : {left, right}) {
        SandboxObject& cup = *Manager::FindObject(id);
        cup.objectSerializeInfo().ListPriority = 0;
        Manager::SerializeObjectAndBehaviour(cup, false, false);
    }
    const std::vector<std::string> order{left, Drop(-3), right};
    EXPECT_EQ(list().objectList(), order);
    Restart(PageNumber::P003);
    Frames(60);
    EXPECT_EQ(list().objectList(), order);
}

TEST_F(ScrollListTest, OnlyWhatCanBeSeenIsThere) {
    std::vector<std::string> ids;
    for (int i = 0; i < 8; i++) ids.push_back(Drop(4.9f));
    EXPECT_EQ(list().objectList(), ids);
    const auto isThere = [](const std::string& id) { return Manager::FindObject(id) != nullptr; };
    Extensions::UpdateExtraData(Manager::FindObject(ids[7])->objectSerializeInfo(), "color", 3);
    Manager::SerializeObjectAndBehaviour(*Manager::FindObject(ids[7]), false, false);

    list().scrollRect().normalizedPosition({0, 0});
    Frames(60);
    EXPECT_TRUE(isThere(ids[0]));
    EXPECT_FALSE(isThere(ids[7]));
    list().scrollRect().normalizedPosition({1, 0});
    Frames(60);
    EXPECT_FALSE(isThere(ids[0]));
    ASSERT_TRUE(isThere(ids[7]));
    EXPECT_EQ(Extensions::GetExtraData<int>(Manager::FindObject(ids[7])->objectSerializeInfo(), "color"), 3);
}

TEST_F(ScrollListTest, NothingIsTouchedBesideTheView) {
    const std::string first = Drop(4.9f);
    for (int i = 0; i < 5; i++) Drop(4.9f);
    const auto isTouched = [&] {
        const SceneObject& cup = Manager::FindObject(first)->object();
        const std::vector<Collider*> there = Colliders::At(Vec2(cup.worldPosition()) + Vec2(0, 0.1f));
        return std::ranges::any_of(there, [&](const auto* each) { return each->object().IsWithin(cup); });
    };
    // Its smaller half can still be seen.
    list().scrollRect().normalizedPosition({0.6f, 0});
    Frames(60);
    EXPECT_FALSE(isTouched());
    // What is switched off meanwhile stays off.
    auto& body = Manager::FindObject(first)->mainSlot()->object().Need<Collider>();
    body.enabled(false);
    list().scrollRect().normalizedPosition({0, 0});
    Frames(60);
    EXPECT_FALSE(isTouched());
    body.enabled(true);
    EXPECT_TRUE(isTouched());
}

TEST_F(ScrollListTest, ShowsByItselfThatThereIsMore) {
    for (int i = 0; i < 8; i++) Drop(4.9f);
    rack().Cull({}, true);
    ScrollView& view = list().scrollRect();
    view.normalizedPosition({0, 0});
    Frames(280);
    EXPECT_EQ(view.normalizedPosition().x, 0);
    Frames(120);
    EXPECT_GT(view.normalizedPosition().x, 0);
}

}  // namespace game::Sandbox
