#include "game/sound/bank/tree_element_utility.h"

#include <fmt/core.h>

#include "game/sound/bank/sound_log.h"

namespace game::PVLibraryTarnSound {

template <class... Args>
[[noreturn]] static void Refuse(fmt::format_string<Args...> reason, Args&&... args) {
    throw std::invalid_argument(fmt::format(reason, std::forward<Args>(args)...));
}

static void Validate(const TreeElementUtility::Elements& list, bool hasHiddenRoot) {
    if (list.empty()) Refuse("list should have items, count is 0, check before calling ValidateDepthValues");
    if (hasHiddenRoot && list[0]->depth != -1)
        Refuse(
            "list item at index 0 should have a depth of -1 (since this should be the hidden root of the "
            "tree). Depth is: {}",
            list[0]->depth);
    for (size_t i = 1; i < list.size(); i++) {
        if (list[i]->depth > list[i - 1]->depth + 1)
            Refuse(
                "Invalid depth info in input list. Depth cannot increase more than 1 per row. Index {} has "
                "depth {} while index {} has depth {}",
                i - 1, list[i - 1]->depth, i, list[i]->depth);
    }
    for (size_t i = 1; i < list.size(); i++) {
        if (list[i]->depth >= 0) continue;
        const std::string whose = hasHiddenRoot ? fmt::format("{}  {}", list[i]->name, list[i]->id) : "";
        Refuse(
            "Invalid depth value for item at index {}. Only the first item (the root) should have depth "
            "below "
            "0.{}",
            i, whose);
    }
    if (hasHiddenRoot && list.size() > 1 && list[1]->depth != 0)
        Refuse("Input list item at index 1 is assumed to have a depth of 0");
}

void TreeElementUtility::ValidateDepthValues(const Elements& list) { Validate(list, true); }

void TreeElementUtility::ValidateSubTreeDepthValues(const Elements& list) { Validate(list, false); }

void TreeElementUtility::UpdateDepthValues(TreeElement* root) {
    if (!root) Refuse("The root is null");
    for (const TreeElementPtr& child : root->children) {
        child->depth = root->depth + 1;
        UpdateDepthValues(child.get());
    }
}

int TreeElementExtension::GetChildrenCount(const TreeElement& element) {
    auto count = static_cast<int>(element.children.size());
    for (const TreeElementPtr& child : element.children) count += GetChildrenCount(*child);
    return count;
}

TreeElementPtr TreeElementExtension::GetCloneTreeElement(const TreeElement* element) {
    if (!element) return nullptr;
    TreeElementPtr copy = element->Clone();
    if (!copy) SoundLog::LogError("clone 节点无效!", LogTag::SystemLog);
    return copy;
}

}  // namespace game::PVLibraryTarnSound
