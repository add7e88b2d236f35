// The instant camera, its cards and the frame.
#include <filesystem>

#include "engine/screen/screen.h"
#include "game/props/garden/photo.h"
#include "game/props/garden/photo_frame.h"
#include "game/props/garden/polaroid.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "tests/game/props/visited_room.h"

namespace game::Sandbox {

namespace {

constexpr const char* card = "Obj_P004_Photo";

struct GardenPhotos : VisitedRoom {
    GardenPhotos() { Screen::Open(ScreenKind::Offscreen, 320, 180, "test"); }
    ~GardenPhotos() override {
        world::Reset();
        Screen::Close();
    }

    static bool CanShoot() {
        const SandboxObject& camera = Thing("Polaroid");
        return camera.Interactive() && camera.mainSlot()->eventCollider()->enabled();
    }
    // Real time passes while the file is written.
    static void TakePhoto() {
        Thing("Polaroid").mainSlot()->onClick()();
        EXPECT_FALSE(CanShoot());
        while (!CanShoot()) RunFrame();
    }
    static std::vector<SandboxObject*> Cards() {
        std::vector<SandboxObject*> cards = SandboxObjectManager::objects();
        std::erase_if(cards, [](const SandboxObject* each) { return each->variety != card; });
        return cards;
    }
    static std::vector<Color32> PictureOf(const SandboxObject& thing) {
        const auto* photo = thing.object().Get<CustomActionPhoto>();
        const SpriteRenderer& shown =
            photo ? *photo->photoSp : *thing.object().Need<CustomActionPhotoFrame>().photoSp;
        return shown.sprite->texture->Read().pixels;
    }
};

}  // namespace

TEST_F(GardenPhotos, ShowTheGardenAsItWasAlsoTomorrow) {
    Visit(PageNumber::P004);
    TakePhoto();
    ASSERT_EQ(Cards().size(), 1u);
    const SandboxObject& taken = *Cards().front();
    EXPECT_EQ(taken.belongSlot->object().name(), "Ground");
    const auto& photo = taken.object().Need<CustomActionPhoto>();
    // Whatever the screen's shape, it fills its place on the card.
    EXPECT_NEAR(photo.photoSp->worldBounds().size().x, 2.14f, 0.02f);
    EXPECT_NEAR(photo.photoSp->worldBounds().size().y, 1.2f, 0.02f);
    const std::string file = CustomActionPhoto::FileOf(photo.photoKey);
    const std::vector<Color32> picture = PictureOf(taken);

    Visit(PageNumber::P004);
    ASSERT_EQ(Cards().size(), 1u);
    EXPECT_EQ(PictureOf(*Cards().front()), picture);

    // When that is damaged, the card has its own picture.
    std::filesystem::resize_file(file, 100);
    Visit(PageNumber::P004);
    ASSERT_EQ(Cards().size(), 1u);
    EXPECT_NE(PictureOf(*Cards().front()), picture);
}

TEST_F(GardenPhotos, AreGivenBackByTheFrameForAnother) {
    Visit(PageNumber::P004);
    const std::vector<Color32> before = PictureOf(Thing("PhotoFrame"));
    TakePhoto();
    SandboxObject& first = *Cards().front();
    Put(card, Thing("PhotoFrame"), "Container");
    EXPECT_EQ(first.localScale(), Vec2(0, 0));
    const std::vector<Color32> framed = PictureOf(Thing("PhotoFrame"));
    EXPECT_NE(framed, before);

    // The garden looks different now.
    Thing("SoccerBall").object().active(false);
    TakePhoto();
    SandboxObject& second = *Cards().back();
    Put<SandboxBehaviourPlace>(second, *Thing("PhotoFrame").FindSlot("Container"));
    while (second.localScale() != Vec2(0, 0)) RunFrame();
    const std::vector<Color32> now = PictureOf(Thing("PhotoFrame"));
    EXPECT_NE(now, framed);

    // The game is killed while the first one still falls, and both are on the disk as lying in the frame.
    SandboxObjectManager::CheckDirtyObjectsAndWriteFile(false);
    SandboxObjectManager::FinishWriting();
    std::filesystem::copy(place.path / "data", place.path / "killed",
                          std::filesystem::copy_options::recursive);
    const auto expectExchanged = [&] {
        ASSERT_EQ(Cards().size(), 2u);
        const SandboxSlot& inside = *Thing("PhotoFrame").FindSlot("Container");
        ASSERT_EQ(inside.objectCount(), 1);
        EXPECT_EQ(PictureOf(Thing("PhotoFrame")), now);
        const SandboxObject& free = *Cards()[Cards().front() == inside.objects().front()];
        EXPECT_EQ(free.belongSlot->object().name(), "Ground");
        EXPECT_EQ(free.localScale(), Vec2(1, 1));
    };
    Wait(1);
    expectExchanged();
    Visit(PageNumber::P004);
    expectExchanged();
    Start("killed");
    Visit(PageNumber::P004);
    Wait(1);
    expectExchanged();
}

TEST_F(GardenPhotos, AreThereAlsoWhenTheChildLeftAtOnce) {
    Visit(PageNumber::P004);
    Thing("Polaroid").mainSlot()->onClick()();
    for (int frame = 0; frame < 3; frame++) RunFrame();
    EXPECT_TRUE(Cards().empty());
    Visit(PageNumber::P004);
    ASSERT_EQ(Cards().size(), 1u);
    const SandboxObject& taken = *Cards().front();
    EXPECT_EQ(taken.belongSlot->object().name(), "Ground");
    EXPECT_TRUE(taken.object().Need<CustomActionPhoto>().photoSp->sprite->path.empty())
        << "it shows no photo";
}

TEST_F(GardenPhotos, ThatCannotBeWrittenMakeNoCard) {
    Visit(PageNumber::P004);
    std::filesystem::remove_all(place.path / "data/P004");
    place.Put("data/P004", "no folder");
    TakePhoto();
    EXPECT_TRUE(Cards().empty());
    std::filesystem::remove(place.path / "data/P004");
    TakePhoto();
    EXPECT_EQ(Cards().size(), 1u);
}

}  // namespace game::Sandbox
