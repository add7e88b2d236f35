// The rooms as a child finds them on the first day.
#include "engine/drawing/camera.h"
#include "engine/drawing/render_texture.h"
#include "engine/drawing/renderer.h"
#include "engine/pointer/handlers.h"
#include "engine/pointer/hit.h"
#include "engine/screen/screen.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/behaviours/sandbox_behaviour_place.h"
#include "tests/game/props/visited_room.h"

namespace game::Sandbox {

namespace {

constexpr PageNumber rooms[] = {PageNumber::P003, PageNumber::P004, PageNumber::P005, PageNumber::P006,
                                PageNumber::P007};

struct FirstDay : VisitedRoom {
    // So wide that each room is seen whole.
    FirstDay() { Screen::Open(ScreenKind::Offscreen, 880, 216, "test"); }
    ~FirstDay() override {
        world::Reset();
        Screen::Close();
    }

    static Color32 ColorAt(Vec2 place) {
        Camera& camera = *Camera::Main();
        const Vec3 itsPlace = camera.object().worldPosition();
        const float itsSize = std::exchange(camera.size, 0.01f);
        camera.object().worldPosition(place);
        const Ref<RenderTexture> point = RenderTexture::Create(1, 1);
        camera.DrawInto(*point, camera.layers);
        camera.size = itsSize;
        camera.object().worldPosition(itsPlace);
        return point->Read().pixels.front();
    }

    // Does the thing itself show there, and not what lies before it or in it?
    static bool ShowsAt(const SandboxObject& thing, Vec2 place) {
        const Color32 with = ColorAt(place);
        std::vector<std::pair<Renderer*, Color>> parts;
        for (Renderer* part : thing.object().GetAllBelow<Renderer>())
            if (part->object().GetAbove<SandboxObject>() == &thing)
                parts.emplace_back(part, std::exchange(part->color, Color(0, 0, 0, 0)));
        const Color32 without = ColorAt(place);
        for (const auto& [part, color] : parts) part->color = color;
        return with != without;
    }

    // Whom a finger takes there, that comes down on the screen.
    static const SandboxObject* TakenAt(Vec2 place) {
        const SceneObject* held =
            FindHandler<HandlesDown>(HitTest(Camera::Main()->ToScreen(place)).object.get());
        return held ? held->GetAbove<SandboxObject>() : nullptr;
    }
    // Some things lie hidden until something else is touched. Suits and shoes are a part of whoever wears
    // them.
    static bool CanBeTaken(const SandboxObject& thing) {
        const SandboxSlot* slot = thing.belongSlot.get();
        return thing.configs.drag.isGiver && thing.object().activeInScene() && thing.Interactive() &&
               (!slot || slot->Interactive()) && thing.mainSlot()->eventCollider()->canBeHit() &&
               thing.object().GetAbove<SandboxWorld>();
    }
};

}  // namespace

TEST_F(FirstDay, WhoPressesAThingTakesIt) {
    for (const PageNumber page : rooms) {
        Visit(page);
        Wait(1);
        int pressed = 0;
        for (const SandboxObject* thing : SandboxObjectManager::objects()) {
            if (!CanBeTaken(*thing)) continue;
            // Beside its middle, somebody else's empty corner may lie before it.
            const Collider& body = *thing->mainSlot()->eventCollider();
            for (const float aside : {0.f, 0.3f}) {
                const Vec2 place = body.bounds().center() + Vec2(aside * body.bounds().size().x, 0);
                if (!body.Contains(place) || !ShowsAt(*thing, place)) continue;
                pressed++;
                const SandboxObject* taken = TakenAt(place);
                // Who looks out through glass shows there, too.
                EXPECT_TRUE(taken == thing || (taken && ShowsAt(*taken, place)))
                    << thing->object().path() << " lies below "
                    << (taken ? taken->object().path() : "nothing");
            }
        }
        EXPECT_GT(pressed, 20) << NameOf(page);
    }
}

TEST_F(FirstDay, WhateverIsTakenOffABoardCanBePutBack) {
    int count = 0;
    for (const PageNumber page : rooms) {
        Visit(page);
        for (SandboxObject* thing : SandboxObjectManager::objects()) {
            SandboxSlot* slot = thing->belongSlot.get();
            SandboxBehaviour* lies = thing->currentBehaviour.get();
            // What is closed, like a letter box, takes nothing back.
            if (!slot || !slot->eventCollider() || !slot->eventCollider()->canBeHit() || !lies ||
                lies->type().name != "Sandbox.SandboxBehaviourPlace")
                continue;
            EXPECT_TRUE(lies->Filt() && lies->Overlap()) << thing->object().path();
            for (const SandboxObject* other : SandboxObjectManager::objects())
                for (SandboxSlot* nearer : other->slots()) {
                    if (nearer->object().worldPosition().z >= slot->object().worldPosition().z - 0.0001f)
                        continue;
                    const auto* there = SandboxBehaviourManager::GetBehaviour(
                        BehaviourType::Of<SandboxBehaviourPlace>(), *nearer, *thing);
                    EXPECT_FALSE(there && other != thing && nearer->Interactive() && there->Overlap() &&
                                 there->IsEnabled())
                        << thing->object().path() << " would go to " << nearer->object().path();
                }
            slot->Forget(*thing);
            EXPECT_TRUE(lies->IsEnabled()) << thing->object().path();
            count++;
        }
    }
    EXPECT_GT(count, 100);
}

}  // namespace game::Sandbox
