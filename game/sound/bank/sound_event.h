// An event is what the game fires by name: a list of actions, each on one container of the bank.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "game/sound/bank/clips.h"
#include "game/sound/bank/source_config.h"

namespace game::PVLibraryTarnSound {

class ContainerTreeElement;
class EventElement;
using ContainerTreeElementPtr = std::shared_ptr<ContainerTreeElement>;

enum class ExecuteSoundType {
    Play,
    Stop,
    StopAll,
    Pause,
    PauseAll,
    Resume,
    ResumeAll,
    // Ends it after the pass that plays now.
    Break,
    SetVolume,
    ResetVolume,
    ResetVolumeAll,
    SetPitch,
    ResetPitch,
    ResetPitchAll,
    Mute,
    UnMute,
    UnMuteAll,
    // These four are remembered for later runs.
    MuteBGM,
    UnMuteBGM,
    MuteOther,
    UnMuteOther,
    SetLPF,
    ResetLPF,
    ResetLPFAll,
    SetHPF,
    ResetHPF,
    ResetHPFAll,
    Null
};
ENUM_NAMES(ExecuteSoundType, Play, Stop, StopAll, Pause, PauseAll, Resume, ResumeAll, Break, SetVolume,
           ResetVolume, ResetVolumeAll, SetPitch, ResetPitch, ResetPitchAll, Mute, UnMute, UnMuteAll, MuteBGM,
           UnMuteBGM, MuteOther, UnMuteOther, SetLPF, ResetLPF, ResetLPFAll, SetHPF, ResetHPF, ResetHPFAll,
           Null)

enum class SetValueType { Relative, Absolute };
ENUM_NAMES(SetValueType, Relative, Absolute)

struct RefreshContainerBoxArgs {
    int32_t id = -1;
    std::string name;
    ContainerType containerType = ContainerType::Root;
};

// Names a container of the tree.
struct ReferenceContainerBox {
    int32_t referenceID = -1;
    std::string referenceName;
    ContainerType containerType = ContainerType::Root;

    FIELDS(referenceID, referenceName, containerType)

    void ClearReferenceContainerBox() { *this = {}; }
    void RefreshReferenceContainerBox(const ContainerTreeElement* element);
    // Null when there is none.
    ContainerTreeElementPtr GetContainerTreeElement() const;
    void RefreshInfo() { RefreshReferenceContainerBox(GetContainerTreeElement().get()); }
    bool RefreshReferenceContainer(std::string_view targetName, const RefreshContainerBoxArgs& args);
};

// While that one plays, at most so many seconds after its start, the action does not happen.
struct MutexContainerElement {
    ReferenceContainerBox referenceContainerBox;
    float mutexLength = 0;

    FIELDS(referenceContainerBox, mutexLength)

    MutexContainerElement() = default;
    explicit MutexContainerElement(const ContainerTreeElement* element);
    ContainerTreeElementPtr containerTreeElement() const {
        return referenceContainerBox.GetContainerTreeElement();
    }
};

// The action leaves that one alone, with all below it.
struct IgnoreContainerElement {
    ReferenceContainerBox referenceContainerBox;

    FIELDS(referenceContainerBox)

    IgnoreContainerElement() = default;
    explicit IgnoreContainerElement(const ContainerTreeElement* element) {
        referenceContainerBox.RefreshReferenceContainerBox(element);
    }
    ContainerTreeElementPtr containerTreeElement() const {
        return referenceContainerBox.GetContainerTreeElement();
    }
};

// What an action takes along on its way: its fade, and the value that it sets.
struct SubEventDataArg {
    CurveEase ease = CurveEase::Linear;
    float timeLength = 0, setData = 0;
    SetValueType ValueType = SetValueType::Relative;
    float FadeStartValue = 0, FadeEndValue = 0;
};

class SubSoundEvent {
 public:
    bool enableSelf = true;
    ExecuteSoundType executeSoundType = ExecuteSoundType::Play;
    ReferenceContainerBox referenceContainerBox;
    float mSubEventDelay = 0, mFade = 0;
    AdditionBasicData delayAdd, fadeAdd;
    // Decibels for volumes, percents for filters.
    float mSetData = 0;
    SetValueType valueType = SetValueType::Relative;
    // How often it happens, in percent.
    int32_t mProbability = 100;
    std::vector<MutexContainerElement> mMutexList;
    std::vector<IgnoreContainerElement> mIgnoreList;
    // Called when an authoring tool takes it away.
    std::function<void(SubSoundEvent&)> mRemoveFromList;

    FIELDS(enableSelf, executeSoundType, referenceContainerBox, mSubEventDelay, mFade, delayAdd, fadeAdd,
           mSetData, valueType, mProbability, mMutexList, mIgnoreList)

    SubSoundEvent() = default;
    SubSoundEvent(ExecuteSoundType type, const ContainerTreeElement* element);

    // Each is drawn anew every time.
    float DelayTime() const;
    float FadeTime() const;
    bool IsProbability() const;

    ContainerTreeElementPtr containerTreeElement() const {
        return referenceContainerBox.GetContainerTreeElement();
    }
    const std::string& GetContainerName() const { return referenceContainerBox.referenceName; }
    SubEventDataArg GetSubEventDataArg() const;

    void SetContainerTreeElement(const ContainerTreeElement* element) {
        referenceContainerBox.RefreshReferenceContainerBox(element);
    }
    void ClearReferenceBox() { referenceContainerBox.ClearReferenceContainerBox(); }
    void AddMutex() { mMutexList.emplace_back(); }
    void SetMutex(int index, const ContainerTreeElement* element);
    void RemoveMutex(int index);
    void AddIgnore() { mIgnoreList.emplace_back(); }
    void SetIgnore(int index, const ContainerTreeElement* element);
    void RemoveIgnore(int index);

    // Is that one, or one above it, left alone?
    bool TraverseAllElementCheckIsIgnore(const ContainerTreeElement& element) const;

    void OnRemoveSelf();
    void RefreshInfo() { referenceContainerBox.RefreshInfo(); }
    bool RefreshReferenceContainer(std::string_view containerName, const RefreshContainerBoxArgs& args) {
        return referenceContainerBox.RefreshReferenceContainer(containerName, args);
    }
    bool OnContainerDelete(int elementID);
    void ReferenceContainerDelete(std::string_view name);
    void ReferenceContainerRename(std::string_view oldName, const std::string& newName);
};

class SoundEvent final : public Asset {
 public:
    std::string name;
    std::vector<SubSoundEvent> elementList;
    // Does an authoring tool show that something is missing in it?
    bool IsShowRed = false;

    FIELDS(elementList)

    void Init() { elementList.clear(); }
    // Its place in the bank's list; null when it has none.
    std::shared_ptr<EventElement> GetEventElement() const;
    void OnContainerDelete(int elementID);
    void RefreshInfo();
    void ReferenceContainerDelete(std::string_view name);
    void ReferenceContainerRename(std::string_view oldName, const std::string& newName);
    static std::string GetSetValueStr(ExecuteSoundType action, float value);
};

// Finds containers by their number, and remembers them.
class RunTimeReferenceContainerManager {
 public:
    static RunTimeReferenceContainerManager& Instance();

    ContainerTreeElementPtr GetElementByID(int id) { return id < 0 ? nullptr : FindInCacheDic(id); }
    ContainerTreeElementPtr FindInCacheDic(int id);
    ContainerTreeElementPtr FindInTreeAsset(int id) const;
    void Clear() { cacheTreeElementDic.clear(); }

 private:
    std::unordered_map<int, ContainerTreeElementPtr> cacheTreeElementDic;
};

}  // namespace game::PVLibraryTarnSound
