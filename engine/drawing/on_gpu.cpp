#include "engine/drawing/on_gpu.h"

#include "engine/screen/screen.h"

namespace engine {

OnGpu::OnGpu() {
    [[maybe_unused]] static const ListenerToken leaving = Screen::OnClose().Add([] {
        for (OnGpu* each : Listed<OnGpu>::all()) each->LeaveGpu();
    });
}

}  // namespace engine
