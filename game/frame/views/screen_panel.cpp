#include "game/frame/views/screen_panel.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace game {

using namespace engine;

Image& AddScreenPanel(SceneObject& object, int order) {
    object.Add<Canvas>()->order(order);
    SceneObject* panel = SceneObject::Create("Panel", &object);
    UiRect& rect = *panel->Add<UiRect>();
    rect.anchorMin({0, 0});
    rect.anchorMax({1, 1});
    rect.sizeDelta({0, 0});
    Image& image = *panel->Add<Image>();
    image.color = {1, 1, 1, 0};
    return image;
}

}  // namespace game
