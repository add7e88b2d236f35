#include "game/developer/fps_counter.h"

#include <cmath>

#include <fmt/core.h>

#include "engine/app/machine.h"
#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"

namespace game::DebugTools {

COMPONENT(FPSCounter, "DebugTools.FPSCounter");

void FPSCounter::OnFirstFrame() {
    m_Text = object().GetBelow<Text>();
    m_Time = Clock::RealNow();
}

void FPSCounter::OnFrame() {
    m_FrameCount++;
    const double now = Clock::RealNow(), passed = now - m_Time;
    if (passed < m_TimeInterval) return;
    m_Text->text = fmt::format(
        "FPS: {:.1f}\r\nUsed Memory: {:.1f} MB\r\nManaged Memory: {:.1f} MB\r\nSystem Memory: {:.1f} MB",
        m_FrameCount / passed, std::floor(Machine::usedMemory()), std::floor(Machine::heapMemory()),
        std::floor(Machine::memory()));
    m_FrameCount = 0;
    m_Time = now;
}

}  // namespace game::DebugTools
