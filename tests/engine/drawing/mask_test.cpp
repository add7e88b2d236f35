#include "engine/drawing/sprite_mask.h"
#include "tests/engine/drawing/small_screen.h"

using namespace engine;

namespace {

// Strips over the whole screen, each masked in its own way, under masks that stand upright.
class Masks : public SmallScreen {
 protected:
    // As wide as told, and as high as the screen.
    static SpriteMask* Mask(int left, int right, SceneObject* parent = nullptr) {
        SceneObject* object = SceneObject::Create("Mask", parent);
        object->worldPosition(Vec2(left + right - 200, 0) / 200.0f);
        auto* mask = object->Add<SpriteMask>();
        mask->sprite = Sprite::Create(Texture::Create(Picture(right - left, 100, white)));
        return mask;
    }
    static SpriteRenderer* Strip(int row, Stencil stencil, SceneObject* parent = nullptr) {
        SpriteRenderer* strip = Put(Picture(200, 10, red), {0, (row - 50 + 5) / 100.0f, 0}, parent);
        strip->mask = stencil.mask;
        strip->isFramed = stencil.isFramed;
        return strip;
    }
    // Where a strip shows, in tens of pixels: "..##"
    static std::string Shown(int row) {
        std::string shown;
        const Picture seen = Screen::Read();
        for (int x = 5; x < 200; x += 10) shown += seen.At(x, row + 5) == red ? '#' : '.';
        return shown;
    }
};

}  // namespace

TEST_F(Masks, HideWhatIsInOrOutsideThemAndFramesAreAskedApart) {
    Strip(0, {MaskMode::Inside});
    Strip(10, {MaskMode::Outside});
    Strip(20, {});
    Strip(30, {MaskMode::Inside, true});
    Strip(40, {MaskMode::Outside, true});
    Strip(50, {MaskMode::None, true});
    // Masks come last in the tree, and act all the same.
    Mask(20, 120);
    Mask(80, 180);
    Mask(10, 50)->isFrame = true;
    for (int frame = 0; frame < 2; frame++) {
        RunFrame();
        EXPECT_EQ(Shown(0), "..################..");
        EXPECT_EQ(Shown(10), "##................##");
        EXPECT_EQ(Shown(20), "####################");
        EXPECT_EQ(Shown(30), "..###...............");
        EXPECT_EQ(Shown(40), ".#..................");
        EXPECT_EQ(Shown(50), ".####...............");
    }
}

TEST_F(Masks, ReachOnlyWhatTheyAreMeantFor) {
    SceneObject* face = SceneObject::Create("Face");
    SceneObject* mouth = SceneObject::Create("Mouth", face);
    Strip(0, {MaskMode::Inside})->order(1);
    Strip(10, {MaskMode::Inside}, face)->order(2);
    Strip(20, {MaskMode::Outside}, mouth)->order(3);
    Strip(30, {MaskMode::Inside})->order(4);
    Strip(40, {MaskMode::Inside}, mouth)->order(5);
    Mask(0, 100)->reach = face;
    Mask(50, 150)->reach = mouth;
    SpriteMask* all = Mask(190, 200);
    RunFrame();
    EXPECT_EQ(Shown(0), "...................#");
    EXPECT_EQ(Shown(10), "##########.........#");
    EXPECT_EQ(Shown(20), "...............####.");
    EXPECT_EQ(Shown(30), "...................#");
    EXPECT_EQ(Shown(40), "###############....#");
    all->enabled(false);
    RunFrame();
    EXPECT_EQ(Shown(0), "....................") << "nothing is left of masks that went";
}

TEST_F(Masks, HaveTheShapeOfTheirPicture) {
    Strip(0, {MaskMode::Inside});
    SpriteMask* mask = Mask(0, 200);
    Picture shape(200, 100, {0, 0, 0, 120});
    for (int x = 50; x < 100; x++) shape.At(x, 5) = {0, 0, 0, 140};
    mask->sprite = Sprite::Create(Texture::Create(shape));
    RunFrame();
    EXPECT_EQ(Shown(0), ".....#####..........");
    mask->cutoff = 0.4f;
    RunFrame();
    EXPECT_EQ(Shown(0), "####################");
}
