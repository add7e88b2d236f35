#include <gmock/gmock.h>

#include "engine/skeleton/skeleton_image.h"
#include "engine/skeleton/skeleton_renderer.h"
#include "engine/ui/canvas.h"
#include "tests/engine/drawing/small_screen.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/skeleton/doll.h"

namespace engine {
namespace {

using testing::ElementsAre;

class SkeletonDrawing : public SmallScreen {
 protected:
    static SkeletonRenderer* Part(SkeletonBody* body, std::string from, std::string to) {
        auto* part = SceneObject::Create("Part", &body->object())->Add<SkeletonRenderer>();
        part->from(std::move(from));
        part->to(std::move(to));
        return part;
    }
    // Puts a picture on a slot, as the game does when somebody dresses.
    static void Exchange(Skeleton& skeleton, std::string_view slotName, const Ref<Sprite>& picture) {
        const Skeleton::Slot& slot = *skeleton.FindSlot(slotName);
        auto skin = std::make_shared<Skin>(*skeleton.skin());
        const Skin::Entry old = skin->EntriesOf(slot.index).at(0);
        skin->Put(slot.index, old.name, old.attachment->With(picture));
        skeleton.skin(skin);
    }
    static Ref<Sprite> Paint(int width, int height, Color32 color) {
        return Sprite::Create(Texture::Create(Picture(width, height, color)));
    }

    Doll doll;
};

TEST_F(SkeletonDrawing, ShowsEverySlotWhereItsBoneStands) {
    SkeletonBody* body = Doll::Make();
    body->object().Add<SkeletonRenderer>();
    EXPECT_EQ(PixelAt(100, 65), red);
    EXPECT_EQ(PixelAt(118, 70), green);
    EXPECT_EQ(PixelAt(100, 80), blue);
    body->skin("party");
    EXPECT_EQ(PixelAt(100, 80), white);
    body->skeleton().FindBone("arm")->rotation = 90;
    EXPECT_EQ(PixelAt(118, 70), black);
    body->object().localPosition(Vec2(0.5f, 0));
    EXPECT_EQ(PixelAt(150, 65), red);
}

TEST_F(SkeletonDrawing, TellsWhereItIsDrawn) {
    SkeletonBody* body = Doll::Make();
    const auto* part = body->object().Add<SkeletonRenderer>();
    const auto isDrawnAt = [&](float x, float y) {
        const auto shapes = part->Shapes(body->object().placement());
        return std::ranges::any_of(shapes, [&](const auto& each) {
            return each.Shows(camera->ToWorld({x, y}));
        });
    };
    RunFrame();
    EXPECT_TRUE(isDrawnAt(100.5f, 65.5f) && isDrawnAt(118.5f, 70.5f) && isDrawnAt(100.5f, 80.5f));
    EXPECT_FALSE(isDrawnAt(130.5f, 70.5f));
    body->skeleton().FindBone("arm")->rotation = 90;
    body->object().localPosition(Vec2(0.5f, 0));
    RunFrame();
    EXPECT_TRUE(isDrawnAt(150.5f, 65.5f));
    EXPECT_FALSE(isDrawnAt(168.5f, 70.5f));
}

TEST_F(SkeletonDrawing, PartsHaveAnOrderOfTheirOwn) {
    SkeletonBody* body = Doll::Make();
    Part(body, "", "trunk");
    SkeletonRenderer* hat = Part(body, "hat", "");
    SpriteRenderer* between = Put(Picture(200, 100, white), {0, 0, 0});
    hat->order(2);
    between->order(1);
    EXPECT_EQ(PixelAt(100, 65), white);
    EXPECT_EQ(PixelAt(100, 80), blue);

    const ErrorLines errors;
    Part(body, "tail", "");
    RunFrame();
    RunFrame();
    EXPECT_THAT(errors.lines, ElementsAre("Doll/Part: Doll.skeleton has no slot \"tail\""));
}

TEST_F(SkeletonDrawing, PicturesAreReplacedWhileItLives) {
    SkeletonBody* body = Doll::Make();
    Skeleton& skeleton = body->skeleton();
    body->object().Add<SkeletonRenderer>();
    // A plain one has its own size, with its middle as far away as its clear edges tell.
    const Ref<Sprite> wide = Paint(60, 4, yellow);
    wide->trimOffset = {20, 0};
    Exchange(skeleton, "trunk", wide);
    EXPECT_EQ(PixelAt(145, 60), yellow);
    EXPECT_EQ(PixelAt(100, 65), black);
    // Others still wear what the file says.
    EXPECT_EQ(body->data()->skins[0]->Find(1, "trunk")->picture->rect.size(), Vec2(20, 40));

    // On a mesh, the uncut picture takes the place of the old one: its right half is left here, and of the
    // mesh what lies behind it.
    const Ref<Sprite> half = Paint(60, 80, green);
    half->fullSize = {120, 80};
    half->trimOffset = {30, 0};
    Exchange(skeleton, "dress", half);
    skeleton.FindSlot("dress")->attachment = "dress";
    skeleton.FindSlot("trunk")->attachment = "";
    EXPECT_EQ(PixelAt(103, 60), green);
    EXPECT_EQ(PixelAt(97, 60), black);
}

TEST_F(SkeletonDrawing, MeshesAreBentBySeveralBones) {
    SkeletonBody* body = Doll::Make();
    auto* part = Part(body, "dress", "");
    body->skeleton().FindSlot("dress")->attachment = "dress";
    const auto expectMoved = [&](const std::vector<float>& by) {
        RunFrame();
        const std::vector<Vec2> before = part->mesh()->vertices;
        body->skeleton().FindBone("arm")->position.y += 1;
        RunFrame();
        std::vector<float> moved;
        for (size_t i = 0; i < before.size(); i++) moved.push_back(part->mesh()->vertices[i].y - before[i].y);
        EXPECT_THAT(moved, testing::Pointwise(testing::FloatNear(1e-5f), by));
    };
    expectMoved({0, 0, 0.5f, 1});

    // Where a picture has only its right half, the mesh is cut, and bends there as it did.
    const Ref<Sprite> half = Paint(60, 80, green);
    half->fullSize = {120, 80};
    half->trimOffset = {30, 0};
    Exchange(body->skeleton(), "dress", half);
    expectMoved({0.25f, 0.5f, 0.25f, 0.25f, 0.5f, 1, 0.5f});
}

TEST_F(SkeletonDrawing, SlotsHaveMaterialsOfTheirOwn) {
    SkeletonBody* body = Doll::Make();
    auto* renderer = body->object().Add<SkeletonRenderer>();
    body->object().localScale({1, 0});
    int built = 0;
    renderer->onRebuilt.Add([&] { built++; });
    RunFrame();
    EXPECT_EQ(renderer->materials.size(), 1u);

    const Ref<Material> own = Material::Create();
    body->skeleton().FindSlot("trunk")->material = own;
    RunFrame();
    EXPECT_THAT(renderer->materials, ElementsAre(nullptr, own, nullptr));
    EXPECT_THAT(renderer->mesh()->parts[1], ElementsAre(4, 5, 6, 4, 6, 7));

    // What is clear costs nothing.
    body->skeleton().FindSlot("trunk")->material = nullptr;
    Exchange(body->skeleton(), "trunk", Resources::Load<Sprite>("Doll/clear"));
    RunFrame();
    EXPECT_EQ(renderer->materials.size(), 1u);
    EXPECT_EQ(renderer->mesh()->vertices.size(), 8u);
    EXPECT_EQ(built, 3) << "also while it is flat";
}

TEST_F(SkeletonDrawing, StandsOnCanvasesToo) {
    SceneObject* canvas = SceneObject::Create("Canvas");
    canvas->Add<Canvas>();
    SkeletonBody* body = Doll::Make();
    body->object().parent(canvas, Keep::Local);
    auto* image = body->object().Add<SkeletonImage>();
    image->rect().position({30, 0});
    EXPECT_EQ(PixelAt(130, 65), red);
}

}  // namespace
}  // namespace engine
