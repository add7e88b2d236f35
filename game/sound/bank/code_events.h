// What tools that edit the bank tell each other. Nobody listens in the game.
#pragma once

#include <any>
#include <functional>
#include <map>
#include <vector>

namespace game::PVLibraryTarnSound {

enum class CodeEventType {
    SelectAudioElement,
    MultipleSoundSelection,
    SelectEvent,
    SelectSubEvent,
    ClearSelectSubEvent,
    OnlySetContainerInspector,
    ClearSelectContainer,
    ClearSelectEvent,
    UpdateContainerSoundWindow,
    RefreshSubContainerTreeView,
    RefreshSoundTree,
    ClearTempCache,
    SelectEventByID,
    OnDataChange_EventListAsset,
    OnDataChange_ContainerAndMixer,
    OnDataChange_Container,
    OnDataChange_MixerListAsset,
    OnDataChange_Event,
    OnDataChange_SubEvent,
    CreateContainer,
    DeleteContainer,
    EventBindContainer,
    RenameContainer,
    RefreshAllContainerEventMap,
    DeleteEvent,
    RenameMixer,
    DeleteMixer,
    RefreshAllMixerContainerMap,
    UpdateToolBarWindow
};

struct CodeEventArg {
    std::any data;
    bool isImport = false;
};

// Known by its address: who registers a listener keeps it until it is taken away.
using CodeEventDelegate = std::function<void(const CodeEventArg& arg)>;

class CodeEventManager {
 public:
    static CodeEventManager& Instance();

    // A second time counts as none, and is logged.
    void RegisterEvent(CodeEventType type, const CodeEventDelegate& callback);
    void UnRegisterEvent(CodeEventType type, const CodeEventDelegate& callback);
    // The one that came last is told first.
    void ExecuteCodeEvent(CodeEventType type, const CodeEventArg& arg = {}) const;
    void Clear() { mEventDic.clear(); }

 private:
    std::map<CodeEventType, std::vector<const CodeEventDelegate*>> mEventDic;
};

}  // namespace game::PVLibraryTarnSound
