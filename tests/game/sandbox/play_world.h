// A small world to play in with real fingers. Places are units from the middle of its bottom edge; the view
// begins in its middle.
#pragma once

#include <cmath>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/drawing/camera.h"
#include "engine/input/fingers.h"
#include "engine/pointer/event_system.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/ui/ui_rect.h"
#include "game/panels/library/lazy_loading.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/objects/sandbox_camera.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sandbox/touch/sandbox_camera_controller.h"

namespace game::Sandbox {

struct PlayWorld {
    static constexpr float width = 40, height = 10.8f;

    PlayWorld() {
        Clock::Step(1 / 60.0);
        world::Reset();
        Scenes::CreateEmpty("Page");
        SceneObject::Create("EventSystem")->Add<EventSystem>();
        SceneObject* eye = SceneObject::Create("MainCamera");
        eye->tag = "MainCamera";
        eye->Add<Camera>();
        eye->Add<SandboxCamera>();

        SceneObject* root = SceneObject::Create("SandboxWorld");
        root->localPosition(Vec2(0, height / -2));
        UiRect::Of(*root).pivot({0.5f, 0});
        UiRect::Of(*root).size({width, height});
        world = root->Add<SandboxWorld>();
        // What lies behind everything, and gives the empty world to fingers.
        SceneObject* blank = SceneObject::Create("Blank", root);
        blank->localPosition(Vec3(0, height / 2, 50));
        auto* behindAll = blank->Add<SortingGroup>();
        behindAll->sortingLayer("Background");
        behindAll->order(-30000);
        blank->Add<BoxCollider>()->size({width, height});
        SceneObject* controller = SceneObject::Create("CameraController", root);
        controller->localPosition(Vec2(0, 0));
        controller->Add<SandboxObject>();
        controller->Add<SandboxCameraController>();
        Frames(2);
    }
    ~PlayWorld() {
        for (const Finger& each : Fingers::all()) Fingers::Release(each.source);
        Frames(2);
        SandboxBehaviourManager::Clear();
        SandboxObjectManager::ClearObjects();
        LazyLoadingManager::Instance().ClearAll();
        world::Reset();
        Clock::Step(0);
    }

    // A thing as large as told, which stands there. It can be carried, unless it is furniture.
    struct Kind {
        Vec2 size{1, 1};
        bool isFurniture = false;
        const char* variety = "";
    };
    SandboxObject& Put(const char* name, Vec2 place, const Kind& kind) {
        SceneObject* root = SceneObject::Create(name, &world->object());
        root->active(false);
        root->localPosition(place);
        auto* thing = root->Add<SandboxObject>();
        thing->variety = kind.variety;
        thing->configs.drag.isGiver = thing->configs.hold.isGiver = !kind.isFurniture;
        SandboxSlot& main = AddSlot(*thing, "Main", {0, kind.size.y / 2}, kind.size);
        main.isMain = true;
        root->active(true);
        RunFrame();
        return *thing;
    }
    SandboxObject& Put(const char* name, Vec2 place) { return Put(name, place, Kind()); }

    // A slot as large as told, around a place seen from its thing.
    static SandboxSlot& AddSlot(SandboxObject& owner, const char* name, Vec2 middle, Vec2 size,
                                SandboxSlot::SlotTag tag = SandboxSlot::SlotTag::None) {
        SceneObject* object = SceneObject::Create(name, &owner.object());
        const bool isAwake = object->activeInScene();
        object->active(false);
        object->localPosition(middle);
        object->Add<BoxCollider>()->size(size);
        auto* slot = object->Add<SandboxSlot>();
        slot->slotTag = tag;
        object->active(true);
        if (isAwake) RunFrame();
        return *slot;
    }
    // One that everything can touch, but that nothing goes into.
    static SandboxSlot& AddContact(SandboxObject& owner, Vec2 middle, Vec2 size) {
        SandboxSlot& slot = AddSlot(owner, "Contact", middle, size, SandboxSlot::SlotTag::Contact);
        slot.configs.contact.allowAllDragableObject = true;
        return slot;
    }

    // A floor on which things lie anywhere, up to a height.
    SandboxSlot& AddGround(float upTo = 2) {
        SandboxObject& ground = Put("Ground", {0, 0}, {.isFurniture = true});
        SandboxSlot& slot =
            AddSlot(ground, "Ground", {0, upTo / 2}, {width, upTo}, SandboxSlot::SlotTag::Ground);
        slot.slotType = SandboxSlot::SlotType::Plane;
        slot.maxObjectCount = -1;
        ground.object().localPosition(Vec3(0, 0, 20));
        return slot;
    }

    // Where a thing is, whatever holds it.
    Vec2 At(const SandboxObject& thing) const {
        return world->object().ToLocal(thing.object().worldPosition());
    }

    // --- Time and fingers

    static void Frames(int count) {
        while (count-- > 0) RunFrame();
    }
    static void Wait(double seconds) { Frames(static_cast<int>(std::lround(seconds * 60))); }

    static FingerSource Source(int finger) { return {FingerSource::Script, finger}; }
    Vec2 OnScreen(Vec2 place) const { return Camera::Main()->ToScreen(world->object().ToWorld(place)); }
    void Press(Vec2 place, int finger = 0) const {
        Fingers::Press(Source(finger), OnScreen(place));
        RunFrame();
    }
    // Comes there in so many frames.
    void Move(Vec2 place, int frames = 6, int finger = 0) const {
        const Vec2 to = OnScreen(place);
        for (const Finger& each : std::vector(Fingers::all()))
            if (each.source == Source(finger))
                for (int i = 1; i <= frames; i++) {
                    Fingers::Move(Source(finger),
                                  each.position + (to - each.position) * (static_cast<float>(i) / frames));
                    RunFrame();
                }
    }
    static void Release(int finger = 0) {
        Fingers::Release(Source(finger));
        RunFrame();
    }
    void Tap(Vec2 place) const {
        Press(place);
        Release();
    }
    void Carry(Vec2 from, Vec2 to) const {
        Press(from);
        Move(to, 20);
        Wait(0.3);
        Release();
    }

    Ref<SandboxWorld> world;
};

}  // namespace game::Sandbox
