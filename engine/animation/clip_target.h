// What an animator can move by clips of its own, such as a skeleton.
#pragma once

#include <cstdint>
#include <string_view>

namespace engine {

// Filled in by components on the animator's object.
class ClipTarget {
 public:
    virtual ~ClipTarget() = default;

    // Changes whenever its clips are exchanged for others.
    virtual uint32_t clipsId() const = 0;
    // The number of a clip, or -1 when it has none of that name. It holds as long as the id above.
    virtual int FindClip(std::string_view name) const = 0;
    virtual float ClipLength(int clip) const = 0;

    // Puts everything to rest; this frame's clips follow, each laid over those before it.
    virtual void BeginPose() = 0;
    // The pose at a time of the clip, as far as the weight says. A clip that gives way to another one is told
    // which comes next and how far it is in: what the next one does not move goes back to rest meanwhile.
    virtual void ApplyClip(int clip, float time, float weight, int next = -1, float nextWeight = 0) = 0;
};

}  // namespace engine
