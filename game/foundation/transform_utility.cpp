/*
 * Searches the active scene's object tree by exact name. The scene-wide searches start at the
 * roots and go down through FindBelow, while the searches below one object walk its children
 * directly. A null pointer or an empty list means that nothing matched.
 */
#include "game/foundation/transform_utility.h"

#include <algorithm>

#include "engine/scene/scenes.h"

namespace game {

TransformUtility::List TransformUtility::FindRoots() { return Scenes::active()->roots(); }

SceneObject* TransformUtility::FindRoot(std::string_view name) {
    for (SceneObject* root : FindRoots())
        if (root->name() == name) return root;
    return nullptr;
}

SceneObject* TransformUtility::Find(std::string_view name) {
    // All roots are compared before any of them is entered, so a root wins even over a match below
    // an earlier root.
    if (SceneObject* root = FindRoot(name)) return root;
    for (const SceneObject* root : FindRoots())
        if (SceneObject* found = root->FindBelow(name)) return found;
    return nullptr;
}

TransformUtility::List TransformUtility::GetChildrenByName(const SceneObject& parent, std::string_view name) {
    List children = parent.children();
    std::erase_if(children, [=](const SceneObject* child) { return child->name() != name; });
    return children;
}

TransformUtility::List TransformUtility::GetChildrenByNameRecursively(const SceneObject& parent,
                                                                      std::string_view name) {
    List children;
    GetChildrenByNameRecursively(parent, name, children);
    return children;
}

void TransformUtility::GetChildrenByNameRecursively(const SceneObject& parent, std::string_view name,
                                                    List& children) {
    for (SceneObject* child : parent.children()) {
        // A match doesn't end the walk: with A above B above another A, a search for "A" adds the
        // outer one and then the inner one.
        if (child->name() == name) children.push_back(child);
        GetChildrenByNameRecursively(*child, name, children);
    }
}

}  // namespace game
