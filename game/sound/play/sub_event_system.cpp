#include "game/sound/play/sub_event_system.h"

#include <algorithm>
#include <utility>

#include <fmt/core.h>

#include "engine/audio/mixer.h"
#include "engine/base/clock.h"
#include "game/sound/bank/sound_log.h"

namespace game::PVLibraryTarnSound {

std::string SubEventSystem::SubEventUnit::Describe() const {
    return element ? fmt::format("{}({})", NameOf(type), element->name) : NameOf(type);
}

void SubEventSystem::AddSubEventUnit(const ContainerTreeElementPtr& element, ExecuteSoundType type,
                                     float delayTime, std::function<void()> finishCall) {
    units_.push_back(std::make_shared<SubEventUnit>(element, type, nextIndex_++, delayTime, delayTime,
                                                    Mixer::Now(), std::move(finishCall)));
}

void SubEventSystem::OnUpdate() {
    const auto units = units_;
    for (const auto& unit : units) {
        if (unit->isHeld || unit->isOver) continue;
        if (Mixer::Now() - unit->startTime >= unit->remaining - timeSlack) Fire(*unit);
    }
    std::erase_if(units_, [](const auto& unit) { return unit->isOver; });
}

void SubEventSystem::Fire(SubEventUnit& unit) {
    SoundLog::Log(unit.Describe() + "子事件正式触发", LogTag::SubEventLog);
    unit.isOver = true;
    unit.finishCall();
    TellOthers(unit);
}

void SubEventSystem::TellOthers(const SubEventUnit& by) {
    const bool stops = by.type == ExecuteSoundType::Stop || by.type == ExecuteSoundType::StopAll;
    const bool pauses = by.type == ExecuteSoundType::Pause || by.type == ExecuteSoundType::PauseAll;
    const bool resumes = by.type == ExecuteSoundType::Resume || by.type == ExecuteSoundType::ResumeAll;
    if (!stops && !pauses && !resumes) return;
    const double now = Mixer::Now();
    for (const auto& unit : units_) {
        if (unit->isOver || !Reaches(by, *unit)) continue;
        if (stops && (unit->isHeld || CanStop(by, *unit))) {
            unit->isOver = true;
            SoundLog::Log(unit->Describe() + "子事件已被Stop子事件终止", LogTag::SubEventLog);
        } else if (pauses && !unit->isHeld && CanPause(by, *unit)) {
            unit->isHeld = true;
            unit->remaining -= now - unit->startTime;
            SoundLog::Log(unit->Describe() + "子事件已被暂停", LogTag::SubEventLog);
        } else if (resumes && unit->isHeld) {
            unit->isHeld = false;
            unit->startTime = now;
            SoundLog::Log(unit->Describe() + "子事件已被恢复", LogTag::SubEventLog);
        }
    }
}

bool SubEventSystem::Reaches(const SubEventUnit& by, const SubEventUnit& waiting) {
    if (!by.element) return waiting.element != nullptr;
    for (const ContainerTreeElement* at = waiting.element.get(); at; at = at->container())
        if (at == by.element.get()) return true;
    return false;
}

bool SubEventSystem::CanStop(const SubEventUnit& by, const SubEventUnit& waiting) {
    if (waiting.index < by.index) return true;
    return by.delay > 0 && waiting.delay >= by.delay;
}

bool SubEventSystem::CanPause(const SubEventUnit& by, const SubEventUnit& waiting) {
    if (by.delay == 0) return waiting.delay > 0 && waiting.index < by.index;
    return waiting.delay > by.delay || (waiting.delay == by.delay && waiting.index > by.index);
}

}  // namespace game::PVLibraryTarnSound
