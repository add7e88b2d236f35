/*
 * Keeps named events for each scene object, and runs them through an optional check and an
 * optional delay. Invoke asks the predicate first, then either acts at once or hands the action to
 * convert.
 */
#include "game/frame/buttons/adaptable_event.h"

#include <utility>

namespace game::Framework {

void AdaptableEvent::call(Action only) {
    call_.Clear();
    call_.Add([only = std::move(only)](const Arguments&) { only(); });
}

void AdaptableEvent::Invoke(Arguments arguments) {
    if (predicate && !predicate()) return;
    // The action owns its arguments and checks the event through a Ref, so convert may keep it and
    // run it after Invoke has returned, even when the event is gone.
    const Action action = [self = Ref<AdaptableEvent>(this), arguments = std::move(arguments)] {
        if (self) self->call_(arguments);
    };
    if (convert) {
        convert(action);
    } else {
        action();
    }
}

AdaptableEvent& GameObjectAdaptableEventShortcuts::GetEvent(SceneObject& object, std::string_view name) {
    return GetEvents(object).try_emplace(std::string(name), name).first->second;
}

GameObjectAdaptableEventShortcuts::Events& GameObjectAdaptableEventShortcuts::GetEvents(SceneObject& object) {
    // How many objects are added before those that are gone are cleared away.
    constexpr int patience = 100;
    static auto& all = *new std::unordered_map<Ref<SceneObject>, Events>;
    static int added = 0;

    if (const auto found = all.find(object); found != all.end()) return found->second;
    // Sweeps on the 100th, 200th and so on new object, not on each lookup.
    if (++added % patience == 0) std::erase_if(all, [](const auto& entry) { return !entry.first; });
    return all[object];
}

}  // namespace game::Framework
