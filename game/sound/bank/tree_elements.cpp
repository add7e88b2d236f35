#include "game/sound/bank/tree_elements.h"

#include <fmt/core.h>

#include "game/sound/bank/loaders.h"
#include "game/sound/bank/sound_file_util.h"
#include "game/sound/bank/sound_log.h"

namespace game::PVLibraryTarnSound {

// A copy that stands alone.
template <class Element>
static TreeElementPtr CloneOf(const Element& element) {
    auto copy = std::make_shared<Element>(element);
    copy->parent = nullptr;
    copy->children.clear();
    return copy;
}

// The asset that an element stands for: the one it has while that still bears its name, else a new one.
template <class T>
static Ref<T> Load(Ref<T>& cached, const std::string& name, const std::string& folder,
                   std::string_view complaint) {
    if (cached && cached->name == name) return cached;
    const std::string path = fmt::format("{}{}{}", folder, name, SoundFileUtil::assetSuffix);
    cached = Loaders::LoadAsset<T>(path);
    if (!cached) SoundLog::LogWarning(fmt::format(fmt::runtime(complaint), path), LogTag::SystemLog);
    return cached;
}

TreeElement::~TreeElement() {
    for (const TreeElementPtr& child : children)
        if (child->parent == this) child->parent = nullptr;
}

TreeElementPtr AudioTreeElement::Clone() const { return CloneOf(*this); }

// --- Containers

TreeElementPtr ContainerTreeElement::Clone() const { return CloneOf(*this); }

Ref<ContainerBase> ContainerTreeElement::referenceContainer() const {
    if (containerType == ContainerType::Root) return nullptr;
    return Load(referenceContainer_, name, SoundFileUtil::GetContainerFolder(),
                "容器根据路径{}未加载到,将自动从TreeAsset中删除");
}

std::vector<ContainerTreeElement*> ContainerTreeElement::containers() const {
    std::vector<ContainerTreeElement*> list;
    for (const TreeElementPtr& child : children)
        if (auto* each = dynamic_cast<ContainerTreeElement*>(child.get())) list.push_back(each);
    return list;
}

bool ContainerTreeElement::IsBelongRandom() const {
    for (const ContainerTreeElement* at = this; at; at = at->container()) {
        const Ref<ContainerBase> each = at->referenceContainer();
        if (!each) return false;
        if (each->mSoundSourceConfig.IsRandomVolume() || each->mSoundSourceConfig.IsRandomPitch())
            return true;
    }
    return false;
}

const AudioLimitBox* ContainerTreeElement::GetAudioLimitBox() const {
    const Ref<ContainerBase> each = referenceContainer();
    return each ? &each->mSoundSourceConfig.mAudioLimitBox : nullptr;
}

bool ContainerTreeElement::IsNormalContainer(ContainerType type) {
    return type == ContainerType::SoundSFX || type == ContainerType::SoundVoice || type == ContainerType::BGM;
}

// --- Events

TreeElementPtr EventElement::Clone() const { return CloneOf(*this); }

Ref<SoundEvent> EventElement::referenceEvent() const {
    if (soundEventType == SoundEventType::EventFolder) return nullptr;
    return Load(referenceEvent_, name, SoundFileUtil::GetEventFolder(),
                "事件根据路径{}未加载到,将自动从EventListAsset中删除");
}

void EventElement::OnContainerDelete(int elementID) const {
    if (const Ref<SoundEvent> event = referenceEvent()) event->OnContainerDelete(elementID);
}

void EventElement::RefreshInfo() const {
    if (const Ref<SoundEvent> event = referenceEvent()) event->RefreshInfo();
}

// --- Mixer groups

TreeElementPtr MixerTreeElement::Clone() const { return CloneOf(*this); }

Ref<AudioMixerGroup> MixerTreeElement::audioMixer() const {
    if (!group_ || group_->name != name) group_ = FindMixerGroup(SoundFileUtil::SoundMixerPath(), name);
    return group_;
}

}  // namespace game::PVLibraryTarnSound
