// Sounds are fired as events by name: SoundManager::PlaySound("UI_Button"). All names stand in
// content/Sounds/Bank.txt.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/ref.h"
#include "engine/motion/routine.h"

namespace engine {
class SceneObject;
}

namespace game {

class SoundManager {
 public:
    // Sounds at an object, or everywhere. "X_Stop" at an object ends the X that was begun there, else every
    // X. What is fired while a page is on its way is dropped, unless it belongs to the way.
    static void PlaySound(std::string_view eventName, const engine::SceneObject* parent = nullptr,
                          bool isLoadingSound = false);
    // The same as soon as the page is there: for what goes on since the last visit.
    static engine::Routine PlayWhenLoaded(std::string eventName, engine::Ref<engine::SceneObject> parent);
};

}  // namespace game
