#include "game/bridge/pv_capture_helper.h"

#include "engine/base/files.h"
#include "engine/storage/data_folder.h"
#include "engine/ui/image.h"
#include "tests/engine/drawing/small_screen.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;
using game::PVCaptureHelper;

namespace {

// A screen of 200 by 100 pixels with a red square in the middle.
class CaptureTest : public SmallScreen {
 protected:
    CaptureTest() {
        camera->object().tag = "MainCamera";
        Put(Picture(20, 20, red), {0, 0, 0});
        DataFolder::Open(folder.path / "data");
    }
    ~CaptureTest() override { PVCaptureHelper::ReleaseLastScreenshot(); }

    TemporaryFolder folder;
};

}  // namespace

TEST_F(CaptureTest, AScreenshotIsOneTextureUntilTheScreenChanges) {
    const Ref<Texture> shot = PVCaptureHelper::CaptureScreen(true, -1);
    ASSERT_TRUE(shot);
    EXPECT_EQ(shot->size(), Vec2(200, 100));
    EXPECT_EQ(shot->Read().At(100, 50), red);
    EXPECT_EQ(shot->Read().At(0, 0), clear);
    EXPECT_EQ(PVCaptureHelper::CaptureScreen(false, 1 << 3), shot);
    EXPECT_EQ(shot->Read().At(100, 50), black) << "the square is on another layer";

    const Ref<RenderTexture> render = PVCaptureHelper::GetLastRenderTexture();
    PVCaptureHelper::SetCaptureScreenParm(false, {210, 90});
    const Ref<Texture> other = PVCaptureHelper::CaptureScreen(true, -1);
    PVCaptureHelper::SetCaptureScreenParm(true, {0, 0});
    EXPECT_FALSE(shot);
    EXPECT_EQ(other->size(), Vec2(210, 90));
    EXPECT_EQ(other->Read().At(205, 50), clear);
    EXPECT_EQ(other->Read().At(105, 45), red) << "the picture fills it";
    EXPECT_EQ(PVCaptureHelper::GetLastRenderTexture(), render);

    camera->enabled(false);
    EXPECT_FALSE(PVCaptureHelper::CaptureScreen(true, -1));
}

TEST_F(CaptureTest, APartCanBeCutOutAndSaved) {
    ErrorLines errors;
    EXPECT_FALSE(PVCaptureHelper::ClipCaptureScreenTexture(0, 0, 1, 1, true));
    EXPECT_EQ(errors.lines, std::vector<std::string>{"Please use CaptureScreen before call me!"});
    EXPECT_FALSE(PVCaptureHelper::SaveLastScreenshot((folder.path / "none.png").native()));
    EXPECT_FALSE(PVCaptureHelper::SaveLastScreenshot());

    PVCaptureHelper::CaptureScreen(true, -1);
    const Ref<Texture> part = PVCaptureHelper::ClipCaptureScreenTexture(85, 45, 200, 10, true);
    EXPECT_EQ(part, PVCaptureHelper::GetLastScreenshotTexture2D());
    const auto file = PVCaptureHelper::SaveLastScreenshot();
    ASSERT_TRUE(file);
    EXPECT_EQ(*file, (folder.path / "data/Temporary/screenshot.png").native());
    const Picture saved = Picture::Decode(ReadFile(*file).value());
    EXPECT_EQ(saved.width, 200);
    EXPECT_EQ(saved.At(4, 5), clear);
    EXPECT_EQ(saved.At(5, 5), red);
    EXPECT_EQ(saved.At(199, 5), clear) << "beyond the screen";
}

TEST_F(CaptureTest, AFileIsSavedAsItWas) {
    const std::string png = Picture(3, 2, blue).EncodePng() + "and more";
    folder.Put("boat.png", png);
    const Ref<Texture> boat = PVCaptureHelper::CaptureScreenFromFile((folder.path / "boat.png").native());
    ASSERT_TRUE(boat);
    EXPECT_EQ(boat->size(), Vec2(3, 2));
    const std::string copy = (folder.path / "copy.png").native();
    EXPECT_TRUE(PVCaptureHelper::SaveLastScreenshot(copy));
    EXPECT_EQ(ReadFile(copy), png);
    EXPECT_FALSE(PVCaptureHelper::CaptureScreenFromFile((folder.path / "lost.png").native()));
    EXPECT_FALSE(PVCaptureHelper::SaveLastScreenshot(copy));
}

TEST_F(CaptureTest, AMarkComesOntoTheScreenshot) {
    SceneObject* mark = SceneObject::Create("Mark");
    Put(Picture(4, 4, green), {0.5f, 0, 0}, mark);
    mark->active(false);
    int calls = 0;
    PVCaptureHelper::CaptureScreen(true, -1);
    PVCaptureHelper::AppendWatermarkTemplate(
        mark,
        [&](Ref<Texture> result) {
            calls++;
            EXPECT_EQ(result->Read().At(150, 50), green);
        },
        0, 7);
    EXPECT_TRUE(mark->active());
    EXPECT_EQ(camera->depth, 7);
    for (int frame = 0; frame < 3; frame++) {
        RunFrame();
        PVCaptureHelper::LateUpdateAppendWatermark();
    }
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(mark->active());
    EXPECT_EQ(camera->depth, 0);

    SceneObject::Create("Text", mark);
    SceneObject* logo = SceneObject::Create("Logo", mark);
    logo->Add<Image>();
    EXPECT_EQ(PVCaptureHelper::GetWatermarkTemplateTexture(mark), logo);
}
