/*
 * Holds the data side of events: what an action refers to, when and how strongly it works, and how
 * it keeps up with changes to the containers. A reference keeps id, name and type of a container;
 * the element itself is found by id through one shared manager with a cache. SoundEvent passes
 * renames and deletions on to its actions, and each action applies them to its own references.
 * Nothing in these methods plays a sound.
 */
#include "game/sound/bank/sound_event.h"

#include <algorithm>

#include <fmt/core.h>

#include "engine/base/random.h"
#include "game/sound/bank/containers.h"
#include "game/sound/bank/pv_sound_resources.h"
#include "game/sound/bank/sound_log.h"

namespace game::PVLibraryTarnSound {

// --- References to containers

void ReferenceContainerBox::RefreshReferenceContainerBox(const ContainerTreeElement* element) {
    *this = element ? ReferenceContainerBox{element->id, element->name, element->containerType}
                    : ReferenceContainerBox{};
}

// Goes by the id alone; the name in the box isn't used for it. Null when the tree has no such
// element, so callers must test.
ContainerTreeElementPtr ReferenceContainerBox::GetContainerTreeElement() const {
    return RunTimeReferenceContainerManager::Instance().GetElementByID(referenceID);
}

// The box is matched by its name and then takes over id, name and type together. False means that
// it refers to something else and is unchanged.
bool ReferenceContainerBox::RefreshReferenceContainer(std::string_view targetName,
                                                      const RefreshContainerBoxArgs& args) {
    if (targetName != referenceName) return false;
    *this = {args.id, args.name, args.containerType};
    return true;
}

// With a null element the entry keeps its defaults. Otherwise the time is the length of the clip,
// so one of 1.5 seconds gives 1.5, or -1 when the container can't tell a length.
MutexContainerElement::MutexContainerElement(const ContainerTreeElement* element) {
    if (!element) return;
    referenceContainerBox.RefreshReferenceContainerBox(element);
    auto* clip = dynamic_cast<ICanGetClipInfo*>(element->referenceContainer().get());
    mutexLength = clip ? static_cast<float>(clip->GetClipLength()) : -1;
}

// Made at the first call and shared from then on, so all references use one cache.
RunTimeReferenceContainerManager& RunTimeReferenceContainerManager::Instance() {
    static RunTimeReferenceContainerManager instance;
    return instance;
}

ContainerTreeElementPtr RunTimeReferenceContainerManager::FindInCacheDic(int id) {
    if (const auto found = cacheTreeElementDic.find(id); found != cacheTreeElementDic.end())
        return found->second;
    ContainerTreeElementPtr element = FindInTreeAsset(id);
    // Failures aren't remembered: an id that is missing now is searched for again next time, and
    // found if it has been added since.
    if (element) cacheTreeElementDic.emplace(id, element);
    return element;
}

// A missing bank, a missing tree and an unknown id all end the same way, with a warning and null.
ContainerTreeElementPtr RunTimeReferenceContainerManager::FindInTreeAsset(int id) const {
    const Ref<PVSoundResources> bank = PVSoundResources::instance();
    const Ref<TreeAsset> tree = bank ? bank->treeAsset() : nullptr;
    ContainerTreeElementPtr element = tree ? tree->GetElementByID(id) : nullptr;
    if (!element)
        SoundLog::LogWarning(fmt::format("通过id {} 未能在TreeAsset中找到目标容器", id), LogTag::SystemLog);
    return element;
}

// --- Actions

SubSoundEvent::SubSoundEvent(ExecuteSoundType type, const ContainerTreeElement* element)
    : executeSoundType(type) {
    SetContainerTreeElement(element);
}

// A negative addition can't push the delay below zero: 0.1 with an addition of -0.3 gives 0.
float SubSoundEvent::DelayTime() const { return std::max(0.f, mSubEventDelay + delayAdd.GetAddition()); }

float SubSoundEvent::FadeTime() const { return std::max(0.f, mFade + fadeAdd.GetAddition()); }

bool SubSoundEvent::IsProbability() const {
    // The draw begins at 0 and must be smaller than the chance. So 0 never passes, and with 50 a
    // draw of 49 passes but one of 50 doesn't.
    if (Random::Int(0, 100) < mProbability) return true;
    SoundLog::Log(fmt::format("{} 没有触发,触发的概率为{}%", GetContainerName(), mProbability),
                  LogTag::EventLog);
    return false;
}

// The length handed on is that of FadeTime, with the addition worked in and no less than zero.
SubEventDataArg SubSoundEvent::GetSubEventDataArg() const {
    return {.timeLength = FadeTime(), .setData = mSetData, .ValueType = valueType};
}

// Is there such an entry? If not, that is logged.
template <class List>
static bool Has(const List& list, int index, std::string_view complaint) {
    // The index is signed, so -1 is caught here before the callers turn it into a size_t.
    if (index >= 0 && index < static_cast<int>(list.size())) return true;
    SoundLog::LogError(fmt::format("{}{}   all:{}", complaint, index, list.size()), LogTag::SystemLog);
    return false;
}

// Replaces the whole entry, so its time is worked out anew from the element and a time set by hand
// is lost.
void SubSoundEvent::SetMutex(int index, const ContainerTreeElement* element) {
    if (Has(mMutexList, index, "设置的下标越界:"))
        mMutexList[static_cast<size_t>(index)] = MutexContainerElement(element);
}

// Later entries move up by one: after index 1 is removed, the former 2 is the new 1.
void SubSoundEvent::RemoveMutex(int index) {
    if (Has(mMutexList, index, "移除的下标越界:")) mMutexList.erase(mMutexList.begin() + index);
}

void SubSoundEvent::SetIgnore(int index, const ContainerTreeElement* element) {
    if (Has(mIgnoreList, index, "设置的下标越界:"))
        mIgnoreList[static_cast<size_t>(index)] = IgnoreContainerElement(element);
}

void SubSoundEvent::RemoveIgnore(int index) {
    if (Has(mIgnoreList, index, "移除的下标越界:")) mIgnoreList.erase(mIgnoreList.begin() + index);
}

// Climbs from the element to the top for each ignored entry and compares names on the way. So
// ignoring the group Things also covers Common_Eat below it.
bool SubSoundEvent::TraverseAllElementCheckIsIgnore(const ContainerTreeElement& element) const {
    for (const IgnoreContainerElement& ignored : mIgnoreList) {
        const ContainerTreeElementPtr top = ignored.containerTreeElement();
        // An entry without a container is logged and passed over; the ones after it still count.
        if (!top) {
            SoundLog::LogError("忽略列表中添加了忽略元素,但没有为其选择要忽略的容器", LogTag::EventLog);
            continue;
        }
        for (const ContainerTreeElement* at = &element; at; at = at->container())
            if (at->name == top->name) return true;
    }
    return false;
}

// The handler may destroy this action when it takes it out of its list, so nothing that uses a
// member may follow the call.
void SubSoundEvent::OnRemoveSelf() {
    if (mRemoveFromList) mRemoveFromList(*this);
}

// Goes by id and touches only the action's own reference. The mutex and ignore lists are cleaned
// by ReferenceContainerDelete, which goes by name.
bool SubSoundEvent::OnContainerDelete(int elementID) {
    if (referenceContainerBox.referenceID != elementID) return false;
    ClearReferenceBox();
    return true;
}

// The action itself stays, with an empty reference, while entries of its two lists that name the
// container are erased.
void SubSoundEvent::ReferenceContainerDelete(std::string_view name) {
    const auto names = [&](const auto& entry) { return entry.referenceContainerBox.referenceName == name; };
    if (names(*this)) ClearReferenceBox();
    std::erase_if(mMutexList, names);
    std::erase_if(mIgnoreList, names);
}

// Ids stay as they are, so finding the element still works. oldName must not be a view into one of
// these boxes, since the first renaming would change it under the comparisons that follow.
void SubSoundEvent::ReferenceContainerRename(std::string_view oldName, const std::string& newName) {
    const auto rename = [&](ReferenceContainerBox& box) {
        if (box.referenceName == oldName) box.referenceName = newName;
    };
    rename(referenceContainerBox);
    for (MutexContainerElement& entry : mMutexList) rename(entry.referenceContainerBox);
    for (IgnoreContainerElement& entry : mIgnoreList) rename(entry.referenceContainerBox);
}

// --- Events

std::shared_ptr<EventElement> SoundEvent::GetEventElement() const {
    // Null when there is no bank, no event list or no entry of this name.
    const Ref<PVSoundResources> bank = PVSoundResources::instance();
    const Ref<EventListAsset> events = bank ? bank->eventListAsset() : nullptr;
    return events ? events->GetElementByName(name) : nullptr;
}

void SoundEvent::OnContainerDelete(int elementID) {
    for (SubSoundEvent& action : elementList) action.OnContainerDelete(elementID);
}

void SoundEvent::RefreshInfo() {
    for (SubSoundEvent& action : elementList) action.RefreshInfo();
}

void SoundEvent::ReferenceContainerDelete(std::string_view container) {
    for (SubSoundEvent& action : elementList) action.ReferenceContainerDelete(container);
}

void SoundEvent::ReferenceContainerRename(std::string_view oldName, const std::string& newName) {
    for (SubSoundEvent& action : elementList) action.ReferenceContainerRename(oldName, newName);
}

// The action decides on label and unit, the value is shown unchanged: SetVolume with -6.5 gives
// "Volume: -6.5dB". Actions without a case of their own show the bare number.
std::string SoundEvent::GetSetValueStr(ExecuteSoundType action, float value) {
    switch (action) {
        case ExecuteSoundType::SetVolume:
            return fmt::format("Volume: {}dB", value);
        case ExecuteSoundType::SetPitch:
            return fmt::format("Pitch: {}", value);
        case ExecuteSoundType::SetLPF:
            return fmt::format("LPF: {}%", value);
        case ExecuteSoundType::SetHPF:
            return fmt::format("HPF: {}%", value);
        default:
            return fmt::format("{}", value);
    }
}

}  // namespace game::PVLibraryTarnSound
