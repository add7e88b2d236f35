// Sounds are fired as events by name: SoundManager::PlaySound("UI_Button").
#pragma once

#include <string_view>

namespace engine {
class SceneObject;
}

namespace game {

namespace PVLibraryTarnSound {

// The sounds themselves. There are none yet, so each event is only logged.
class SoundManager {
 public:
    static void ExecuteEvent(std::string_view eventName, const engine::SceneObject* parent = nullptr);
};

}  // namespace PVLibraryTarnSound

class SoundManager {
 public:
    // Sounds at an object, or everywhere. What is fired while a page is on its way is dropped, unless it
    // belongs to the way.
    static void PlaySound(std::string_view eventName, const engine::SceneObject* parent = nullptr,
                          bool isLoadingSound = false);
};

}  // namespace game
