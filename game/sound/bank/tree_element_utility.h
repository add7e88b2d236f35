// Between the two shapes of a tree: a list whose elements tell their depth, each before those below it, and
// parents linked to their children.
#pragma once

#include <algorithm>
#include <memory>
#include <stdexcept>
#include <vector>

#include "game/sound/bank/tree_elements.h"

namespace game::PVLibraryTarnSound {

class TreeElementUtility {
 public:
    template <class Element>
    using List = std::vector<std::shared_ptr<Element>>;

    // Links the elements, and answers the first. A list of a whole tree begins with a hidden root at depth
    // -1. Throws std::invalid_argument before anything is changed when the depths don't fit.
    template <class Element>
    static std::shared_ptr<Element> ListToTree(const List<Element>& list) {
        ValidateDepthValues(Plain(list));
        return Link(list);
    }
    template <class Element>
    static std::shared_ptr<Element> ListToSubTree(const List<Element>& list) {
        ValidateSubTreeDepthValues(Plain(list));
        return Link(list);
    }

    // Writes the list anew, with the root and all below it.
    template <class Element>
    static void TreeToList(const std::shared_ptr<Element>& root, List<Element>& result) {
        List<Element> all;
        AddTree(root, all);
        result = std::move(all);
    }

    // Gives all below it the depths that follow from its own.
    static void UpdateDepthValues(TreeElement* root);

    // Does one of those stand above it?
    template <class Element>
    static bool IsChildOf(const TreeElement& child, const List<Element>& elements) {
        for (const TreeElement* at = child.parent; at; at = at->parent)
            if (std::ranges::any_of(elements, [&](const auto& each) { return each.get() == at; }))
                return true;
        return false;
    }
    // Those above which none of the others stands.
    template <class Element>
    static List<Element> FindCommonAncestorsWithinList(List<Element> elements) {
        const List<Element> all = elements;
        std::erase_if(elements, [&](const auto& each) { return IsChildOf(*each, all); });
        return elements;
    }

    using Elements = std::vector<TreeElement*>;
    static void ValidateDepthValues(const Elements& list);
    static void ValidateSubTreeDepthValues(const Elements& list);

 private:
    template <class Element>
    static Elements Plain(const List<Element>& list) {
        Elements elements;
        for (const auto& each : list) elements.push_back(each.get());
        return elements;
    }

    template <class Element>
    static std::shared_ptr<Element> Link(const List<Element>& list) {
        for (const auto& each : list) {
            each->parent = nullptr;
            each->children.clear();
        }
        // The elements above the present one, the top one first.
        Elements above;
        for (const auto& each : list) {
            while (!above.empty() && above.back()->depth >= each->depth) above.pop_back();
            if (!above.empty()) {
                each->parent = above.back();
                above.back()->children.push_back(each);
            }
            above.push_back(each.get());
        }
        return list.front();
    }

    template <class Element>
    static void AddTree(const std::shared_ptr<Element>& element, List<Element>& all) {
        all.push_back(element);
        for (const TreeElementPtr& child : element->children)
            if (auto own = std::dynamic_pointer_cast<Element>(child)) AddTree(own, all);
    }
};

class TreeElementExtension {
 public:
    // How many stand below it, in the linked tree or in a list.
    static int GetChildrenCount(const TreeElement& element);
    template <class Element>
    static int GetChildrenCount(const Element& element, const std::vector<std::shared_ptr<Element>>& list) {
        return static_cast<int>(Below(element, list).size());
    }
    // Copies of them.
    template <class Element>
    static std::vector<TreeElementPtr> GetChildren(const Element& element,
                                                   const std::vector<std::shared_ptr<Element>>& list) {
        return GetCloneList(Below(element, list));
    }
    template <class Element>
    static std::vector<TreeElementPtr> GetCloneList(const std::vector<std::shared_ptr<Element>>& list) {
        std::vector<TreeElementPtr> copies;
        for (const auto& each : list) copies.push_back(GetCloneTreeElement(each.get()));
        return copies;
    }
    static TreeElementPtr GetCloneTreeElement(const TreeElement* element);

 private:
    template <class Element>
    static std::vector<std::shared_ptr<Element>> Below(const Element& element,
                                                       const std::vector<std::shared_ptr<Element>>& list) {
        const auto self = std::ranges::find(list, &element, &std::shared_ptr<Element>::get);
        if (self == list.end()) return {};
        const auto end = std::find_if(self + 1, list.end(),
                                      [&](const auto& each) { return each->depth <= element.depth; });
        return {self + 1, end};
    }
};

}  // namespace game::PVLibraryTarnSound
