#include "engine/skeleton/skeleton_image.h"
#include "engine/skeleton/skeleton_renderer.h"
#include "tests/engine/drawing/small_screen.h"
#include "tests/engine/skeleton/doll.h"

namespace engine {
namespace {

class SkeletonDrawing : public SmallScreen {
 protected:
    Doll doll;
};

TEST_F(SkeletonDrawing, ShowsEverySlotWhereItsBoneStands) {
    SkeletonBody* body = Doll::Make();
    body->object().Add<SkeletonRenderer>();
    EXPECT_EQ(PixelAt(100, 65), red);
    EXPECT_EQ(PixelAt(118, 70), green);
    EXPECT_EQ(PixelAt(100, 80), blue);
    body->skeleton().FindBone("arm")->rotation = 90;
    EXPECT_EQ(PixelAt(118, 70), black);
    body->object().localPosition(Vec2(0.5f, 0));
    EXPECT_EQ(PixelAt(150, 65), red);
}

}  // namespace
}  // namespace engine
