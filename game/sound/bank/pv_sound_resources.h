// The sound bank: its three trees, and the numbers that new elements get.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "game/sound/bank/tree_elements.h"

namespace game::PVLibraryTarnSound {

// All containers, below a root called "Audio_Mixer".
class TreeAsset final : public Asset {
 public:
    std::vector<ContainerTreeElementPtr> treeElements;

    ContainerTreeElementPtr RootItem() const { return treeElements.empty() ? nullptr : treeElements.front(); }
    // Null when there is none.
    ContainerTreeElementPtr GetElementByID(int id) const;
    ContainerTreeElementPtr GetContainerTreeElementByName(std::string_view name) const;
    // It loads all that it looks at.
    ContainerTreeElementPtr GetContainerTreeElementByContainer(const ContainerBase& container) const;
    bool IsRepeatName(std::string_view name) const { return GetContainerTreeElementByName(name) != nullptr; }
    int GetCurMaxID() const;
    static int GetContainerDepth(const TreeElement* parent) { return parent ? parent->depth + 1 : 0; }

    // --- For tools that edit the bank. What has changed is told as a code event.

    // Leaves the root alone.
    void Init();
    // Null, with a log line, for a type that is no container.
    ContainerTreeElementPtr AddContainer(const ContainerTreeElementPtr& parent, ContainerType type,
                                         std::string_view name = "");
    ContainerTreeElementPtr AddContainerInRoot(ContainerType type, std::string_view name = "") {
        return AddContainer(RootItem(), type, name);
    }
    // With all below it.
    void DeleteContainer(const ContainerTreeElementPtr& element);
    // The first one of that name.
    void DeleteElement(const TreeElement& element);
    void DeleteContainers(const std::vector<ContainerTreeElementPtr>& elements);
    void DeleteAllContainerAssets();
    // Writes the list anew, as the links are.
    void RefreshModel();
    // Copies of what lies below it, with each clip as an element of its own.
    std::vector<ContainerTreeElementPtr> GetSubTreeByElement(const ContainerTreeElement& element) const;
    // Appends a copy of it with all below it. The copies are numbered from `id` on, which counts up.
    static void AddSubTreeByElement(std::vector<ContainerTreeElementPtr>& list,
                                    const ContainerTreeElement& element, int& id);
};

// All events, below a hidden root, and those that every bank has.
class EventListAsset final : public Asset {
 public:
    std::vector<std::shared_ptr<EventElement>> soundEventList;
    // "MuteBGM", "UnMuteBGM", "MuteOther" and "UnMuteOther".
    std::vector<Ref<SoundEvent>> noEnterTreeList;

    std::shared_ptr<EventElement> RootItem() const {
        return soundEventList.empty() ? nullptr : soundEventList.front();
    }
    std::shared_ptr<EventElement> GetElementByName(std::string_view name) const;
    Ref<SoundEvent> GetSoundEventByName(std::string_view name) const;
    Ref<SoundEvent> GetDefaultSoundEventByName(std::string_view name) const;
    void AddEventToNoEnterTree(const Ref<SoundEvent>& event);
    std::shared_ptr<EventElement> GetElementByID(int id) const;
    std::shared_ptr<EventElement> GetElementBySoundEvent(const SoundEvent& event) const;
    // Whatever the letter case.
    bool IsRepeatName(std::string_view name) const;

    // --- For tools that edit the bank

    // Leaves the hidden root alone.
    void Init();
    void DeleteAllEventAssets();
    std::vector<TreeElementPtr> GetEventListClone() const;
    std::shared_ptr<EventElement> AddSoundEvent(const std::shared_ptr<EventElement>& parent,
                                                std::string_view name = "");
};

// The mixer's groups.
class MixerListAsset final : public Asset {
 public:
    std::vector<std::shared_ptr<MixerTreeElement>> mixerList;

    std::shared_ptr<MixerTreeElement> RootItem() const {
        return mixerList.empty() ? nullptr : mixerList.front();
    }
    std::shared_ptr<MixerTreeElement> GetElementByID(int id) const;
    // Whatever the letter case.
    bool IsRepeatName(std::string_view name) const;
    // -1 when it is not where it has to be.
    int GetMasterID() const;
    // With all below it. Throws std::runtime_error for the mixer itself.
    void DeleteMixerElement(const std::shared_ptr<MixerTreeElement>& element);
    // Copies of what lies below it, below a hidden root.
    std::vector<std::shared_ptr<MixerTreeElement>> GetSubTreeByElement(const MixerTreeElement& element) const;
};

class PVSoundResources final : public Asset {
 public:
    // Loaded when it is first asked for; null when the package has none.
    static Ref<PVSoundResources> instance();
    static void InitPVSoundResources(const Ref<PVSoundResources>& res) { mInstance = res; }

    // The last numbers handed out: containers and mixer groups share one row of them.
    int32_t soundAddID = 0, eventAddID = 0;
    // Where they begin again after the largest number.
    int32_t resetSoundID = 6, resetEventID = 0;
    // Do the trees still have to be linked?
    bool isNeedSerialize = true;

    // Null when it has none.
    Ref<TreeAsset> treeAsset();
    Ref<EventListAsset> eventListAsset();
    Ref<MixerListAsset> mixerListAsset() const { return mixers_; }
    void InitDefault(const Ref<TreeAsset>& tree, const Ref<EventListAsset>& events,
                     const Ref<MixerListAsset>& mixers);

    void UpdateSerialize();
    // The mixers and the containers below one hidden root.
    std::vector<std::shared_ptr<AudioTreeElement>> GetAudioFullTreeData() const;

    // One that every bank has comes before one of the tree. Null when there is none of that name.
    Ref<SoundEvent> GetSoundEventByName(std::string_view name);

    // A number that no other has.
    int GetSoundID();
    int GetEventIndex();
    bool CheckSoundIDValid(int id);
    bool CheckEventIDValid(int id);

 private:
    static inline Ref<PVSoundResources> mInstance;

    Ref<TreeAsset> tree_;
    Ref<EventListAsset> events_;
    Ref<MixerListAsset> mixers_;
    std::shared_ptr<AudioTreeElement> root_;
};

}  // namespace game::PVLibraryTarnSound
