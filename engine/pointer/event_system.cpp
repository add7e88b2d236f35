#include "engine/pointer/event_system.h"

#include "engine/pointer/input_module.h"
#include "engine/scene/scenes.h"

namespace engine {

COMPONENT(EventSystem, "Engine.EventSystem");

namespace {

Ref<EventSystem> current;

}  // namespace

EventSystem* EventSystem::Current() { return current.get(); }

bool EventSystem::PointerOverUi(int finger) {
    const InputModule* module = current ? current->module() : nullptr;
    const PointerEvent* event = module ? module->Find(finger) : nullptr;
    return event && event->hit.onUi;
}

void EventSystem::Dispatch() {
    InputModule* module = current ? current->module() : nullptr;
    if (module) RunGuarded(module, "a touch", [&] { module->Process(); });
}

void EventSystem::OnEnable() {
    object().GetOrAdd<InputModule>();
    if (!current) current = this;
}

void EventSystem::OnDisable() {
    if (module()) module()->Cancel();
    if (current != this) return;
    current = nullptr;
    for (EventSystem* other : Scenes::FindAll<EventSystem>())
        if (other != this && other->running()) current = other;
}

InputModule* EventSystem::module() const {
    for (InputModule* each : object().GetAll<InputModule>())
        if (each->running()) return each;
    return nullptr;
}

}  // namespace engine
