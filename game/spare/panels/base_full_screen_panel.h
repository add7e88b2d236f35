// What panels as large as the screen have in common: they fade in and out, and fit screens of all shapes.
#pragma once

#include <functional>
#include <string_view>

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace engine {
class Canvas;
class CanvasGroup;
class CanvasScaler;
class ParticleSystem;
}  // namespace engine

namespace game {

using namespace engine;

class BaseFullScreenPanel : public Component {
 public:
    Ref<Canvas> RootCanvas;
    Ref<CanvasScaler> RootCanvasScaler;
    // All of it that is seen and felt.
    Ref<CanvasGroup> ContainerCanvasGroup;
    // The background grows on higher screens, so that it still covers them; the rest shrinks on wider ones.
    Ref<SceneObject> BgImgNode, EntityNode;

    FIELDS(RootCanvas, RootCanvasScaler, ContainerCanvasGroup, BgImgNode, EntityNode)

    virtual void Open(bool withAnime);
    // It is gone for good afterwards.
    virtual void Close(bool withAnime);

    // Each lock needs an unlock of its own.
    void LockTouch();
    void UnlockTouch();

    void OnCreate() override;
    void OnDestroy() override;

 protected:
    // Each callback is for the next time only.
    virtual void RegisterOnBeginOpen(std::function<void()> callback) { Once(OnBeginOpen, callback); }
    virtual void RegisterOnEndOpen(std::function<void()> callback) { Once(OnEndOpen, callback); }
    virtual void RegisterOnBeginClose(std::function<void()> callback) { Once(OnBeginClose, callback); }
    virtual void RegisterOnEndClose(std::function<void()> callback) { Once(OnEndClose, callback); }

    void PlaySound(std::string_view clipPath);
    // An effect that keeps its size when the background has grown. Null when there is none.
    ParticleSystem* LoadParticle(std::string_view particlePath, SceneObject* parent);

    Event<> OnBeginOpen, OnEndOpen, OnBeginClose, OnEndClose;

 private:
    static void Once(Event<>& event, std::function<void()> callback);
    void Answer(bool on);
    void Show(float alpha, bool answers);

    // Width to height of the screen, and of the one that panels are laid out for; and how much the second is
    // of the first.
    static inline float _mCurResolutionRatio = 1, _mReferenceResolutionRatio = 1, _mFitRatio = 1;

    int _mLockCount = 0;
};

}  // namespace game
