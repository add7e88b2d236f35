// The buttons that lie over the toys on every page.
#include "engine/geometry/collider.h"
#include "engine/ui/image.h"
#include "game/foundation/notification_center.h"
#include "game/frame/buttons/homebtn.h"
#include "game/frame/buttons/npc_list_button.h"
#include "tests/game/popup_page.h"

using namespace game;
using game::Framework::NotificationCenter;

using PageButtonsTest = PopupPage;

TEST_F(PageButtonsTest, TheListOfCharactersOpensOnce) {
    SceneObject* button = SceneObject::Create("NpcList");
    SceneObject* open = SceneObject::Create("Open", button);
    open->Add<BoxCollider>();
    button->Add<NpcListButton>();
    int opened = 0;
    NotificationCenter::AddObserver(
        NotificationName::OnNpcListOpenChanged, button,
        [&](Object*, const std::any& isOpen) { opened += std::any_cast<bool>(isOpen); });
    Tap(open);
    Tap(open);
    Wait(0.5);
    EXPECT_EQ(opened, 1);
    EXPECT_FALSE(button->active());
    NotificationCenter::Post(NotificationName::OnNpcListOpenChanged, false);
    EXPECT_TRUE(button->active());

    for (const bool faces : {true, false}) {
        NotificationCenter::Post(NotificationName::OnFacialListOpenChanged, faces);
        EXPECT_EQ(open->active(), !faces);
        EXPECT_TRUE(button->active());
    }
    Tap(open);
    Wait(0.5);
    EXPECT_EQ(opened, 2);
}

TEST_F(PageButtonsTest, TheHomeButtonHasTwoPictures) {
    SceneObject* home = SceneObject::Create("Home", Scenes::Find("PopupUI"));
    const auto* image = home->Add<Image>();
    auto* button = home->Add<Homebtn>();
    button->SetStyle(true);
    const Ref<Texture> house = image->sprite->texture;
    button->SetStyle(false);
    EXPECT_NE(image->sprite->texture, house);
    EXPECT_EQ(image->rect().size(), image->sprite->fullSize);
}
