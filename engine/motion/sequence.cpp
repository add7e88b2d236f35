#include "engine/motion/sequence.h"

#include <algorithm>
#include <ranges>
#include <stdexcept>
#include <vector>

#include "engine/base/clock.h"
#include "engine/motion/tween_state.h"

namespace engine {

// Plays its parts, each from its own time on.
class SequenceState final : public TweenState {
 public:
    // When the part or pause began that was added last.
    double lastAdded = 0;
    // The end, where the next one begins.
    double MarkEnd() { return lastAdded = length; }

    void Add(double when, TweenState& tween) {
        if (begun()) throw std::logic_error("a sequence that plays takes no more parts");
        tween.Leave();
        tween.isPart = true;
        // They play in the order of their starts; those that start together, in the order in which they came.
        const double start = when + tween.delay;
        parts_.insert(std::ranges::upper_bound(parts_, start, {}, &Part::start), {start, &tween});
        length = std::max(length, start + tween.playTime());
    }

    const Object* subject() const override { return inTurn_ ? inTurn_->subject() : TweenState::subject(); }

    void Rewind() override {
        for (Part& part : std::views::reverse(parts_)) part.tween->Rewind();
    }

    void Reset() override {
        TweenState::Reset();
        ResetParts();
    }

    void Drop() override {
        for (Part& part : parts_) part.tween->Drop();
        TweenState::Drop();
    }

    void TellEnded() override {
        for (Part& part : parts_) part.tween->TellEnded();
        TweenState::TellEnded();
    }

 private:
    struct Part {
        double start;
        TweenState* tween;
        // Has it played in this loop?
        bool played = false;
    };

    void PlayLoop(double seconds, bool back) override {
        for (size_t i = 0; i < parts_.size(); i++) {
            Part& part = parts_[back ? parts_.size() - 1 - i : i];
            const double start = back ? length - part.start - part.tween->playTime() : part.start;
            if (part.played || seconds < start - timeSlack) continue;

            inTurn_ = part.tween;
            part.played = part.tween->Play(seconds - start, back);
            if (part.played && part.tween->onComplete && !part.tween->orphaned()) part.tween->onComplete();
            if (over) return;
        }
        inTurn_ = nullptr;
    }

    void BeginNextLoop() override {
        if (loopKind == FromStart) Rewind();
        ResetParts();
    }

    void ResetParts() {
        for (Part& part : parts_) {
            part.played = false;
            part.tween->Reset();
        }
    }

    std::vector<Part> parts_;
    const TweenState* inTurn_ = nullptr;
};

namespace {

// Does nothing: it stands for a callback.
class Moment final : public TweenState {
    void Rewind() override {}
    void PlayLoop(double, bool) override {}
};

}  // namespace

Sequence::Sequence() : Tween(TweenState::Start(new SequenceState)) {}

SequenceState* Sequence::state() const { return static_cast<SequenceState*>(state_.get()); }

Sequence& Sequence::Append(Tween tween) { return Insert(state() ? state()->MarkEnd() : 0, tween); }

Sequence& Sequence::Join(Tween tween) { return Insert(state() ? state()->lastAdded : 0, tween); }

Sequence& Sequence::Insert(double seconds, Tween tween) {
    if (!state()) {
        // What it was to play never comes.
        tween.Kill();
    } else if (!tween.done() && !tween.state_->isPart) {
        state()->Add(seconds, *tween.state_);
    }
    return *this;
}

Sequence& Sequence::Wait(float seconds) {
    if (state()) {
        state()->MarkEnd();
        state()->length += seconds;
    }
    return *this;
}

Sequence& Sequence::Call(std::function<void()> call) {
    return Append(TweenState::Start(new Moment).OnComplete(std::move(call)));
}

}  // namespace engine
