#include "game/sandbox/lists/sandbox_scroll_list_npc.h"

#include <cstdlib>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/pointer/handlers.h"
#include "engine/pointer/hit.h"
#include "engine/scene/world.h"
#include "engine/screen/screen.h"
#include "engine/storage/data_folder.h"
#include "engine/ui/scroll_view.h"
#include "game/foundation/notification_center.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/behaviours/sandbox_behaviour_hold.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/lists/sandbox_scroll_list_adaptor.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "tests/engine/temporary_folder.h"

using namespace game;
using namespace game::Sandbox;
using Framework::NotificationCenter;
using enum PageNumber;

namespace {

struct PeopleCart : testing::Test {
    PeopleCart() {
        Clock::Step(1 / 60.0);
        world::Reset();
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        DataFolder::Open(folder.path);
        SandboxObjectManager::Reload();
    }
    ~PeopleCart() override {
        SandboxObjectManager::Reload();
        world::Reset();
        Clock::Step(0);
    }

    static void Frames(int count) {
        while (count-- > 0) RunFrame();
    }
    static void Visit(PageNumber page) {
        Function::GotoPage(page, false);
        for (int frame = 0; frame < 1200 && Function::isLoading(); frame++) RunFrame();
        Frames(60);
    }
    static SandboxScrollListNpc& cart() { return *SandboxScrollListNpc::instance(); }
    static std::string IdOf(const std::string& person) {
        return "Contents/Common/Prefabs/Npc/" + person + ".prefab_Human_0";
    }
    static bool Waits(const std::string& person) {
        const SandboxSlot& slot = *cart().cart().FindSlot("NpcContainer");
        return slot.object().NeedBelow<SandboxScrollListAdaptor>().IndexOf(IdOf(person)) >= 0;
    }

    TemporaryFolder folder;
};

}  // namespace

TEST_F(PeopleCart, CarriesWhoIsNotOnThePage) {
    Visit(P003);
    EXPECT_FALSE(Waits("Npc001"));
    EXPECT_TRUE(Waits("Npc003"));

    // Somebody goes home from the bedroom, and somebody else comes out there.
    cart().TakeBack(*SandboxObjectManager::FindObject(IdOf("Npc001")));
    SandboxObject& guest = *SandboxObjectManager::FindObject(IdOf("Npc003"));
    guest.currentBehaviour->End();
    guest.currentBehaviour->Fall();
    Frames(120);
    EXPECT_TRUE(Waits("Npc001"));
    EXPECT_FALSE(Waits("Npc003"));
    Visit(P004);
    EXPECT_TRUE(Waits("Npc001"));
    EXPECT_TRUE(Waits("Npc003"));
    Visit(P003);
    EXPECT_TRUE(Waits("Npc001"));
    EXPECT_FALSE(Waits("Npc003"));
    EXPECT_TRUE(SandboxObjectManager::FindObject(IdOf("Npc003")));
}

TEST_F(PeopleCart, ComesWhenItIsCalledAndGoesWithATapOnTheWorld) {
    Visit(P003);
    const auto height = [] { return cart().viewNode->localPosition().y; };
    EXPECT_LT(height(), -10);
    NotificationCenter::Post(NotificationName::OnNpcListOpenChanged, true);
    Frames(130);
    EXPECT_TRUE(SandboxScrollListNpc::isNpcListOpened());
    EXPECT_EQ(height(), 0);
    for (const SpriteRenderer* part : cart().viewNode->GetAllBelow<SpriteRenderer>()) {
        const Vec2 middle = Camera::Main()->ToScreen(part->worldBounds().center());
        if (!part->sprite || !Rect({0, 0}, Screen::size()).Contains(middle)) continue;
        const SceneObject* held = FindHandler<HandlesDown>(HitTest(middle).object.get());
        EXPECT_TRUE(held && held->IsWithin(*cart().viewNode))
            << part->object().path() << " lets fingers through";
    }
    NotificationCenter::Post(NotificationName::OnClickBlank, nullptr, {});
    Frames(70);
    EXPECT_FALSE(SandboxScrollListNpc::isNpcListOpened());
    EXPECT_LT(height(), -10);
}

TEST_F(PeopleCart, MakesWayForThePropThatNeedsTheViewAlsoWhileItRollsIn) {
    Visit(P003);
    NotificationCenter::Post(NotificationName::OnNpcListOpenChanged, true);
    Frames(30);
    NotificationCenter::Post(NotificationName::OnClickBlank, Ref<SceneObject>(cart().object()));
    Frames(130);
    EXPECT_FALSE(SandboxScrollListNpc::isNpcListOpened());
    EXPECT_LT(cart().viewNode->localPosition().y, -10);
}

TEST_F(PeopleCart, GivesRoomToWhoeverIsLedByTheHand) {
    Visit(P003);
    SandboxObject& child = *SandboxObjectManager::FindObject(IdOf("Npc001"));
    SandboxSlot& hand = *SandboxObjectManager::FindObject(IdOf("Npc002"))->FindSlot("HandL");
    Landing::TakeOut(child);
    SandboxBehaviourManager::GetBehaviour<SandboxBehaviourHold>(hand, child)->Start();
    Frames(60);
    Visit(P004);
    NotificationCenter::Post(NotificationName::OnNpcListOpenChanged, true);
    Frames(130);

    // The child stands between the edge and the holder, and the next one on the other side.
    ScrollView& list = *cart().NPCScrollView;
    const float edge = BoundsOf(list.viewport().corners()).min.x;
    const auto place = [](const std::string& person) {
        return SandboxObjectManager::FindObject(IdOf(person))->object().worldPosition().x;
    };
    EXPECT_GT(place("Npc001"), edge + 0.9f);
    EXPECT_GT(place("Npc002"), place("Npc001") + 1.8f);
    EXPECT_GT(place("Npc003"), place("Npc002") + 1.8f);

    // Beside the list no finger finds the child, but still the holder.
    const float hidden = list.content->width() - list.viewport().width();
    list.normalizedPosition({(place("Npc001") - edge + 0.5f) / hidden, 0});
    Frames(10);
    const auto isShielded = [](const std::string& person) {
        return SandboxObjectManager::FindObject(IdOf(person))->mainSlot()->eventCollider()->shielded;
    };
    EXPECT_TRUE(isShielded("Npc001"));
    EXPECT_FALSE(isShielded("Npc002"));
}
