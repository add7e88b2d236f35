/*
 * Fills a list with cards, presents it, clicks one card and dismisses the list. The cards get
 * their views from a prefab in a temporary folder, and these appear over several frames, so the
 * test runs frames between its steps.
 */
#include "game/spare/frame/views/ui_list_base.h"

#include <gmock/gmock.h>

#include "engine/app/frame.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/storage/resources.h"
#include "game/frame/buttons/adaptable_event.h"
#include "game/frame/views/loaders.h"
#include "tests/engine/temporary_folder.h"

using namespace game::Framework;
using testing::ElementsAre;

namespace {

class Card final : public UIListItemBase<Card> {};
class Album final : public UIListBase<Album, Card> {};

struct UIListTest : testing::Test {
    UIListTest() {
        world::Reset();
        folder.Put("Card.prefab", R"({"name": "Card"})");
        Resources::Open(folder.path);
        Scenes::CreateEmpty("Page");
    }
    // The world is emptied here, before the folder is removed together with the members.
    ~UIListTest() override { world::Reset(); }

    template <class T>
    static std::shared_ptr<T> Make() {
        const auto made = T::Create();
        made->loader(std::make_shared<ResourcesLoader>("Card.prefab"));
        return made;
    }
    static void Wait() {
        for (int i = 0; i < 9; i++) RunFrame();
    }

    const TemporaryFolder folder;
};

}  // namespace

TEST_F(UIListTest, ItemsAreShownOneByOne) {
    const auto album = Make<Album>();
    int clicks = 0;
    for (int i = 0; i < 5; i++) {
        const auto card = Make<Card>();
        card->onClick = [&] { clicks++; };
        // The predicate is asked before onClick, so the first click shuts out those that follow.
        card->clickPredicate = [&] { return clicks == 0; };
        album->AddChildController(card);
    }
    // Selecting works before there are any views.
    album->items()[3]->Select();
    EXPECT_THAT(album->selectedItems(), ElementsAre(album->items()[3]));

    const auto present = album->Present();
    while (!present->done()) RunFrame();
    EXPECT_TRUE(album->items()[0]->operation());
    EXPECT_FALSE(album->items()[4]->operation()) << "the list does not wait for them";
    Wait();
    Wait();
    // The reference becomes null when the view is destroyed, which is how the end of the test sees
    // that Dismiss took it away.
    const Ref<SceneObject> view = album->items()[4]->target();
    EXPECT_TRUE(view->active());
    for (int i = 0; i < 2; i++) GetEvent(*view, InteractionType::OnClick).Invoke();
    EXPECT_EQ(clicks, 1);
    album->Dismiss();
    Wait();
    EXPECT_FALSE(view);
}
