#include "engine/scene/hook_list.h"

#include <algorithm>
#include <utility>

#include "engine/scene/component.h"
#include "engine/scene/component_type.h"

namespace engine {

HookList HookList::firstFrames{"OnFirstFrame", &Component::OnFirstFrame};
HookList HookList::fixedSteps{"OnFixedStep", &Component::OnFixedStep};
HookList HookList::frames{"OnFrame", &Component::OnFrame};
HookList HookList::lateFrames{"OnLateFrame", &Component::OnLateFrame};

void HookList::Enlist(Component& component) {
    const ComponentType& type = *component.type_;
    component.stint_++;
    if (!type.hasFirstFrame) component.hadFirstFrame_ = true;
    if (!component.hadFirstFrame_) firstFrames.Add(component);
    if (type.hasFixedStep) fixedSteps.Add(component);
    if (type.hasFrame) frames.Add(component);
    if (type.hasLateFrame) lateFrames.Add(component, component.latePriority());
}

void HookList::DropOldOfAll() {
    for (HookList* list : {&firstFrames, &fixedSteps, &frames, &lateFrames}) list->DropOld();
}

void HookList::Run() {
    for (const Entry& entry : std::exchange(added_, {}))
        entries_.insert(std::ranges::upper_bound(entries_, entry.priority, {}, &Entry::priority), entry);
    for (const Entry& entry : entries_)
        if (Holds(entry) && entry.component->hadFirstFrame_) entry.component->Call(name_, hook_);
    DropOld();
}

void HookList::RunFirst() {
    for (size_t i = 0; i < added_.size(); i++) {
        const Entry entry = added_[i];
        if (!Holds(entry) || entry.component->hadFirstFrame_) continue;
        entry.component->hadFirstFrame_ = true;
        entry.component->Call(name_, hook_);
    }
    added_.clear();
}

void HookList::Add(Component& component, int priority) {
    added_.push_back({&component, component.stint_, priority});
}

void HookList::DropOld() {
    for (std::vector<Entry>* list : {&entries_, &added_})
        std::erase_if(*list, [](const Entry& entry) { return !Holds(entry); });
}

bool HookList::Holds(const Entry& entry) {
    return entry.component->begun_ && entry.component->stint_ == entry.stint;
}

}  // namespace engine
