// A button with a picture and a word.
#pragma once

#include <functional>
#include <string_view>

#include "engine/scene/component.h"

namespace engine {
class Image;
class PointerEvent;
class Sprite;
class Text;
}  // namespace engine

namespace game {

using namespace engine;

class IconTextButton final : public Component {
 public:
    Ref<Text> btnName;
    Ref<Image> icon;

    FIELDS(btnName, icon)

    // What is empty or 0 stays as it is. The word is looked up in I18N.
    void Set(Ref<Sprite> iconSprite, std::string_view nameKey,
             std::function<void(SceneObject&, PointerEvent&)> onClick, int fontSize);
};

}  // namespace game
