// Plays the animations of the SkeletonBody on its object, one after the other, for whatever needs no
// animator.
//
//     player->Play("aniIn").onEnd.Add(this, [this] { Open(); });
//     player->Queue("aniIdle", true);
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/listed.h"
#include "engine/scene/component.h"

namespace engine {

class SkeletonBody;

class SkeletonPlayer final : public Component {
 public:
    // What it plays first, and again when the body gets other data.
    std::string animation;
    bool loop = true;
    // How many seconds an animation is still seen while the next one begins.
    float overlap = 0.15f;

    MORE_FIELDS(Component, animation, loop, overlap)

    // An animation that is played, or is to be.
    struct Turn {
        Turn(std::string_view itsName, bool loops) : name(itsName), loop(loops) {}

        const std::string name;
        const bool loop;
        // Each time it has come to its end; never after something else took its place.
        Event<> onEnd;

     private:
        friend class SkeletonPlayer;
        // Empty ones have no clip.
        int clip = -1;
        float length = 0, time = 0, fade = 1;
        bool shown = false, ended = false;
    };

    // Tracks lie over each other: what a higher one moves is not seen of the lower ones.

    // Plays an animation at once, in place of all that was to come on its track. One that the skeleton lacks
    // is logged, and over at once.
    Turn& Play(std::string_view name, bool loop = false, int track = 0);
    // Plays it when the last one so far has come to its end.
    Turn& Queue(std::string_view name, bool loop = false, int track = 0);
    // Lets the skeleton go to rest.
    void Empty(int track = 0);
    // The same without a way between.
    void Clear(int track = 0);

    // What is played; empty when it is nothing.
    const std::string& current(int track = 0);

    // Moves all on by a frame. Called by the frame.
    static void StepAll();

 private:
    using Turns = std::vector<std::shared_ptr<Turn>>;
    struct Track {
        // The current one is the last; those before it give way to it.
        Turns seen;
        Turns waiting;
    };

    // Begins anew when the body has another skeleton.
    SkeletonBody* Meet();
    Track& TrackAt(int track);
    std::shared_ptr<Turn> Make(std::string_view name, bool loop);
    void Begin(Track& track, std::shared_ptr<Turn> turn);
    void Step(SkeletonBody& body, float seconds);
    void StepTrack(size_t track, float seconds);
    static void Pose(SkeletonBody& body, const Track& track);

    std::vector<Track> tracks_;
    uint32_t metId_ = 0;
    Listed<SkeletonPlayer> listed_{this};
};

}  // namespace engine
