// Where something shows, by the masks that lie there.
#pragma once

#include <cstdint>

namespace engine {

// Whether it shows only where masks lie, or only where none does.
enum class MaskMode : uint8_t { None, Inside, Outside };

struct Stencil {
    MaskMode mask = MaskMode::None;
    // Does it show only within a frame, too?
    bool isFramed = false;

    bool operator==(const Stencil&) const = default;
};

}  // namespace engine
