#include "engine/scene/world.h"

#include <algorithm>
#include <functional>
#include <utility>
#include <vector>

#include "engine/base/clock.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"

namespace engine {

// The running components whose class has one of the hooks of each frame.
class HookList {
 public:
    using Hook = void (Component::*)();

    HookList(const char* name, Hook hook) : name_(name), hook_(hook) {}

    void Add(Component& component, int priority = 0) {
        added_.push_back({&component, component.stint_, priority});
    }

    // Calls all that are listed by now, in the order of their priority; what is added meanwhile waits for the
    // next time.
    void Run() {
        for (const Entry& entry : std::exchange(added_, {}))
            entries_.insert(std::ranges::upper_bound(entries_, entry.priority, {}, &Entry::priority), entry);
        for (const Entry& entry : entries_)
            if (Holds(entry) && entry.component->hadFirstFrame_) entry.component->Call(name_, hook_);
        DropOld();
    }

    // Calls each once, also those that are added meanwhile.
    void RunFirst() {
        for (size_t i = 0; i < added_.size(); i++) {
            const Entry entry = added_[i];
            if (!Holds(entry) || entry.component->hadFirstFrame_) continue;
            entry.component->hadFirstFrame_ = true;
            entry.component->Call(name_, hook_);
        }
        added_.clear();
    }

    void DropOld() {
        for (std::vector<Entry>* list : {&entries_, &added_})
            std::erase_if(*list, [](const Entry& entry) { return !Holds(entry); });
    }

 private:
    struct Entry {
        Component* component;
        uint32_t stint;
        int priority;
    };

    // Has it run without a break since it was listed?
    static bool Holds(const Entry& entry) {
        return entry.component->begun_ && entry.component->stint_ == entry.stint;
    }

    const char* name_;
    Hook hook_;
    std::vector<Entry> entries_;
    // Since the last time.
    std::vector<Entry> added_;
};

namespace {

HookList firstFrames{"OnFirstFrame", &Component::OnFirstFrame};
HookList fixedSteps{"OnFixedStep", &Component::OnFixedStep};
HookList frames{"OnFrame", &Component::OnFrame};
HookList lateFrames{"OnLateFrame", &Component::OnLateFrame};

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

void DropOldHooks() {
    for (HookList* list : {&firstFrames, &fixedSteps, &frames, &lateFrames}) list->DropOld();
}

// Calls all that runs, in tree order.
void Tell(const char* name, const std::function<void(Component&)>& hook) {
    for (Component* component : Scenes::FindAll<Component>())
        if (component->running()) RunGuarded(component, name, [&] { hook(*component); });
}

}  // namespace

void Stage::Enlist(Component& component) {
    const ComponentType& type = *component.type_;
    component.stint_++;
    if (!type.hasFirstFrame) component.hadFirstFrame_ = true;
    if (!component.hadFirstFrame_) firstFrames.Add(component);
    if (type.hasFixedStep) fixedSteps.Add(component);
    if (type.hasFrame) frames.Add(component);
    if (type.hasLateFrame) lateFrames.Add(component, component.latePriority());
}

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

void world::RunFirstFrames() { firstFrames.RunFirst(); }

void world::RunFrames() {
    fixedSteps.Run();
    frames.Run();
}

void world::RunLateFrames() { lateFrames.Run(); }

void world::RunDestruction() {
    DestroyDue();
    // The hooks may destroy more: nothing is drawn beside its replacement.
    while (!markedObjects.empty() || !markedComponents.empty()) {
        for (const Ref<Component>& component : std::exchange(markedComponents, {}))
            if (component) Stage::End(*component);
        for (const Ref<SceneObject>& object : std::exchange(markedObjects, {}))
            if (SceneObject* top = object.get()) Stage::End({&top, 1});
    }
    DropOldHooks();
}

void world::RunSceneChanges() {
    Stage::ChangeScenes();
    DropOldHooks();
}

void world::TellFocus(bool focused) {
    Tell("OnFocus", [&](Component& component) { component.OnFocus(focused); });
}

void world::TellPause(bool paused) {
    Tell("OnPause", [&](Component& component) { component.OnPause(paused); });
}

void world::Quit() {
    Stage::Quit();
    DropOldHooks();
}

void world::Reset() {
    Stage::Reset();
    markedObjects.clear();
    markedComponents.clear();
    delayed.clear();
    DropOldHooks();
    EmptyGraveyard();
}

}  // namespace engine
