#include "engine/skeleton/skeleton_player.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/scene_object.h"
#include "engine/skeleton/skeleton_body.h"

namespace engine {

COMPONENT(SkeletonPlayer, "Engine.SkeletonPlayer");

// --- What is to be played

SkeletonBody* SkeletonPlayer::Meet() {
    auto* body = object().Get<SkeletonBody>();
    if (!body || body->clipsId() == metId_) return body;
    metId_ = body->clipsId();
    tracks_.clear();
    if (body->valid() && !animation.empty()) Begin(TrackAt(0), Make(animation, loop));
    return body;
}

SkeletonPlayer::Track& SkeletonPlayer::TrackAt(int track) {
    if (tracks_.size() <= static_cast<size_t>(track)) tracks_.resize(track + 1);
    return tracks_[track];
}

std::shared_ptr<SkeletonPlayer::Turn> SkeletonPlayer::Make(std::string_view name, bool loops) {
    auto turn = std::make_shared<Turn>(name, loops);
    const auto* body = object().Get<SkeletonBody>();
    turn->clip = body ? body->FindClip(name) : -1;
    if (turn->clip >= 0) turn->length = body->ClipLength(turn->clip);
    if (turn->clip < 0) LogError("{}: its skeleton has no animation \"{}\"", object().path(), name);
    return turn;
}

void SkeletonPlayer::Begin(Track& track, std::shared_ptr<Turn> turn) {
    // What was never seen needs no way from there.
    if (!track.seen.empty() && !track.seen.back()->shown) track.seen.pop_back();
    if (overlap <= 0) track.seen.clear();
    turn->fade = track.seen.empty() ? 1 : 0;
    track.seen.push_back(std::move(turn));
}

SkeletonPlayer::Turn& SkeletonPlayer::Play(std::string_view name, bool loops, int track) {
    Meet();
    const std::shared_ptr<Turn> turn = Make(name, loops);
    TrackAt(track).waiting.clear();
    Begin(TrackAt(track), turn);
    return *turn;
}

SkeletonPlayer::Turn& SkeletonPlayer::Queue(std::string_view name, bool loops, int track) {
    Meet();
    if (current(track).empty()) return Play(name, loops, track);
    return *TrackAt(track).waiting.emplace_back(Make(name, loops));
}

void SkeletonPlayer::Empty(int track) {
    Meet();
    TrackAt(track).waiting.clear();
    if (!TrackAt(track).seen.empty()) Begin(TrackAt(track), std::make_shared<Turn>("", true));
}

void SkeletonPlayer::Clear(int track) {
    Meet();
    TrackAt(track) = {};
}

const std::string& SkeletonPlayer::current(int track) {
    static const std::string nothing;
    Meet();
    const Turns& seen = TrackAt(track).seen;
    return seen.empty() ? nothing : seen.back()->name;
}

// --- A frame

void SkeletonPlayer::StepAll() {
    // By index: listeners may make more.
    const std::vector<SkeletonPlayer*>& all = Listed<SkeletonPlayer>::all();
    for (size_t i = 0; i < all.size(); i++) {
        if (!all[i]->running()) continue;
        SkeletonBody* body = all[i]->Meet();
        // Without a skeleton, too: who waits for an end must not wait for ever.
        if (body && body->updating) all[i]->Step(*body, Clock::Delta());
    }
}

void SkeletonPlayer::Step(SkeletonBody& body, float seconds) {
    for (size_t i = 0; i < tracks_.size(); i++) StepTrack(i, seconds);
    // Whoever listens may have exchanged the skeleton.
    Meet();
    if (!body.valid()) return;
    body.BeginPose();
    for (const Track& track : tracks_) Pose(body, track);
}

void SkeletonPlayer::StepTrack(size_t number, float seconds) {
    Turns& seen = tracks_[number].seen;
    if (seen.empty()) return;
    const std::shared_ptr<Turn> turn = seen.back();
    const bool isNew = !std::exchange(turn->shown, true);
    for (const std::shared_ptr<Turn>& each : seen) {
        if (isNew && each == turn) continue;
        each->time += seconds;
        if (each->fade < 1) each->fade = std::min(each->fade + seconds / overlap, 1.0f);
    }
    // What is covered wholly is no longer played.
    const auto covering =
        std::find_if(seen.rbegin(), seen.rend(), [](const auto& each) { return each->fade >= 1; });
    if (covering != seen.rend()) seen.erase(seen.begin(), covering.base() - 1);
    if (turn->name.empty() || turn->time < turn->length - timeSlack) return;

    const float left = turn->length > 0 ? std::fmod(turn->time + timeSlack, turn->length) : 0;
    if (!turn->ended) {
        turn->ended = !turn->loop || turn->clip < 0;
        if (!turn->ended) turn->time = left;
        turn->onEnd();
    }
    // Who listens may have played something else.
    if (number >= tracks_.size()) return;
    Track& track = tracks_[number];
    if (track.seen.empty() || track.seen.back() != turn || track.waiting.empty()) return;
    const std::shared_ptr<Turn> next = track.waiting.front();
    track.waiting.erase(track.waiting.begin());
    Begin(track, next);
    next->time = turn->ended ? 0 : left;
    next->shown = true;
}

void SkeletonPlayer::Pose(SkeletonBody& body, const Track& track) {
    for (size_t i = 0; i < track.seen.size(); i++) {
        const Turn& turn = *track.seen[i];
        const Turn* next = i + 1 < track.seen.size() ? track.seen[i + 1].get() : nullptr;
        if (turn.clip < 0) continue;
        const float time = std::min(turn.time, turn.length);
        if (next && next->clip < 0) {
            body.ApplyClip(turn.clip, time, turn.fade * (1 - next->fade));
        } else {
            body.ApplyClip(turn.clip, time, turn.fade, next ? next->clip : -1, next ? next->fade : 0);
        }
    }
}

}  // namespace engine
