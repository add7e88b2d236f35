// The fingers on the screen. The left mouse button is one, too, and so is what a script does.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/math.h"

namespace engine {

struct Finger {
    // The lowest number that was free when it came down.
    int id = 0;
    // Where it is, and where it came down: screen pixels from the bottom left.
    Vec2 position{0, 0}, pressPosition{0, 0};
    // What it did since the last frame. It stays on the list for the frame in which it goes up.
    bool down = false, moved = false, up = false;
};

class Fingers {
public:
    // Those of this frame, by id.
    static const std::vector<Finger>& all();
    // Null when there is none of that id.
    static const Finger* Find(int id);

    // Where fingers come from. Each source numbers its own as it likes.
    enum class Source { Touch, Mouse, Script };
    struct Key {
        Source source;
        int64_t number;
        bool operator==(const Key&) const = default;
    };

    // What a source reports is seen from the next frame on; a tap shorter than a frame lasts two.
    static void Press(Key key, Vec2 position);
    static void Move(Key key, Vec2 position);
    static void Release(Key key);

    // Takes over what was reported since the last frame. Called once a frame.
    static void Latch();
    // As if no finger had ever been there, for the next test.
    static void Reset();
};

}  // namespace engine
