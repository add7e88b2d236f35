// Tells how many frames there are in a second, and how much memory is in use.
#pragma once

#include "engine/scene/component.h"

namespace engine {
class Text;
}

namespace game::DebugTools {

using namespace engine;

class FPSCounter final : public Component {
 public:
    // How often it counts anew, in seconds.
    float m_TimeInterval = 1;

    FIELDS(m_TimeInterval)

    void OnFirstFrame() override;
    void OnFrame() override;

 private:
    Ref<Text> m_Text;
    // When it last began, and how many frames there were since then.
    double m_Time = 0;
    int m_FrameCount = 0;
};

}  // namespace game::DebugTools
