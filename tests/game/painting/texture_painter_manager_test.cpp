#include "game/painting/texture_painter_manager.h"

#include <cstdlib>
#include <filesystem>
#include <thread>

#include "engine/base/files.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/resources.h"
#include "tests/engine/drawing/small_screen.h"
#include "tests/engine/temporary_folder.h"

using namespace game;

namespace {

// A part of a dress with two regions side by side, and nothing above them.
class PaintedPart : public SmallScreen {
 protected:
    PaintedPart() {
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        camera->object().tag = "MainCamera";
        SceneObject& skirt = *SceneObject::Create("Skirt");
        part = skirt.Add<TexturePainterManager>();
        Picture mask(100, 60);
        for (int y = 0; y < 40; y++)
            for (int x = 0; x < 100; x++) mask.At(x, y) = x < 50 ? yellow : blue;
        part->maskTex(Texture::Create(std::move(mask)));
        part->PushRecording();
    }
    // On the screen, the part lies 50 pixels to the right and 20 up.
    void Tap(const Pen& pen, Vec2 place) {
        part->Take(pen);
        if (part->ColorTest(place + Vec2(50, 20))) part->ClickDraw(place + Vec2(50, 20));
        part->EndDraw();
        part->PushRecording();
    }
    Color32 At(int x, int y) const { return part->rt()->Read().At(x, y); }

    static Pen Bucket(Color color) {
        return {
            .type = PaintTypes::Bucket, .penColors = {color}, .penTexs = {Texture::Create(Picture(9, 9))}};
    }

    TexturePainterManager* part;
};

}  // namespace

TEST_F(PaintedPart, KeepsPaintInItsRegionAndGoesBack) {
    Tap(Bucket({1, 0, 0, 1}), {10, 10});
    EXPECT_EQ(At(49, 39), red);
    EXPECT_EQ(At(50, 39), white);
    // Beyond the part's edge, where nobody sees it, there is paint, too: so the edge has no pale seam.
    EXPECT_EQ(At(49, 40), red);
    Tap(Bucket({0, 1, 0, 1}), {10, 50});
    EXPECT_EQ(At(10, 50), red) << "no stroke begins there";

    Pen glitter = Bucket({0, 0, 1, 1});
    glitter.drawParticle = true;
    Tap(glitter, {50, 10});
    EXPECT_EQ(part->pMRt()->Read().At(50, 10), red);
    part->PopUndoRecording();
    EXPECT_EQ(At(50, 10), white);
    EXPECT_EQ(part->pMRt()->Read().At(50, 10), black);
    EXPECT_EQ(At(10, 10), red);
    for (int i = 0; i < 5; i++) part->PopUndoRecording();
    EXPECT_EQ(At(10, 10), white);
    EXPECT_EQ(part->cursor(), 0);
}

TEST_F(PaintedPart, TakesBackTenStrokesAndNoMore) {
    for (int i = 1; i <= 12; i++) Tap(Bucket({i / 255.0f, 0, 0, 1}), {10, 10});
    EXPECT_EQ(part->cursor(), 10);
    part->RemoveLastRecording();
    EXPECT_EQ(At(10, 10).r, 12);
    for (int i = 0; i < 20; i++) part->PopUndoRecording();
    EXPECT_EQ(At(10, 10).r, 3);
}

TEST_F(PaintedPart, IsFoundInItsFolderAndKeptWhenSavingFails) {
    const TemporaryFolder place;
    DataFolder::Open(place.path);
    const std::string folder = (place.path / "002_7/").string();
    const auto save = [&](DressPictures pictures) {
        part->CompleteTextures(pictures);
        const DressSaving saving(folder, std::move(pictures));
        while (!saving.done()) std::this_thread::yield();
        return saving.succeeded();
    };
    Tap(Bucket({1, 0, 0, 1}), {10, 10});
    EXPECT_TRUE(save({}));
    Tap(Bucket({0, 1, 0, 1}), {10, 10});
    EXPECT_TRUE(save({}));
    EXPECT_FALSE(std::filesystem::exists(place.path / "002_7.new"));
    const Picture worn = Picture::Decode(ReadFile(folder + "Skirt_icon.png").value());
    EXPECT_EQ(worn.At(10, 10), green);
    EXPECT_EQ(worn.At(10, 50).a, 0);

    part->ClearCanvas();
    part->LoadAtlas(folder);
    EXPECT_EQ(At(10, 10), green);

    // One that can't be written leaves them all as they were.
    EXPECT_FALSE(save({{"Nowhere/Skirt.png", worn}, {"Skirt.png", worn}}));
    EXPECT_EQ(Picture::Decode(ReadFile(folder + "Skirt_icon.png").value()).At(10, 10), green);
}
