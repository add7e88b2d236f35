// A photo comes from the album onto the dress.
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <thread>

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/drawing/camera.h"
#include "engine/input/fingers.h"
#include "engine/pointer/event_system.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "engine/screen/picture.h"
#include "engine/storage/data_folder.h"
#include "game/painting/paster.h"
#include "game/painting/photo_album.h"
#include "tests/engine/temporary_folder.h"

namespace game {
namespace {

class Photos : public testing::Test {
 protected:
    Photos() {
        Clock::Step(1 / 60.0);
        world::Reset();
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        DataFolder::Open(folder_.path);
        Scenes::CreateEmpty("Page");
        SceneObject::Create("EventSystem")->Add<EventSystem>();
        SceneObject* eye = SceneObject::Create("MainCamera");
        eye->tag = "MainCamera";
        eye->Add<Camera>();
        Fingers::several(true);
    }
    ~Photos() override {
        for (int i = 0; i < 2; i++) Fingers::Release({FingerSource::Script, i});
        Frames(2);
        world::Reset();
        Clock::Step(0);
    }

    static void Frames(int count) {
        while (count-- > 0) RunFrame();
    }
    // The photo lies in the middle of the world.
    static void Press(int finger, Vec2 place) {
        Fingers::Press({FingerSource::Script, finger}, Camera::Main()->ToScreen(place));
        Frames(2);
    }
    static void Move(int finger, Vec2 place) {
        Fingers::Move({FingerSource::Script, finger}, Camera::Main()->ToScreen(place));
        Frames(2);
    }
    static void Release(int finger) {
        Fingers::Release({FingerSource::Script, finger});
        Frames(2);
    }

    // A photo of 4 by 2 units, and what it has told.
    Paster& Lay() {
        Paster& paster =
            Resources::Load<Template>("Contents/p008_Doodling/Prefabs/Paster")->Make()->Need<Paster>();
        paster.Init(Sprite::Create(Texture::Create(Picture(400, 200, {255, 0, 0, 255}))), 1.5f, 0.5f,
                    {{-4, -4}, {4, 4}});
        paster.onClose.Add([this](bool stamp) { told_ += stamp ? "stamp " : "drop "; });
        paster.onGone.Add([this] { told_ += "gone"; });
        Frames(2);
        return paster;
    }

    TemporaryFolder folder_;
    std::string told_;
};

TEST_F(Photos, AreMovedByOneFingerAndHeldWithinTheirSizesByTwo) {
    const Paster& paster = Lay();
    Press(0, {0, 0});
    for (int i = 0; i < 100; i++) Move(0, {1, 0.5f});
    EXPECT_GT(paster.object().worldPosition().x, 0.5f);
    Release(0);

    const Vec2 middle = paster.object().worldPosition();
    Press(0, middle - Vec2(1, 0));
    Press(1, middle + Vec2(1, 0));
    Move(1, middle + Vec2(5, 0));
    EXPECT_GT(paster.curScale(), 2);
    Release(1);
    Frames(30);
    EXPECT_EQ(Vec2(paster.object().worldPosition()), middle) << "it slides away under the first finger";
    Release(0);
    Frames(10);
    EXPECT_FLOAT_EQ(paster.curScale(), 1.5f);
    EXPECT_FLOAT_EQ(paster.yes->worldPosition().x, 3.2f) << "its corner lies outside the room";
    EXPECT_FLOAT_EQ(paster.close->localPosition().y, -1.5f);
}

TEST_F(Photos, AreStampedByTheTickAndDroppedByTheCross) {
    const std::pair<Vec2, const char*> buttons[] = {{{2, 1}, "stamp gone"}, {{-2, -1}, "drop gone"}};
    for (const auto& [place, told] : buttons) {
        told_.clear();
        Lay();
        Press(0, place);
        Release(0);
        Frames(40);
        EXPECT_EQ(told_, told);
    }
}

TEST_F(Photos, AreChosenFromTheNewestOfTheAlbum) {
    // None, a damaged one, and two.
    folder_.Put("Pictures/Notes.txt", "no picture");
    folder_.Put("Pictures/Broken.png", "neither");
    for (const char* name : {"Old.png", "Trip/New.png"})
        folder_.Put("Pictures/" + std::string(name), Picture(40, 30, {0, 0, 255, 255}).EncodePng());
    std::filesystem::last_write_time(folder_.path / "Pictures/Old.png",
                                     std::filesystem::file_time_type::clock::now() - std::chrono::hours(1));
    std::string chosen = "nothing yet";
    PhotoAlbum::Open([&](const std::string& path) { chosen = path; });
    const auto& album = *Scenes::FindFirst<PhotoAlbum>();
    for (int i = 0; i < 500 && !album.places[1]->object().active(); i++) {
        // They are read beside the frames.
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        RunFrame();
    }
    ASSERT_TRUE(album.places[1]->object().active());
    EXPECT_FALSE(album.places[2]->object().active());
    album.places[0]->object().Need<Button>().onClick();
    EXPECT_EQ(chosen, (folder_.path / "Pictures/Trip/New.png").string());
    Frames(2);
    EXPECT_FALSE(Scenes::FindFirst<PhotoAlbum>());

    PhotoAlbum::Open([&](const std::string& path) { chosen = path; });
    Frames(2);
    Scenes::FindFirst<PhotoAlbum>()->leave->onClick();
    EXPECT_EQ(chosen, "");
}

}  // namespace
}  // namespace game
