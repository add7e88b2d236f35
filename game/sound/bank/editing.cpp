// What tools that edit the bank do with its trees.
#include <algorithm>

#include "engine/base/fail.h"
#include "game/sound/bank/code_events.h"
#include "game/sound/bank/pv_sound_resources.h"
#include "game/sound/bank/sound_file_util.h"
#include "game/sound/bank/sound_log.h"
#include "game/sound/bank/tree_element_utility.h"

namespace game::PVLibraryTarnSound {

static void TellChange(CodeEventType type) { CodeEventManager::Instance().ExecuteCodeEvent(type); }

// Takes it out of its parent, which must be there.
static void Unlink(const TreeElementPtr& element) {
    // Goes by pointer, not by name or id. An element without a parent is passed over, as when one
    // is listed twice for deletion. What lies below it keeps its links and so leaves the tree with
    // it.
    if (element->parent) std::erase(element->parent->children, element);
    element->parent = nullptr;
}

// Updates the element alone: what already hangs below it keeps its old depth. The flat list isn't
// touched, so the caller has to write it anew afterwards.
template <class Element>
static void Link(const std::shared_ptr<Element>& element, const std::shared_ptr<Element>& parent) {
    element->parent = parent.get();
    element->depth = TreeAsset::GetContainerDepth(parent.get());
    if (parent) parent->children.push_back(element);
}

// --- Containers

void TreeAsset::Init() {
    auto root = std::make_shared<ContainerTreeElement>();
    root->name = "Audio_Mixer";
    treeElements = {std::move(root)};
}

// The links decide: the list is rebuilt from the root, so what was unlinked before drops out with
// its children. The event comes last, when the list is right again.
void TreeAsset::RefreshModel() {
    if (RootItem()) TreeElementUtility::TreeToList(RootItem(), treeElements);
    RunTimeReferenceContainerManager::Instance().Clear();
    TellChange(CodeEventType::OnDataChange_Container);
}

ContainerTreeElementPtr TreeAsset::AddContainer(const ContainerTreeElementPtr& parent, ContainerType type,
                                                std::string_view name) {
    const Ref<ContainerBase> container = MakeContainer(type);
    const auto [path, finalName] = SoundFileUtil::GetContainerPath(type, name);
    // Checked before GetSoundID, so a failed call uses up no number and leaves the tree as it was.
    if (!container || finalName.empty()) {
        SoundLog::LogError("需要解析的路径为空", LogTag::SystemLog);
        return nullptr;
    }
    container->name = finalName;
    auto element = std::make_shared<ContainerTreeElement>();
    element->id = PVSoundResources::instance()->GetSoundID();
    element->name = finalName;
    element->containerType = type;
    element->SetReferenceContainer(container);
    Link(element, parent);
    RefreshModel();
    return element;
}

void TreeAsset::DeleteContainer(const ContainerTreeElementPtr& element) {
    if (element == RootItem()) return SoundLog::LogError("不能删除容器的根节点", LogTag::SystemLog);
    Unlink(element);
    RefreshModel();
}

void TreeAsset::DeleteElement(const TreeElement& element) {
    // Goes by name in this tree, so the element passed may be a copy. Without a match nothing
    // happens and no event is sent.
    if (const ContainerTreeElementPtr found = GetContainerTreeElementByName(element.name))
        DeleteContainer(found);
}

void TreeAsset::DeleteContainers(const std::vector<ContainerTreeElementPtr>& elements) {
    // The list is written once, after the loop. Until then treeElements still holds what was
    // unlinked, so the raw parent pointers stay valid even when a parent and its child are both to
    // go.
    for (const ContainerTreeElementPtr& element : elements) {
        if (element->depth <= 0) {
            SoundLog::LogWarning("不能删除root,已跳过此操作", LogTag::SystemLog);
        } else {
            Unlink(element);
        }
    }
    RefreshModel();
}

void TreeAsset::DeleteAllContainerAssets() {
    Init();
    // Numbers don't start over: with soundAddID at 40 the new root gets 41, unless a mixer group
    // has that.
    RootItem()->id = PVSoundResources::instance()->GetSoundID();
    RefreshModel();
}

std::vector<ContainerTreeElementPtr> TreeAsset::GetSubTreeByElement(
    const ContainerTreeElement& element) const {
    auto root = std::make_shared<ContainerTreeElement>();
    root->name = "root";
    root->depth = -1;
    std::vector<ContainerTreeElementPtr> copies{std::move(root)};
    // Clip elements are numbered above the highest container: with 3, 9 and 12 in the list, the
    // first clip gets 13.
    int nextID = GetCurMaxID() + 1;
    const std::function<void(const ContainerTreeElement&, int)> add = [&](const ContainerTreeElement& at,
                                                                          int depth) {
        for (const ContainerTreeElement* child : at.containers()) {
            copies.push_back(std::dynamic_pointer_cast<ContainerTreeElement>(child->Clone()));
            // Set before going down, while the copy is still the last of the list. Those directly
            // below the element get 0, the next level 1.
            copies.back()->depth = depth;
            add(*child, depth + 1);
        }
        auto* clips = dynamic_cast<ICanGetAllReferenceAudioClip*>(at.referenceContainer().get());
        // Clips are listed only for a container without children. One with three clips yields
        // three elements of its name, told apart by subTreeIndex 0, 1 and 2.
        if (at.hasChildren() || !clips) return;
        const size_t count = clips->GetAllReferenceAudioClipNameList().size();
        for (size_t i = 0; i < count; i++) {
            auto clip = std::make_shared<ContainerTreeElement>();
            clip->name = at.name;
            clip->id = nextID++;
            clip->depth = depth;
            clip->containerType = ContainerType::AudioClipContainer;
            clip->subTreeIndex = static_cast<int32_t>(i);
            copies.push_back(std::move(clip));
        }
    };
    add(element, 0);
    return copies;
}

// Unlike GetSubTreeByElement it includes the element itself, at depth 0. A parent is numbered
// before its children: from 100 on, one with two childless children takes 100 to 102 and leaves
// `id` at 103.
void TreeAsset::AddSubTreeByElement(std::vector<ContainerTreeElementPtr>& list,
                                    const ContainerTreeElement& element, int& id) {
    const std::function<void(const ContainerTreeElement&, int)> add = [&](const ContainerTreeElement& at,
                                                                          int depth) {
        list.push_back(std::dynamic_pointer_cast<ContainerTreeElement>(at.Clone()));
        list.back()->depth = depth;
        list.back()->id = id++;
        for (const ContainerTreeElement* child : at.containers()) add(*child, depth + 1);
    };
    add(element, 0);
}

// --- Events

void EventListAsset::Init() {
    auto root = std::make_shared<EventElement>();
    root->name = "Root";
    // With the root at -1, Link gives the events directly below it depth 0.
    root->depth = -1;
    soundEventList = {std::move(root)};
}

void EventListAsset::DeleteAllEventAssets() {
    Init();
    TellChange(CodeEventType::OnDataChange_EventListAsset);
}

std::vector<TreeElementPtr> EventListAsset::GetEventListClone() const {
    return TreeElementExtension::GetCloneList(soundEventList);
}

std::shared_ptr<EventElement> EventListAsset::AddSoundEvent(const std::shared_ptr<EventElement>& parent,
                                                            std::string_view name) {
    const Ref<SoundEvent> event = new SoundEvent;
    event->name = SoundFileUtil::GetSoundEventPath(name).second;
    auto element = std::make_shared<EventElement>();
    element->id = PVSoundResources::instance()->GetEventIndex();
    element->name = event->name;
    element->soundEventType = SoundEventType::SoundEvent;
    element->SetReferenceEvent(event);
    Link(element, parent);
    // Only now is the event in the flat list, where GetElementByID and the check for free numbers
    // look.
    TreeElementUtility::TreeToList(RootItem(), soundEventList);
    TellChange(CodeEventType::OnDataChange_EventListAsset);
    return element;
}

// --- Mixer groups

void MixerListAsset::DeleteMixerElement(const std::shared_ptr<MixerTreeElement>& element) {
    // Throws before anything is changed, where DeleteContainer logs and returns.
    if (element == RootItem()) Fail("不能删除容器的根节点");
    Unlink(element);
    TreeElementUtility::TreeToList(RootItem(), mixerList);
    TellChange(CodeEventType::OnDataChange_MixerListAsset);
}

std::vector<std::shared_ptr<MixerTreeElement>> MixerListAsset::GetSubTreeByElement(
    const MixerTreeElement& element) const {
    auto root = std::make_shared<MixerTreeElement>();
    root->name = "Root";
    root->depth = -1;
    std::vector<std::shared_ptr<MixerTreeElement>> copies{std::move(root)};
    for (const TreeElementPtr& copy : TreeElementExtension::GetChildren(element, mixerList)) {
        // Counts depth from the element: below one at depth 2, a child at 3 becomes 0 and a
        // grandchild at 4 becomes 1.
        copy->depth -= element.depth + 1;
        copies.push_back(std::dynamic_pointer_cast<MixerTreeElement>(copy));
    }
    return copies;
}

}  // namespace game::PVLibraryTarnSound
