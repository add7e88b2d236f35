// Small popups that stand by themselves, without a controller.
#pragma once

#include <functional>
#include <string>

#include "engine/base/ref.h"

namespace engine {
class CanvasGroup;
class SceneObject;
}  // namespace engine

namespace game {

using namespace engine;

// What they all have in common.
class AOTUIPopup {
 public:
    using Callback = std::function<void()>;

    virtual ~AOTUIPopup() = default;

    // Does nothing while it is there, also while it is still going.
    virtual void Show(Callback callback = {});
    // Calls back when it is gone. Does nothing when it is not there.
    virtual void Hide(Callback callback = {});

 protected:
    // The popup itself, while there is one.
    Ref<SceneObject> prefab;

    // Where its template lies in the package.
    virtual std::string GetPrefabPath() = 0;
    // Where it goes; null for the root of the scene.
    virtual SceneObject* GetParentTransform() { return nullptr; }
    // Called when it was made, and when it begins to go.
    virtual void OnInit() {}
    virtual void OnDeinit() {}
    // These grow and shrink its child "View", and call back at the end.
    virtual void PlayShowAnimation(Callback callback);
    virtual void PlayHideAnimation(Callback callback);

 private:
    Ref<CanvasGroup> canvasGroup_;
};

// T is the popup's own class.
template <class T>
class AOTUIPopupBase : public AOTUIPopup {
 public:
    static T& instance() {
        static T& popup = *new T;
        return popup;
    }
};

}  // namespace game
