// What popups for parents have in common: they grow out of the place that opened them, and shrink back into
// it. A closed one is gone for good.
#pragma once

#include <string_view>

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace engine {
class Canvas;
class Curve;
}  // namespace engine

namespace game {

using namespace engine;

class BasePanel : public Component {
 public:
    // The part that grows and shrinks.
    Ref<SceneObject> container;
    // Keep fingers from what lies behind while something moves, or while something is waited for.
    Ref<SceneObject> maskLayer, maskLoadingLayer;
    Ref<SceneObject> closeBtn;
    // Told when it begins to grow, and right before it is gone.
    Event<> OnOpened, OnClosed;

    FIELDS(container, maskLayer, maskLoadingLayer, closeBtn, OnOpened, OnClosed)

    // Takes so many seconds, or none; without a curve the way is an even one.
    void Close(float t, Ref<Curve> curve = {});

    // Where panels lie that were given no canvas: on the page's topmost one that answers to fingers. Null
    // when there is none.
    static Canvas* AnyCanvas();

    void OnFirstFrame() override { Start(Begin()); }

 protected:
    // Runs in its first frame. Usually it only lets the close button close.
    virtual Routine Begin();
    // Called when it is fully open, after the buttons have done theirs.
    virtual void OnOpenReady() {}
    virtual Routine DoBtnActions();

    Routine Open(Ref<SceneObject> target, float t, Ref<Curve> curve);
    // Makes it all that a tap on the close button does, beside its sound and a shake.
    void CloseOnTap(std::string_view sound, float t, Ref<Curve> curve);
    void ChangeMask(bool isOpen, bool isShowLoading);
    void PlaySound(std::string_view clipName);

    // Where it comes from and goes back to.
    Ref<SceneObject> mOrigin;

 private:
    Routine Leave(Ref<SceneObject> target, float t, Ref<Curve> curve);

    bool isClosed_ = false;
};

}  // namespace game
