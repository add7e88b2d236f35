// What is seen in one weather only, like the snow on a roof.
#include <any>
#include <vector>

#include "engine/scene/scene_object.h"
#include "game/foundation/notification_center.h"

namespace game::Sandbox {

using namespace engine;

class ShownInWeather final : public Component {
 public:
    // The number of the ball that brings it.
    int weather = 0;
    std::vector<Ref<SceneObject>> parts;
    FIELDS(weather, parts)

    void OnCreate() override {
        Framework::NotificationCenter::AddObserver(NotificationName::OnWeatherChanged, this,
                                                   [this](Object*, const std::any& now) {
                                                       for (const Ref<SceneObject>& part : parts)
                                                           part->active(std::any_cast<int>(now) == weather);
                                                   });
    }
};
COMPONENT(ShownInWeather, "P004.ShownInWeather");

}  // namespace game::Sandbox
