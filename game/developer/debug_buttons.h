// A panel of buttons over everything else, to try out what a player reaches slowly or never.
//
//     DebugButtons::instance()->AddButton("Rain", {0, 0, 1, 1}, [] { Weather::Instance()->Rain(); });
#pragma once

#include <functional>
#include <string>

#include "engine/scene/component.h"

namespace engine {
class Button;
}

namespace game::DebugTools {

using namespace engine;

class DebugButtons final : public Component {
 public:
    // The one there is, or a new one.
    static Ref<DebugButtons> instance();
    // It is kept across scenes, and hidden until somebody shows it.
    static void Create();

    static void Show();
    static void Hide();

    // The panel hides before the button does its work.
    Button& AddButton(const std::string& name, Color color, std::function<void()> callback = nullptr);

    void OnCreate() override;

 private:
    static inline Ref<DebugButtons> s_Instance;
};

}  // namespace game::DebugTools
