#include "game/characters/emoji/fx_panel.h"

#include <cstdlib>

#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "game/characters/face/animator_deployer.h"
#include "game/characters/people/deployers_generator.h"
#include "game/sandbox/objects/interfaces.h"
#include "tests/game/sandbox/play_room.h"

using namespace game::Characters;
using namespace game::Sandbox;

struct FxPanelTest : PlayRoom {
    FxPanelTest() {
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        canvas = SceneObject::Create("Canvas")->Add<Canvas>();
        panel = Resources::Load<Template>("Contents/Common/Prefabs/UI/FacialExpressionFrame")
                    ->Make(&canvas->object());
        mum =
            SandboxObjectManager::CreateObject("Contents/Common/Prefabs/Npc/Npc002.prefab", &world->object());
        mum->localPosition({0, 2});
        for (int i = 0; i < 300 && !mum->person()->isReady(); i++) RunFrame();
        Frames(2);
    }

    Vec2 Place(const char* name) const { return canvas->ToScreen(panel->FindBelow(name)->worldPosition()); }
    static void Tap(Vec2 place) {
        Fingers::Press(FingerSource{}, place);
        Frames(3);
        Fingers::Release(FingerSource{});
    }
    const std::string& Expression() const {
        return DeployersGenerator::Of(*mum)->animatorDeployer()->SerializedFxKey();
    }

    Canvas* canvas;
    SceneObject* panel;
    SandboxObject* mum;
};

TEST_F(FxPanelTest, GivesAFaceToWhomeverItIsDroppedOn) {
    Tap(Place("Switch"));
    Frames(90);
    const Vec2 angry = Place("Angry"), crying = Place("Crying");

    // A tap, however short, leaves the row as it was.
    Tap(angry);
    Frames(60);
    EXPECT_EQ(Place("Angry"), angry);
    EXPECT_EQ(Place("Crying"), crying);
    EXPECT_EQ(Expression(), "Default");

    Fingers::Press(FingerSource{}, angry);
    Frames(3);
    const Vec2 head = mum->object().FindBelow("SpriteMask")->worldPosition();
    Fingers::Move(FingerSource{}, Camera::Main()->ToScreen(head));
    Frames(3);
    EXPECT_EQ(Expression(), "Angry");
    EXPECT_LT(Place("Crying").x, crying.x);
    // Also when it is let go before the others have made way.
    Fingers::Release(FingerSource{});
    Frames(60);
    EXPECT_EQ(Place("Angry"), angry);
    EXPECT_EQ(Place("Crying"), crying);

    Tap(Place("Switch"));
    Frames(60);
    EXPECT_FALSE(panel->FindBelow("Faces")->activeInScene());
}

TEST_F(FxPanelTest, StaysWhileTheFingerTouchesTheSamePerson) {
    Tap(Place("Switch"));
    Frames(90);
    Fingers::Press(FingerSource{}, Place("Angry"));
    Frames(3);
    const SceneObject& face = *mum->object().FindBelow("SpriteMask");
    const Rect hair = mum->object().FindBelow("Head")->Need<Collider>().bounds();
    for (const Vec2 place : {Vec2(face.worldPosition()), Vec2(hair.center().x, hair.max.y - 0.1f)}) {
        Fingers::Move(FingerSource{}, Camera::Main()->ToScreen(place));
        Frames(3);
        EXPECT_EQ(Expression(), "Angry");
    }
}

TEST_F(FxPanelTest, GivesItToWhoStandsInFront) {
    SandboxObject* dad =
        SandboxObjectManager::CreateObject("Contents/Common/Prefabs/Npc/Npc002.prefab", &world->object());
    for (int i = 0; i < 300 && !dad->person()->isReady(); i++) RunFrame();
    Tap(Place("Switch"));
    Frames(90);
    const Vec2 crying = Place("Crying");
    for (SandboxObject* front : {dad, mum}) {
        SandboxObject* behind = front == mum ? dad : mum;
        front->localPosition({0, 1.5f});
        front->order(OrderAtHeight(1.5f));
        behind->localPosition({0, 2});
        behind->order(OrderAtHeight(2));
        Frames(2);
        Fingers::Press(FingerSource{}, crying);
        Frames(3);
        const Vec2 head = front->object().FindBelow("SpriteMask")->worldPosition();
        Fingers::Move(FingerSource{}, Camera::Main()->ToScreen(head));
        Frames(3);
        Fingers::Release(FingerSource{});
        Frames(60);
        EXPECT_EQ(DeployersGenerator::Of(*front)->animatorDeployer()->SerializedFxKey(), "Crying");
        EXPECT_EQ(DeployersGenerator::Of(*behind)->animatorDeployer()->SerializedFxKey(),
                  front == mum ? "Crying" : "Default");
    }
}

TEST_F(FxPanelTest, GivesNothingToWhomAFaceIsOnlyCarriedPast) {
    SandboxObject* dad =
        SandboxObjectManager::CreateObject("Contents/Common/Prefabs/Npc/Npc008.prefab", &world->object());
    dad->localPosition({1.5f, 2});
    for (int i = 0; i < 300 && !dad->person()->isReady(); i++) RunFrame();
    AnimatorDeployer& sleeper = *DeployersGenerator::Of(*mum)->animatorDeployer();
    sleeper.StartSleeping();
    Tap(Place("Switch"));
    Frames(90);
    Fingers::Press(FingerSource{}, Place("Angry"));
    Frames(3);
    for (const SandboxObject* each : {mum, dad}) {
        const Vec2 head = each->object().FindBelow("SpriteMask")->worldPosition();
        Fingers::Move(FingerSource{}, Camera::Main()->ToScreen(head));
        Frames(3);
        EXPECT_EQ(DeployersGenerator::Of(*each)->animatorDeployer()->SerializedFxKey(), "Angry");
    }
    Fingers::Release(FingerSource{});
    Frames(3);
    EXPECT_EQ(DeployersGenerator::Of(*dad)->animatorDeployer()->SerializedFxKey(), "Angry");
    EXPECT_TRUE(sleeper.isSleeping());
    sleeper.FxRevert();
    EXPECT_EQ(Expression(), "Default");
}

TEST_F(FxPanelTest, LetsAPictureVanish) {
    SceneObject& angry = panel->NeedBelow("Angry");
    int vanished = 0;
    panel->Get<FxPanel>()->DoFade(angry, 0.3f, [&] { vanished++; });
    Frames(9);
    EXPECT_EQ(vanished, 0);
    Frames(20);
    EXPECT_EQ(vanished, 1);
    EXPECT_EQ(angry.Get<Image>()->alpha(), 0);
}
