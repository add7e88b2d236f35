#include "engine/scene/world.h"

#include <algorithm>
#include <functional>
#include <utility>
#include <vector>

#include "engine/base/clock.h"
#include "engine/scene/hook_list.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"

namespace engine {

namespace {

// What was marked since the last time.
std::vector<Ref<SceneObject>> markedObjects;
std::vector<Ref<Component>> markedComponents;

struct Delayed {
    double time;
    std::function<void()> destroy;
};
std::vector<Delayed> delayed;

template <class T>
void DestroyLater(T* target, float delay) {
    delayed.push_back({Clock::Now() + delay, [target = Ref<T>(target)] { Destroy(target); }});
}

void DestroyDue() {
    const double now = Clock::Now() + timeSlack;
    std::erase_if(delayed, [&](const Delayed& each) {
        if (each.time > now) return false;
        each.destroy();
        return true;
    });
}

// Calls all that runs, in tree order.
void Tell(const char* name, const std::function<void(Component&)>& hook) {
    for (Component* component : Scenes::FindAll<Component>())
        if (component->running()) RunGuarded(component, name, [&] { hook(*component); });
}

}  // namespace

void Destroy(SceneObject* object, float delay) {
    if (!object || object->marked_ || object->gone()) return;
    if (delay > 0) return DestroyLater(object, delay);
    object->marked_ = true;
    markedObjects.push_back(object);
}

void Destroy(Component* component, float delay) {
    if (!component || component->marked_ || component->gone()) return;
    if (delay > 0) return DestroyLater(component, delay);
    component->marked_ = true;
    markedComponents.push_back(component);
}

void world::RunFirstFrames() { HookList::firstFrames.RunFirst(); }

void world::RunFrames() {
    HookList::fixedSteps.Run();
    HookList::frames.Run();
}

void world::RunLateFrames() { HookList::lateFrames.Run(); }

void world::RunDestruction() {
    DestroyDue();
    // The hooks may destroy more: nothing is drawn beside its replacement.
    while (!markedObjects.empty() || !markedComponents.empty()) {
        for (const Ref<Component>& component : std::exchange(markedComponents, {}))
            if (component) Stage::End(*component);
        for (const Ref<SceneObject>& object : std::exchange(markedObjects, {}))
            if (SceneObject* top = object.get()) Stage::End({&top, 1});
    }
    HookList::DropOldOfAll();
}

void world::RunSceneChanges() {
    Stage::ChangeScenes();
    HookList::DropOldOfAll();
}

void world::TellFocus(bool focused) {
    Tell("OnFocus", [&](Component& component) { component.OnFocus(focused); });
}

void world::TellPause(bool paused) {
    Tell("OnPause", [&](Component& component) { component.OnPause(paused); });
}

void world::Quit() {
    Stage::Quit();
    HookList::DropOldOfAll();
}

void world::Reset() {
    Stage::Reset();
    markedObjects.clear();
    markedComponents.clear();
    delayed.clear();
    HookList::DropOldOfAll();
    // Those that are freed may bury what belongs to them.
    EmptyGraveyard();
    EmptyGraveyard();
}

}  // namespace engine
