// The fingers on the screen. The left mouse button is one, too, and so is what a script does.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/math.h"

namespace engine {

// Where a finger comes from, and its number there.
struct FingerSource {
    enum Kind { Touch, Mouse, Script } kind = Touch;
    int64_t number = 0;
    bool operator==(const FingerSource&) const = default;
};

struct Finger {
    // The lowest number that was free when it came down.
    int id = 0;
    // Where it is, and where it came down: screen pixels from the bottom left.
    Vec2 position{0, 0}, pressPosition{0, 0};
    // How far it went since the last frame.
    Vec2 movement{0, 0};
    // What it did since the last frame. It comes down in one frame, moves or goes up in later ones, and is
    // still listed in the frame in which it goes up.
    bool down = false, moved = false, up = false;
    FingerSource source;
};

class Fingers {
 public:
    // Those of this frame, by id.
    static const std::vector<Finger>& all();
    // The one of the lowest id, for what only listens to one; null when there is none.
    static const Finger* First();
    // Null when there is none of that id.
    static const Finger* Find(int id);

    // Are several felt at once? Otherwise, while one is down, no other comes.
    static bool several();
    static void several(bool on);

    // What a source tells is seen from the next frame on.
    static void Press(FingerSource source, Vec2 position);
    static void Move(FingerSource source, Vec2 position);
    static void Release(FingerSource source);

    // Takes over what was told since the last frame. Called once a frame.
    static void Latch();
};

}  // namespace engine
