// The fingers on the dress: one paints, two move it and bring it nearer. It sits on what holds all parts.
#pragma once

#include <vector>

#include "engine/input/fingers.h"
#include "game/painting/painter_canvas.h"
#include "game/painting/pen_effect.h"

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

    // Puts the dress back to where it was, as large as it was.
    void ZoomOriginSizeAndPos();

    void OnFirstFrame() override { Start(FollowFingers()); }

 private:
    // Each time a finger comes down on the dress. Others may rest beside it.
    Routine FollowFingers();
    Routine FollowGesture();
    Routine Paint(Vec2 start);
    Routine MoveAndZoom();
    void CorrectBoundary();

    // The part on which a finger has just come down, which is remembered; null when there is none.
    PainterCanvas* TouchedPart();
    // Hands the pen to the parts there, from the top one down, until one can be painted; null when none can.
    // The paint stays in the region of that point then.
    PainterCanvas* TryPen(Vec2 screen);
    // Is that finger on the interface, or still at work?
    bool isOnUi() const;
    bool isPressed() const;
    // Tries the pen under the first two fingers. Are both on the dress?
    bool TryTwo();

    // What is painted on, and with which finger.
    Ref<PainterCanvas> part_;
    int finger_ = 0;
};

}  // namespace game
