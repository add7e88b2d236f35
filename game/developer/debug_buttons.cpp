#include "game/developer/debug_buttons.h"

#include <utility>

#include "engine/pointer/event_system.h"
#include "engine/scene/scenes.h"
#include "engine/screen/screen.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_scaler.h"
#include "engine/ui/text.h"
#include "game/foundation/tarn_helper.h"

namespace game::DebugTools {

COMPONENT(DebugButtons, "DebugTools.DebugButtons");

// Without one, no finger could press a button.
static void MakeSureOfEventSystem() {
    if (!Scenes::FindFirst<EventSystem>()) SceneObject::Create("EventSystem")->Add<EventSystem>();
}

Ref<DebugButtons> DebugButtons::instance() {
    if (!s_Instance) s_Instance = Scenes::FindFirst<DebugButtons>();
    if (!s_Instance) Create();
    return s_Instance;
}

void DebugButtons::Create() {
    SceneObject* panel = PAVEN::TarnHelper::InstantiatePrefab("[DebugButtons]");
    Scenes::Keep(panel);
    s_Instance = panel->Need<DebugButtons>();
}

void DebugButtons::Show() {
    MakeSureOfEventSystem();
    const SceneObject& panel = instance()->object();
    // The window may have been turned since the last time.
    const Vec2 screen = Screen::size();
    panel.Need<CanvasScaler>().match(screen.x > screen.y ? 1 : 0);
    panel.NeedPath("ScrollView").active(true);
}

void DebugButtons::Hide() {
    MakeSureOfEventSystem();
    instance()->object().NeedPath("ScrollView").active(false);
}

Button& DebugButtons::AddButton(const std::string& name, Color color, std::function<void()> callback) {
    SceneObject* made = PAVEN::TarnHelper::InstantiatePrefab(
        "DebugButton/Button", &object().NeedPath("ScrollView/Viewport/Content"));
    // Scripts press it by this name.
    made->name(name);
    Text& label = made->NeedPath("Text").Need<Text>();
    label.text = name;
    label.color = color;
    auto& button = made->Need<Button>();
    button.onClick.Add([callback = std::move(callback)] {
        Hide();
        if (callback) callback();
    });
    return button;
}

void DebugButtons::OnCreate() {
    MakeSureOfEventSystem();
    AddButton("Close", {1, 0, 0, 1});
}

}  // namespace game::DebugTools
