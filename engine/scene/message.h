// Tells an object something by name, with a record that both sides know: Tell(object, "OnDown", touch);
#pragma once

#include <any>
#include <string_view>

#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace engine {

// What a component fills in to hear of it. It passes over names that mean nothing to it.
struct HandlesMessage {
    virtual ~HandlesMessage() = default;
    virtual void OnMessage(std::string_view name, const std::any& record) = 0;
};

// All running components of the object hear it; one that throws ends only itself. An object that is null or
// destroyed hears nothing.
void Tell(const SceneObject* target, std::string_view name, const std::any& record = {});

}  // namespace engine
