#include "engine/pointer/pointer_event.h"

#include <memory>
#include <vector>

namespace engine {

PointerEvent::PointerEvent(int itsFinger, Vec2 itsPosition)
    : finger(itsFinger), position(itsPosition), pressPosition(itsPosition) {}

Ref<PointerEvent> PointerEvent::Create(int finger, Vec2 position) {
    static std::vector<std::unique_ptr<PointerEvent>>& events =
        *new std::vector<std::unique_ptr<PointerEvent>>;
    std::erase_if(events, [](const auto& event) { return !event->referenced(); });
    events.emplace_back(new PointerEvent(finger, position));
    return *events.back();
}

std::string PointerEvent::Describe() const { return "finger " + std::to_string(finger); }

}  // namespace engine
