#include "game/sandbox/objects/renderer_clipper_manager.h"

#include <cstdlib>

#include "engine/drawing/sprite_renderer.h"
#include "engine/skeleton/skeleton_body.h"
#include "game/sandbox/objects/skeleton_renderer_clipper.h"
#include "game/sandbox/objects/sprite_renderer_clipper.h"
#include "tests/game/sandbox/play_room.h"

using namespace game::Sandbox;

namespace {

struct RendererClipperManagerTest : PlayRoom {
    RendererClipperManagerTest() {
        clippers = SceneObject::Create("Clippers")->Add<RendererClipperManager>();
    }

    RendererClipperManager* clippers;
};

}  // namespace

TEST_F(RendererClipperManagerTest, TellsThingsWhenTheyComeNearTheView) {
    // The view is 10.8 high; it counts up to half again as far.
    const float reach = Camera::Main()->view().size().x * 0.75f;
    SandboxObject &near = Put("Near", {reach + 0.4f, 1}), &far = Put("Far", {reach + 0.6f, 1});
    std::string told;
    near.onClipValidChanged().Add(&near, [&](bool valid) { told += valid ? "near " : "not near "; });
    far.onClipValidChanged().Add(&far, [&](bool valid) { told += valid ? "far " : "not far "; });
    Frames(2);
    EXPECT_EQ(told, "") << "the page is not built yet";
    clippers->valid = true;
    Frames(2);
    EXPECT_EQ(told, "near ");
    EXPECT_FALSE(far.clipValid());

    near.object().localPosition(Vec2(reach + 1, 1));
    far.object().localPosition(Vec2(0, 1));
    Frames(2);
    EXPECT_EQ(told, "near not near far ");
    Destroy(&far.object());
    Frames(2);
}

TEST_F(RendererClipperManagerTest, LetsPicturesAndSkeletonsRestOutOfView) {
    Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
    SceneObject &hill = *SceneObject::Create("Hill"), &kid = *SceneObject::Create("Kid");
    const auto& picture = *hill.Add<SpriteRenderer>();
    auto& clipper = *hill.Add<SpriteRendererClipper>();
    clipper.spritePath = "Contents/Common/Textures/Pool/Wave.dyn";
    clipper.rendererRect = {1, 1};
    auto& body = *kid.Add<SkeletonBody>();
    body.data(Resources::Load<SkeletonData>("Spines/Npc/Npc_SkeletonData.asset"));
    kid.Add<SkeletonRenderer>();
    kid.Add<SkeletonRendererClipper>();

    clippers->valid = true;
    for (const bool isSeen : {true, false, true}) {
        for (SceneObject* each : {&hill, &kid}) each->localPosition(Vec2(isSeen ? 0 : 100, 0));
        Frames(2);
        EXPECT_EQ(static_cast<bool>(picture.sprite), isSeen);
        EXPECT_EQ(body.updating, isSeen);
    }
}
