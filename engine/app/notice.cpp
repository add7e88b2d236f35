#include "engine/app/notice.h"

#include <exception>

#include "engine/app/app.h"
#include "engine/input/fingers.h"
#include "engine/input/keys.h"
#include "engine/scene/scenes.h"
#include "engine/screen/screen.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"

namespace engine {

void ShowNotice(const std::string& title, const std::string& words) {
    try {
        Screen::Open(ScreenKind::Window, 960, 360, title);
    } catch (const std::exception&) {
        return;
    }
    SceneObject* canvas = SceneObject::Create("Notice");
    canvas->Add<Canvas>();
    auto* text = SceneObject::Create("Words", canvas)->Add<Text>();
    text->text = words;
    text->rect().anchorMin({0, 0});
    text->rect().anchorMax({1, 1});
    text->rect().sizeDelta({-100, -60});
    while (!App::quitting() && !Keys::Pressed("escape") && Fingers::all().empty()) App::Frame();
    Screen::Close();
}

}  // namespace engine
