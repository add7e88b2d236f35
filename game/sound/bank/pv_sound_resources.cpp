/*
 * Finds elements in the bank's lists, links those lists into trees and hands out free numbers.
 * Searches walk the flat lists from the front, so the first match wins and the time grows with the
 * bank. The bank itself is loaded by the first call of instance(), and its trees are linked by the
 * first call that needs the containers or events. That linking runs once per set flag, so
 * InitDefault has to come before it, or isNeedSerialize has to be set again.
 */
#include "game/sound/bank/pv_sound_resources.h"

#include <algorithm>
#include <limits>

#include <fmt/core.h>

#include "engine/base/utf8.h"
#include "game/sound/bank/loaders.h"
#include "game/sound/bank/sound_file_util.h"
#include "game/sound/bank/sound_log.h"
#include "game/sound/bank/tree_element_utility.h"

namespace game::PVLibraryTarnSound {

// The first element of a list of which something is true, or null.
template <class Element, class Test>
static std::shared_ptr<Element> FirstOf(const std::vector<std::shared_ptr<Element>>& list, const Test& test) {
    // Entries are dereferenced unchecked, so the lists must hold no null pointers.
    const auto found = std::ranges::find_if(list, [&](const auto& each) { return test(*each); });
    return found == list.end() ? nullptr : *found;
}

template <class Element>
static std::shared_ptr<Element> WithID(const std::vector<std::shared_ptr<Element>>& list, int id) {
    return FirstOf(list, [&](const Element& each) { return each.id == id; });
}

template <class Element>
static bool HasName(const std::vector<std::shared_ptr<Element>>& list, std::string_view name) {
    // "Boss" and "boss" count as the same name here, while the lookups by name tell them apart.
    return FirstOf(list, [&](const Element& each) { return Lower(each.name) == Lower(name); }) != nullptr;
}

// --- Containers

ContainerTreeElementPtr TreeAsset::GetElementByID(int id) const { return WithID(treeElements, id); }

ContainerTreeElementPtr TreeAsset::GetContainerTreeElementByName(std::string_view name) const {
    return FirstOf(treeElements, [&](const ContainerTreeElement& each) { return each.name == name; });
}

ContainerTreeElementPtr TreeAsset::GetContainerTreeElementByContainer(const ContainerBase& container) const {
    // Compares addresses: another container with equal contents is no match.
    return FirstOf(treeElements,
                   [&](const ContainerTreeElement& each) { return each.referenceContainer() == &container; });
}

int TreeAsset::GetCurMaxID() const {
    // This is also the result for an empty list.
    int highest = std::numeric_limits<int>::min();
    for (const ContainerTreeElementPtr& each : treeElements) highest = std::max(highest, each->id);
    return highest;
}

// --- Events

std::shared_ptr<EventElement> EventListAsset::GetElementByName(std::string_view name) const {
    return FirstOf(soundEventList, [&](const EventElement& each) { return each.name == name; });
}

Ref<SoundEvent> EventListAsset::GetSoundEventByName(std::string_view name) const {
    const auto element = GetElementByName(name);
    return element ? element->referenceEvent() : nullptr;
}

Ref<SoundEvent> EventListAsset::GetDefaultSoundEventByName(std::string_view name) const {
    for (const Ref<SoundEvent>& event : noEnterTreeList)
        if (event && event->name == name) return event;
    return nullptr;
}

void EventListAsset::AddEventToNoEnterTree(const Ref<SoundEvent>& event) {
    // Duplicates are judged by pointer. A different event of the same name is added too, but the
    // earlier one is what GetDefaultSoundEventByName finds.
    if (std::ranges::find(noEnterTreeList, event) == noEnterTreeList.end()) noEnterTreeList.push_back(event);
}

std::shared_ptr<EventElement> EventListAsset::GetElementByID(int id) const {
    return WithID(soundEventList, id);
}

std::shared_ptr<EventElement> EventListAsset::GetElementBySoundEvent(const SoundEvent& event) const {
    return FirstOf(soundEventList, [&](const EventElement& each) { return each.referenceEvent() == &event; });
}

bool EventListAsset::IsRepeatName(std::string_view name) const { return HasName(soundEventList, name); }

// --- Mixer groups

std::shared_ptr<MixerTreeElement> MixerListAsset::GetElementByID(int id) const {
    return WithID(mixerList, id);
}

bool MixerListAsset::IsRepeatName(std::string_view name) const { return HasName(mixerList, name); }

int MixerListAsset::GetMasterID() const {
    // The master group has to be the second entry, right after the root, and at depth 1. The size
    // is checked first because index 1 is read below.
    if (mixerList.size() < 2) {
        SoundLog::LogError("获取Master的id失败!", LogTag::SystemLog);
        return -1;
    }
    const MixerTreeElement& master = *mixerList[1];
    if (master.name == SoundFileUtil::masterGroupName && master.depth == 1) return master.id;
    SoundLog::LogError(
        fmt::format("Master的名字或者depth不正确 name:{}  depth:{}", master.name, master.depth),
        LogTag::SystemLog);
    return -1;
}

// --- The bank

Ref<PVSoundResources> PVSoundResources::instance() {
    // A failed load leaves mInstance null, so the next call tries again. A bank set through
    // InitPVSoundResources is used without loading.
    if (!mInstance) mInstance = Loaders::LoadAsset<PVSoundResources>(SoundFileUtil::PVSoundResourecesPath());
    return mInstance;
}

Ref<TreeAsset> PVSoundResources::treeAsset() {
    UpdateSerialize();
    return tree_;
}

Ref<EventListAsset> PVSoundResources::eventListAsset() {
    UpdateSerialize();
    return events_;
}

void PVSoundResources::InitDefault(const Ref<TreeAsset>& tree, const Ref<EventListAsset>& events,
                                   const Ref<MixerListAsset>& mixers) {
    tree_ = tree;
    events_ = events;
    mixers_ = mixers;
}

void PVSoundResources::UpdateSerialize() {
    // The flag is cleared before the work starts, so a call made during the linking returns at
    // once instead of starting it again.
    if (!std::exchange(isNeedSerialize, false)) return;
    // The joint root is new and in neither asset's list. Since parent links are raw pointers,
    // root_ has to keep it alive.
    root_ = TreeElementUtility::ListToTree(GetAudioFullTreeData());
    if (events_) TreeElementUtility::ListToTree(events_->soundEventList);
}

// The elements are shared, not copied, so linking this list links the very elements that the mixer
// and container lists hold. At -1 the joint root lies above both of their roots.
std::vector<std::shared_ptr<AudioTreeElement>> PVSoundResources::GetAudioFullTreeData() const {
    auto root = std::make_shared<AudioTreeElement>();
    root->name = "Root";
    root->depth = -1;
    std::vector<std::shared_ptr<AudioTreeElement>> list{std::move(root)};
    if (mixers_) list.insert(list.end(), mixers_->mixerList.begin(), mixers_->mixerList.end());
    if (tree_) list.insert(list.end(), tree_->treeElements.begin(), tree_->treeElements.end());
    return list;
}

Ref<SoundEvent> PVSoundResources::GetSoundEventByName(std::string_view name) {
    const Ref<EventListAsset> events = eventListAsset();
    if (!events) return nullptr;
    const Ref<SoundEvent> event = events->GetDefaultSoundEventByName(name);
    return event ? event : events->GetSoundEventByName(name);
}

// Counts up first, then checks: with soundAddID at 7 and the numbers 8 and 9 taken, it returns 10.
// The counter stays there, so two calls differ even before the first element is in a list.
int PVSoundResources::GetSoundID() {
    while (!CheckSoundIDValid(++soundAddID)) continue;
    return soundAddID;
}

int PVSoundResources::GetEventIndex() {
    while (!CheckEventIDValid(++eventAddID)) continue;
    return eventAddID;
}

constexpr int32_t largest = std::numeric_limits<int32_t>::max();

bool PVSoundResources::CheckSoundIDValid(int id) {
    // The check also moves the counter. The largest number is never valid, so the increment in
    // GetSoundID can't overflow; after the reset to 6 the next one tried is 7. `id` is a copy, so
    // the reset doesn't affect the test below.
    if (id == largest) soundAddID = resetSoundID;
    const bool isUsed = (tree_ && tree_->GetElementByID(id)) || (mixers_ && mixers_->GetElementByID(id));
    return id != largest && !isUsed;
}

bool PVSoundResources::CheckEventIDValid(int id) {
    // Events have a row of their own, so an event and a container may share a number. After the
    // largest it goes on with 1.
    if (id == largest) eventAddID = resetEventID;
    return id != largest && !(events_ && events_->GetElementByID(id));
}

}  // namespace game::PVLibraryTarnSound
