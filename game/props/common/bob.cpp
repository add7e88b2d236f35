#include "game/props/common/bob.h"

namespace game::Sandbox {

void Bob::Rise() {
    if (isBobbing_) return;
    // On its way back it isn't where it rests.
    if (!tween_.playing()) startPosY_ = aniTrans->localPosition().y;
    isBobbing_ = true;
    tween_.Kill();
    aniTrans->localPosition({aniTrans->localPosition().x, startPosY_});
    tween_ = MoveYTo(aniTrans, endPosY, dur).Ease(easeCurve).Loop(Endless, BackAndForth);
}

void Bob::ComeToRest() {
    if (!isBobbing_) return;
    isBobbing_ = false;
    tween_.Kill();
    tween_ = MoveYTo(aniTrans, startPosY_, dur * 0.5f);
}

}  // namespace game::Sandbox
