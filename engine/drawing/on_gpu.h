// The base of what keeps data on the GPU, like textures and shaders.
#pragma once

#include "engine/base/listed.h"

namespace engine {

class OnGpu {
 public:
    OnGpu();
    virtual ~OnGpu() = default;

 protected:
    // The screen closes, and all data on the GPU is lost: reads back what must last. It is uploaded again
    // when it is next drawn.
    virtual void LeaveGpu() = 0;

 private:
    Listed<OnGpu> listed_{this};
};

}  // namespace engine
