// A photo that the child lays over the dress: one finger moves it, two make it larger or smaller. The tick in
// its corner stamps it, the cross takes it away.
#pragma once

#include <vector>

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

    // What it will be stamped as. The scale is held between these two when the fingers go up. Its middle and
    // both buttons stay in the room.
    void Init(const Ref<Sprite>& photo, float maxScale, float minScale, Rect room);
    float curScale() const { return curScale_; }

    // Ends it, once. Is the photo to be stamped?
    void DestroyPaster(bool draw);
    // Told then.
    Event<bool> onClose;
    // It has faded away.
    Event<> onGone;

    void OnFrame() override;
    void OnLateFrame() override;

 private:
    // A finger on the tick or the cross.
    Routine Press(Ref<SceneObject> button, int finger);
    // Those on the photo: one moves it, two make it larger or smaller.
    Routine FollowFingers();
    Routine Move(int finger);
    Routine Zoom(int first, int second);
    void ZoomCorrectBoundary();
    void UpdateLine();
    void ShowLine(bool show) const;
    void Scale(float scale);

    // The fingers that hold it.
    std::vector<int> holders_;
    Vec2 iconSize_{0, 0};
    Rect room_;
    float curScale_ = 1, pasterMaxScale_ = 2, pasterMinScale_ = 0.5f;
    bool isClosing_ = false;
    Tween correction_;
};

}  // namespace game
