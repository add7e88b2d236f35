#include "engine/scene/message.h"

#include "engine/base/run_guarded.h"

namespace engine {

void Tell(const SceneObject* target, std::string_view name, const std::any& record) {
    if (!target || target->leaving()) return;
    for (HandlesMessage* each : target->GetAll<HandlesMessage>()) {
        auto& component = dynamic_cast<Component&>(*each);
        if (component.running()) RunGuarded(&component, "a message", [&] { each->OnMessage(name, record); });
    }
}

}  // namespace engine
