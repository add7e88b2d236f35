#include "game/props/common/bobbing.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/base/clock.h"
#include "game/sandbox/records/sandbox_object_manager.h"

namespace game::Sandbox {

void Bobbing::Add(SandboxObject& swimmer) {
    Remove(swimmer);
    _upDownObjects.emplace_back(swimmer);
}

void Bobbing::Remove(const SandboxObject& swimmer) {
    std::erase_if(_upDownObjects,
                  [&](const Ref<SandboxObject>& each) { return !each || each.get() == &swimmer; });
}

void Bobbing::Step(SandboxObject& water, bool onlyUpAndDown) const {
    if (_upDownObjects.empty() || Clock::Frame() % 2 != 0 || !water.clipValid()) return;
    constexpr int64_t period = 5000;
    constexpr float height = 0.25f;
    const int64_t now = SandboxObjectManager::Timestamp();
    for (const Ref<SandboxObject>& swimmer : _upDownObjects) {
        if (!swimmer) continue;
        const SandboxObjectDataT& record = swimmer->objectSerializeInfo();
        const auto part = static_cast<float>((now - record.BelongSlotInfo.Timestamp) % period) / period;
        const float sway = height * std::sin(2 * std::numbers::pi_v<float> * part);
        const Vec2 rest = record.LocalPosition.value_or(swimmer->initialLocalPosition()),
                   here = swimmer->localPosition();
        const bool upAndDown = onlyUpAndDown || swimmer->configs.swimming.animationType ==
                                                    SandboxObjectConfigs::BehaviourConfigSwimming::UpAndDown;
        swimmer->localPosition(upAndDown ? Vec2(here.x, rest.y + sway) : Vec2(rest.x + sway, here.y));
    }
}

}  // namespace game::Sandbox
