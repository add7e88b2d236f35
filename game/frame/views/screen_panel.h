// A sheet over the whole screen, for what covers or shields all that lies below.
#pragma once

namespace engine {
class Image;
class SceneObject;
}  // namespace engine

namespace game {

// Makes a canvas of an object, with a clear panel that fills it. Canvases of a higher order lie above.
engine::Image& AddScreenPanel(engine::SceneObject& object, int order);

}  // namespace game
