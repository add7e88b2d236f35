// The canvas that stays while scenes come and go, and what is quickly laid on any canvas.
#pragma once

#include <functional>
#include <string_view>

#include "engine/drawing/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace game::PVLibraryTarnUGUI {

using namespace engine;

struct GameConfigPath {
    static constexpr const char* UIROOT = "UI/UI Root";
    // When its camera draws.
    static constexpr float UICAMERADEPTH = 1;
};

class UGUITools {
 public:
    static inline Ref<Canvas> uiRoot;
    static inline Ref<Camera> uiCamera;

    // Takes an object with a canvas as the root; without one, it is made. What it lacks is added.
    static void SetUI(SceneObject* root);
    static Camera* UICamera() { return uiCamera.get(); }
    // What sits beside the canvas of the root, or null.
    template <class T>
    static T* GetUIRootSrc() {
        return uiRoot ? uiRoot->object().template Get<T>() : nullptr;
    }

    // A new object that is named after the sprite and as large. Null where nothing can be made.
    static SceneObject* AddButton(SceneObject* parent, Ref<Sprite> sprite,
                                  std::function<void()> onClick = nullptr);
    // The same on an object that is there. The depth has no effect.
    static Image* AddSprite(SceneObject& object, Ref<Sprite> sprite, int depth = 0);

    // Nobody needs these two yet: one finds nothing, the other does nothing.
    template <class T>
    static T* FindInParents(const SceneObject&) {
        return nullptr;
    }
    static void Broadcast(std::string_view /*functionName*/, std::string_view /*paramValue*/) {}
};

}  // namespace game::PVLibraryTarnUGUI
