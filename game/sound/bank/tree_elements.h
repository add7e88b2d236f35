// The bank's trees: containers, events and mixer groups. Files hold each tree as a list in which every
// element tells its depth; the links between them are made from it.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "game/sound/bank/containers.h"
#include "game/sound/bank/sound_event.h"

namespace game::PVLibraryTarnSound {

class TreeElement;
using TreeElementPtr = std::shared_ptr<TreeElement>;

class TreeElement : public std::enable_shared_from_this<TreeElement> {
 public:
    int32_t id = 0;
    // Also that of the asset which it stands for.
    std::string name;
    int32_t depth = 0;
    std::string IconName;
    // Null at the top.
    TreeElement* parent = nullptr;
    std::vector<TreeElementPtr> children;

    // Those below it may live on, while they play.
    virtual ~TreeElement();
    bool hasChildren() const { return !children.empty(); }
    // Without its links; null when it can't be copied.
    virtual TreeElementPtr Clone() const { return nullptr; }

 protected:
    TreeElement() = default;
    TreeElement(const TreeElement&) = default;
};

enum class AudioTreeType { Root, Mixers, Containers };

// An element of the tree that shows mixer groups and containers together.
class AudioTreeElement : public TreeElement {
 public:
    AudioTreeType audioTreeType = AudioTreeType::Root;
    bool CanSelect = true;

    TreeElementPtr Clone() const override;
};

class ContainerTreeElement final : public AudioTreeElement {
 public:
    ContainerType containerType = ContainerType::Root;
    // The clip's number, where an authoring tool shows one as an element.
    int32_t subTreeIndex = 0;

    ContainerTreeElement() { audioTreeType = AudioTreeType::Containers; }
    TreeElementPtr Clone() const override;

    // Loaded when it is first asked for; null for the root, and for what can't be found, which is logged.
    Ref<ContainerBase> referenceContainer() const;
    void SetReferenceContainer(const Ref<ContainerBase>& container) { referenceContainer_ = container; }
    // The container above it; null below the mixers.
    ContainerTreeElement* container() const { return dynamic_cast<ContainerTreeElement*>(parent); }
    std::vector<ContainerTreeElement*> containers() const;

    // Does chance change the volume or pitch of it, or of one above it?
    bool IsBelongRandom() const;
    // Null without a container.
    const AudioLimitBox* GetAudioLimitBox() const;
    static bool IsNormalContainer(ContainerType type);

 private:
    mutable Ref<ContainerBase> referenceContainer_;
};

enum class SoundEventType { EventFolder, SoundEvent };

class EventElement final : public TreeElement {
 public:
    SoundEventType soundEventType = SoundEventType::EventFolder;

    TreeElementPtr Clone() const override;

    // Loaded when it is first asked for; null for a folder.
    Ref<SoundEvent> referenceEvent() const;
    void SetReferenceEvent(const Ref<SoundEvent>& event) { referenceEvent_ = event; }
    void OnContainerDelete(int elementID) const;
    void RefreshInfo() const;

 private:
    mutable Ref<SoundEvent> referenceEvent_;
};

enum class AudioMixerType { Root, Mixer, GroupMaster, Group };

class MixerTreeElement final : public AudioTreeElement {
 public:
    AudioMixerType audioMixerType = AudioMixerType::Root;

    MixerTreeElement() { audioTreeType = AudioTreeType::Mixers; }
    TreeElementPtr Clone() const override;

    Ref<AudioMixerGroup> audioMixer() const;

 private:
    mutable Ref<AudioMixerGroup> group_;
};

}  // namespace game::PVLibraryTarnSound
