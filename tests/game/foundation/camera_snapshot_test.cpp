#include "game/foundation/camera_snapshot.h"

#include "tests/engine/drawing/small_screen.h"

using namespace engine;
using game::CameraSnapshot;

namespace {

using CameraSnapshotTest = SmallScreen;

}  // namespace

TEST_F(CameraSnapshotTest, TakesAPhotoOfItsLayersAndChangesNothing) {
    SpriteRenderer* toy = Put(Picture(20, 20, red), {0, 0, 0});
    Put(Picture(200, 100, green), {0, 0, 0})->object().layer(3);
    const Ref<RenderTexture> target = RenderTexture::Create(10, 10);
    camera->layers = 1 << 3;
    camera->target = target;
    auto* snapshot = camera->object().Add<CameraSnapshot>();
    snapshot->cullingMask = 1;

    snapshot->Snap();
    const Ref<RenderTexture> photo = snapshot->renderTexture();
    EXPECT_EQ(photo->size(), Vec2(200, 100));
    EXPECT_EQ(photo->Read().At(100, 50), red);
    EXPECT_EQ(photo->Read().At(20, 50), clear);
    EXPECT_EQ(camera->layers, 1 << 3);
    EXPECT_EQ(camera->target, target);

    toy->object().localPosition({0.5f, 0});
    snapshot->Snap();
    EXPECT_EQ(snapshot->renderTexture(), photo);
    EXPECT_EQ(photo->Read().At(100, 50), clear) << "nothing of the photo before";

    snapshot->SetRenderTextureSize(50, 50);
    EXPECT_FALSE(photo);
    snapshot->Snap();
    EXPECT_EQ(snapshot->renderTexture()->size(), Vec2(50, 50));
    snapshot->SetRenderTextureSizeFollowScreen();
    EXPECT_EQ(snapshot->renderTexture()->size(), Vec2(200, 100));
}
