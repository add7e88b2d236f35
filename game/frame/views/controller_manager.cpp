/*
 * Starts the routines of controllers on one component, and keeps a list of weak pointers through
 * which living controllers can be found.
 */
#include "game/frame/views/controller_manager.h"

#include "game/foundation/kept.h"

namespace game::Framework {

COMPONENT(ControllerManager, "Framework.ControllerManager");

static std::vector<std::weak_ptr<IController>> all;

Ref<ControllerManager> ControllerManager::instance() {
    return FindOrKeep<ControllerManager>("ControllerManager");
}

RoutineHandle ControllerManager::StartControllerCoroutine(Routine routine) {
    const Ref<ControllerManager> manager = instance();
    // There is none when the game ends.
    return manager ? manager->Start(std::move(routine)) : RoutineHandle();
}

std::vector<std::shared_ptr<IController>> ControllerManager::controllers() {
    std::vector<std::shared_ptr<IController>> living;
    // lock() gives null for a controller that has gone, and otherwise keeps it alive as long as
    // the caller holds the result.
    for (const auto& controller : all)
        if (auto found = controller.lock()) living.push_back(std::move(found));
    return living;
}

void ControllerManager::AddController(std::weak_ptr<IController> controller) {
    // Expired entries are dropped only here, so the list does not grow with every controller ever
    // made.
    std::erase_if(all, [](const auto& old) { return old.expired(); });
    all.push_back(std::move(controller));
}

}  // namespace game::Framework
