// The fingers on the dress, of which a child may put down many: a thumb that holds the glass, the other hand.
//
// One finger paints, from when it comes down until it goes up. As long as it only rests there, it gives way
// to any other that comes down on the dress, or moves. Two that come down there together move the dress and
// bring it nearer. Fingers beside the dress don't matter.
//
// It sits on what holds all parts.
#pragma once

#include <optional>
#include <vector>

#include "game/painting/painter_canvas.h"
#include "game/painting/pen_effect.h"

namespace engine {
struct Finger;
}

namespace game {

class PaintingHand final : public Component {
 public:
    // The parts that the dress has; later ones lie over earlier ones.
    std::vector<Ref<PainterCanvas>> parts;
    // What it holds. A stroke that has begun stays as it is.
    Pen pen;
    PenEffect effect;

    // May one finger paint, and may two move the dress?
    bool canPaint = false, canZoom = true;
    // What lies over the dress and has its own use for fingers.
    std::vector<Ref<SceneObject>> buttons;

    // A stroke is about to begin, or has ended on that part.
    Event<> onBegin;
    Event<PainterCanvas&> onEnd;

    // Ends the stroke under way, if there is one. The finger begins another one when it moves on.
    void EndStroke();
    // Puts the dress back to where it was, as large as it was.
    void ZoomOriginSizeAndPos();

    void OnFirstFrame() override { Start(FollowFingers()); }
    void OnFrame() override;

 private:
    // A finger that came down on the dress.
    struct Touch {
        int finger;
        // Where it was when it last painted, or another one did, or when painting began; nothing when it has
        // just come down.
        std::optional<Vec2> rest;
    };

    // Each finger, when its turn has come.
    Routine FollowFingers();
    // One that has just come down, which another one may join.
    Routine FollowNew();
    Routine Paint();
    Routine MoveAndZoom(int first, int second);
    // A dress that was pushed aside comes back by itself. The larger it is, the farther away it may stay.
    void GlideBack();
    // That of its largest part.
    Vec2 SizeOfDress() const;

    bool isOnDress(const Finger& finger) const;
    // The latest finger, besides the one that paints, that has just come down or moves; null when all rest.
    Touch* FindRestless();
    // The one that came down together with the one whose turn it is; null when that one is alone.
    const Touch* FindSecond() const;
    void LetAllRest();
    // Hands the pen to the parts there, from the top one down, until one can be painted; null when none can.
    // The paint stays in the region of that point then.
    PainterCanvas* TryPen(Vec2 screen);

    std::vector<Touch> touches_;
    // Has the child been able to paint before?
    bool hasBegun_ = false;

    // Whose turn it is, from where it paints, and on what.
    int finger_ = 0;
    Vec2 start_{0, 0};
    Ref<PainterCanvas> part_;
    bool isPainting_ = false;
};

}  // namespace game
