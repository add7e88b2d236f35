// What happens when something is done to an object, like a click. One side detects it, another says what it
// does, a third may hold it back or delay it; none of them knows the others.
//
//     GetEvent(startBtn, InteractionType::OnClick).call([this] { Begin(); });
//     GetEvent(object(), InteractionType::OnClick).Invoke();
#pragma once

#include <any>
#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/scene_object.h"

namespace game::Framework {

using namespace engine;

struct InteractionType {
    static constexpr std::string_view OnClick = "OnClick", OnUp = "OnUp", OnDown = "OnDown";
};

class AdaptableEvent final : public Object {
 public:
    using Action = std::function<void()>;
    using Arguments = std::vector<std::any>;

    explicit AdaptableEvent(std::string_view itsName) : name(itsName) {}

    const std::string name;
    // May it happen now?
    std::function<bool()> predicate;
    // Gets what is to happen, and does it when the time has come, or never. It reads call() only then.
    std::function<void(Action)> convert;

    // What it does. More can be added to it.
    Event<const Arguments&>& call() { return call_; }
    // Makes this all it does.
    void call(Action only);

    void Invoke(Arguments arguments = {});

    std::string Describe() const override { return name; }

 private:
    Event<const Arguments&> call_;
};

// The events of all objects. Each is made when it is first asked for, and goes some time after its object.
class GameObjectAdaptableEventShortcuts {
 public:
    using Events = std::unordered_map<std::string, AdaptableEvent>;

    static AdaptableEvent& GetEvent(SceneObject& object, std::string_view name);
    static Events& GetEvents(SceneObject& object);
};

inline AdaptableEvent& GetEvent(SceneObject& object, std::string_view name) {
    return GameObjectAdaptableEventShortcuts::GetEvent(object, name);
}

}  // namespace game::Framework
