#include "engine/motion/tween_state.h"

#include <algorithm>
#include <limits>

#include "engine/base/clock.h"
#include "engine/base/run_guarded.h"

namespace engine {

std::vector<TweenState*>& TweenState::all() {
    static auto& tweens = *new std::vector<TweenState*>;
    return tweens;
}

Tween TweenState::Start(TweenState* tween) {
    all().push_back(tween);
    return Tween(*tween);
}

void TweenState::Leave() { *std::ranges::find(all(), this) = nullptr; }

double TweenState::playTime() const {
    return loops == Endless ? std::numeric_limits<double>::infinity() : length * loops;
}

bool TweenState::Play(double seconds, bool back) {
    if (orphaned()) return seconds > playTime() - timeSlack;

    if (!begun_) {
        begun_ = true;
        if (onStart) onStart();
        if (over) return false;
        if (!knowsStart_) ReadStart();
        knowsStart_ = true;
    }

    bool isLast = false;
    while (!over) {
        const double inLoop = seconds - loopStart_;
        const int loop = back ? loops - 1 - loop_ : loop_;
        const bool returns = loopKind == BackAndForth && loop % 2 == 1;
        const bool isAtEnd = inLoop > length - timeSlack;
        PlayLoop(isAtEnd ? length : inLoop, back != returns);

        isLast = isAtEnd && loop_ + 1 == loops;
        // What lies right at the end is seen for a frame; the next loop begins after it.
        if (isLast || over || inLoop < length + timeSlack) break;
        loop_++;
        loopStart_ += length;
        BeginNextLoop();
        // An endless one without length would never let go.
        if (length < timeSlack) break;
    }

    if (onStep && !over) onStep();
    return isLast && !over;
}

void TweenState::Reset() {
    begun_ = false;
    loop_ = 0;
    loopStart_ = 0;
}

void TweenState::Drop() {
    over = true;
    Bury(*this);
}

void TweenState::TellEnded() {
    if (onEnded && !orphaned()) RunGuarded(subject(), "a tween's callback", onEnded);
}

}  // namespace engine
