/*
 * Plays the folding of a cloth and judges it by the height of its mesh: 100 when flat, under 65
 * when folded. Play needs a texture first; then frames move the fold on until its duration is over
 * and the status returns to None. The mesh stays folded at that point, and Stop is what makes it
 * flat again.
 */
#include "game/characters/wear/animated_mesh_animator.h"

#include <algorithm>
#include <cstdlib>

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/drawing/texture.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"

using namespace game::Characters;

namespace {

class FoldingCloth : public testing::Test {
 protected:
    FoldingCloth() {
        // With 0.1 seconds a frame, the fold of half a second set below takes five frames.
        Clock::Step(0.1);
        world::Reset();
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        SceneObject* object = SceneObject::Create("Fold");
        shown = object->Add<MeshRenderer>();
        cloth = object->Add<AnimatedMeshAnimator>();
        cloth->duration = 0.5f;
        cloth->loop = 1;
    }
    ~FoldingCloth() override {
        world::Reset();
        Clock::Step(0);
    }
    // Takes the distance between the lowest and highest vertex, so it needs a mesh that has been
    // built already.
    float Height() const {
        const auto [low, high] = std::ranges::minmax(shown->mesh->vertices, {}, &Vec2::y);
        return high.y - low.y;
    }

    Ref<MeshRenderer> shown;
    Ref<AnimatedMeshAnimator> cloth;
};

}  // namespace

TEST_F(FoldingCloth, FoldsOnceAndStaysFolded) {
    cloth->Play();
    EXPECT_EQ(cloth->Status(), AnimatedMeshAnimator::None) << "there is nothing on it";
    cloth->Texture(Texture::Create(Picture(4, 4, {255, 0, 0, 255})));
    cloth->Play();
    EXPECT_FLOAT_EQ(Height(), 100);
    // Three frames are 0.3 of the 0.5 seconds: well under way, but not done.
    for (int frame = 0; frame < 3; frame++) RunFrame();
    EXPECT_EQ(cloth->Status(), AnimatedMeshAnimator::Playing);
    EXPECT_LT(Height(), 95);
    cloth->Pause();
    const float paused = Height();
    // As many frames again would have ended the fold if the pause did not hold.
    for (int frame = 0; frame < 3; frame++) RunFrame();
    EXPECT_EQ(Height(), paused);
    cloth->Resume();
    // Ten frames are a full second, more than the 0.2 that were left.
    for (int frame = 0; frame < 10; frame++) RunFrame();
    EXPECT_EQ(cloth->Status(), AnimatedMeshAnimator::None);
    EXPECT_LT(Height(), 65);
    cloth->Stop();
    EXPECT_FLOAT_EQ(Height(), 100);
}

TEST_F(FoldingCloth, IsFoldedAtOnceWhenThatTakesNoTime) {
    cloth->Texture(Texture::Create(Picture(4, 4, {255, 0, 0, 255})));
    cloth->duration = 0;
    for (int time = 0; time < 2; time++) {
        cloth->Play();
        // Checked before a frame has run, so Play itself must reach the folded shape when the
        // duration is 0.
        EXPECT_LT(Height(), 65);
        for (int frame = 0; frame < 2; frame++) RunFrame();
        EXPECT_EQ(cloth->Status(), AnimatedMeshAnimator::None) << "it can fold again";
    }
}
