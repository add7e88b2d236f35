/*
 * Opens, locks and closes a full screen panel and follows it by its events and its canvas group.
 * Album builds the parts that the panel needs, and Tell writes the events into a string in the
 * order they come. Fading takes time, so the clock moves by a fixed 0.1 seconds per frame.
 */
#include "game/spare/panels/base_full_screen_panel.h"

#include <string>

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/screen/screen.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/canvas_scaler.h"

using namespace engine;

namespace {

class Album final : public game::BaseFullScreenPanel {
 public:
    void OnCreate() override {
        SceneObject& page = object();
        // The fields are filled first, so that they are in place when the OnCreate of the base
        // runs.
        RootCanvasScaler = page.Add<CanvasScaler>();
        ContainerCanvasGroup = page.Add<CanvasGroup>();
        BgImgNode = SceneObject::Create("Background", &page);
        EntityNode = SceneObject::Create("Entity", &page);
        BaseFullScreenPanel::OnCreate();
    }
    // The handlers keep a reference, so the string must last until the panel has closed.
    void Tell(std::string& told) {
        RegisterOnBeginOpen([&] { told += "opens "; });
        RegisterOnEndOpen([&] { told += "open "; });
        RegisterOnBeginClose([&] { told += "closes "; });
        RegisterOnEndClose([&] { told += "closed "; });
    }
};
COMPONENT(Album, "BaseFullScreenPanelTest.Album");

}  // namespace

TEST(BaseFullScreenPanelTest, ItFadesInAndOutAndIsLockedAsOftenAsAsked) {
    world::Reset();
    Clock::Step(0.1);
    const Ref<Album> album = SceneObject::Create("Album")->Add<Album>();
    const Ref<CanvasGroup> group = album->ContainerCanvasGroup;
    std::string told;
    album->Tell(told);
    album->Open(true);
    RunFrame();
    // While it fades in, the panel takes no input.
    EXPECT_FALSE(group->interactable);
    for (int i = 0; i < 6; i++) RunFrame();
    EXPECT_EQ(told, "opens open ");
    EXPECT_EQ(group->alpha(), 1);
    EXPECT_TRUE(group->interactable && group->blocksTouches);
    album->Open(false);
    EXPECT_EQ(told, "opens open ") << "each is told once";

    // Locks are counted: after two of them a single unlock isn't enough.
    album->LockTouch();
    album->LockTouch();
    album->UnlockTouch();
    EXPECT_FALSE(group->blocksTouches);
    album->UnlockTouch();
    // One unlock too many doesn't count. If it did, the next lock would merely bring the count
    // back to 0 and touches would pass.
    album->UnlockTouch();
    EXPECT_TRUE(group->blocksTouches);
    album->LockTouch();
    EXPECT_FALSE(group->blocksTouches);

    album->Close(true);
    for (int i = 0; i < 7; i++) RunFrame();
    EXPECT_EQ(told, "opens open closes closed ");
    // Closing destroys the panel, so the reference is null.
    EXPECT_FALSE(album);
    Clock::Step(0);
    world::Reset();
}
