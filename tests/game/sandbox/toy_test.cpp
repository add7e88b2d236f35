/*
 * Drops toys into a small scene and checks where they come to rest. The fixture starts from an
 * empty world with an event system, a main camera and two pieces of ground. MakeToy places a toy,
 * Carry drags it with a scripted finger through screen coordinates, and both let 90 frames run, so
 * that ExpectAt sees a settled toy.
 */
#include "game/sandbox/toy.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/geometry/collider.h"
#include "engine/input/fingers.h"
#include "engine/pointer/event_system.h"
#include "engine/scene/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "game/sandbox/draggable.h"

using namespace engine;

namespace {

// A floor whose top is at -2, and a board above it at 1. Toys are one unit high.
class ToyTest : public testing::Test {
 protected:
    ToyTest() {
        world::Reset();
        Clock::Step(1 / 60.0);
        SceneObject::Create("EventSystem")->Add<EventSystem>();
        SceneObject* eye = SceneObject::Create("Camera");
        eye->tag = "MainCamera";
        camera = eye->Add<Camera>();
        auto* floor = MakeGround("Floor")->Add<BoxCollider>();
        // The box lies around its offset, so its top is at -4 + 4 / 2 = -2 and a toy standing on
        // it has its middle at -1.5. On the board at 1 that is 1.5.
        floor->offset({0, -4});
        floor->size({30, 4});
        MakeGround("Board")->Add<LineCollider>()->points({{2, 1}, {4, 1}});
    }
    ~ToyTest() override {
        world::Reset();
        Clock::Step(0);
    }

    static SceneObject* MakeGround(const std::string& name) {
        SceneObject* ground = SceneObject::Create(name);
        ground->tag = "Ground";
        return ground;
    }

    static SceneObject* MakeToy(Vec2 place) {
        SceneObject* toy = SceneObject::Create("Toy");
        toy->localPosition(place);
        toy->Add<SpriteRenderer>();
        toy->Add<BoxCollider>();
        toy->Add<game::Sandbox::Draggable>();
        toy->Add<game::Sandbox::Toy>();
        Wait();
        return toy;
    }

    static void Wait() {
        for (int frame = 0; frame < 90; frame++) RunFrame();
    }

    void Carry(const SceneObject& toy, Vec2 to) const {
        const FingerSource finger{FingerSource::Script, 0};
        Fingers::Press(finger, camera->ToScreen(toy.worldPosition()));
        // The press and the move each get a frame of their own before the finger lets go.
        RunFrame();
        Fingers::Move(finger, camera->ToScreen(to));
        RunFrame();
        Fingers::Release(finger);
        Wait();
    }

    static void ExpectAt(const SceneObject& toy, Vec2 place) {
        EXPECT_NEAR(toy.worldPosition().x, place.x, 0.01f);
        EXPECT_NEAR(toy.worldPosition().y, place.y, 0.01f);
        EXPECT_EQ(toy.localScale(), Vec2(1, 1));
    }

    Camera* camera;
};

}  // namespace

TEST_F(ToyTest, StandsOnTheGroundBelowWhereItIsPutDown) {
    const SceneObject& toy = *MakeToy({0, 3});
    ExpectAt(toy, {0, -1.5f});
    Carry(toy, {3, 4});
    ExpectAt(toy, {3, 1.5f});
    Carry(toy, {3, 1.3f});
    ExpectAt(toy, {3, 1.5f});  // a little too low still counts
    // The toy's lower edge is now at 0, a whole unit under the board, so it falls past it. At 1.3
    // the edge was at 0.8 and the board still took it.
    Carry(toy, {3, 0.5f});
    ExpectAt(toy, {3, -1.5f});
    // This place is within the height of the floor, from -6 to -2, so the toy stays where it was
    // put.
    Carry(toy, {-1, -3});
    ExpectAt(toy, {-1, -3});
}

TEST_F(ToyTest, IsNeverLostOutsideTheView) {
    // 40 is beyond the view and also beyond the floor, which ends at 15. The toy has to come back
    // into the view to find ground.
    const SceneObject& toy = *MakeToy({40, 0});
    const Rect view = camera->view();
    ExpectAt(toy, {view.max.x - 0.5f, -1.5f});
    Carry(toy, view.min);
    ExpectAt(toy, view.min + 0.5f);
    camera->size = 4;  // as on a smaller screen
    // Nobody touches the toy here: it has to follow the corner of the view by itself.
    Wait();
    ExpectAt(toy, camera->view().min + 0.5f);
}

TEST_F(ToyTest, IsNotPutDownBehindTheInterface) {
    const SceneObject& toy = *MakeToy({0, -2});
    SceneObject* canvas = SceneObject::Create("Canvas");
    canvas->Add<Canvas>();
    auto& panel = SceneObject::Create("Panel", canvas)->Add<Image>()->rect();
    panel.anchorMin({1, 0});
    panel.anchorMax({1, 1});
    panel.offsetMin({-300, 0});
    panel.offsetMax({-20, 0});
    Carry(toy, {9, -3});
    // Both bounds together leave the middle of the toy between 4 and 3.4 units from the right
    // edge: beside the panel, but no further off than needed.
    EXPECT_LT(toy.worldPosition().x + 0.4f, camera->view().max.x - 3);
    EXPECT_GT(toy.worldPosition().x, camera->view().max.x - 4);
    // What covers everything, like a question, will go again.
    panel.anchorMin({0, 0});
    panel.offsetMin({0, 0});
    const SceneObject& other = *MakeToy({5, -2});
    ExpectAt(other, {5, -2});
}

TEST_F(ToyTest, WhoeverStandsLowerIsInFront) {
    const SceneObject &far = *MakeToy({0, -2}), &near = *MakeToy({0.5f, -3});
    const auto order = [](const SceneObject& toy) { return toy.Get<Renderer>()->order(); };
    EXPECT_GT(order(near), order(far));
    Carry(far, {-2, -4});
    EXPECT_GT(order(far), order(near));
}
