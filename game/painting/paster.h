// A photo that the child lays over the dress: one finger moves it, two make it larger or smaller. The tick in
// its corner stamps it, the cross takes it away.
#pragma once

#include "engine/drawing/sprite_renderer.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

namespace game {

using namespace engine;

class Paster final : public Component {
 public:
    // The photo, and the frame with its four lines.
    Ref<SpriteRenderer> sprite;
    Ref<SceneObject> line;
    Ref<SpriteRenderer> left, right, bottom, top;
    Ref<SceneObject> yes, close;

    FIELDS(sprite, line, left, right, bottom, top, yes, close)

    // What it will be stamped as. The scale is held between these two when the fingers go up. The buttons
    // stay in the room, also when the photo's corners don't.
    void Init(const Ref<Sprite>& photo, float maxScale, float minScale, Rect room);
    float curScale() const { return curScale_; }

    // Ends it, once. Is the photo to be stamped?
    void DestroyPaster(bool draw);
    // Told then.
    Event<bool> onClose;
    // It has faded away.
    Event<> onGone;

    void OnLateFrame() override;

 private:
    Routine FollowFingers();
    // While one finger holds it, and from the second one on.
    Routine Move();
    Routine Zoom();
    void ZoomCorrectBoundary();
    void UpdateLine();
    void ShowLine(bool show) const;
    void Scale(float scale);

    Vec2 iconSize_{0, 0};
    Rect room_;
    float curScale_ = 1, pasterMaxScale_ = 2, pasterMinScale_ = 0.5f;
    bool isClosing_ = false;
    Tween correction_;
};

}  // namespace game
