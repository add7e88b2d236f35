// Knows all controllers, and runs what has to go on while pages come and go.
#pragma once

#include <memory>
#include <vector>

#include "engine/scene/component.h"

namespace game::Framework {

using namespace engine;

class IController;

class ControllerManager final : public Component {
 public:
    // Kept across scenes.
    static Ref<ControllerManager> instance();

    // Runs at once up to its first wait.
    static RoutineHandle StartControllerCoroutine(Routine routine);
    static void StopControllerCoroutine(RoutineHandle routine) { routine.Stop(); }

    // All there are, in the order in which they were made. It keeps none of them alive.
    static std::vector<std::shared_ptr<IController>> controllers();
    static void AddController(std::weak_ptr<IController> controller);
};

}  // namespace game::Framework
