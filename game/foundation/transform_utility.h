// Finding objects by their names, compared exactly.
#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/scene_object.h"

namespace game {

using namespace engine;

class TransformUtility {
 public:
    using List = std::vector<SceneObject*>;

    // --- In the active scene, without what is kept across scenes; inactive ones count

    static List FindRoots();
    static SceneObject* FindRoot(std::string_view name);
    // Prefers a root to anything below one.
    static SceneObject* Find(std::string_view name);

    // --- Below an object, which is never found itself

    static SceneObject* GetChildByName(const SceneObject& parent, std::string_view name) {
        return parent.FindChild(name);
    }
    // Depth first: all below a child comes before the next child.
    static SceneObject* GetChildByNameRecursively(const SceneObject& parent, std::string_view name) {
        return parent.FindBelow(name);
    }
    static List GetChildren(const SceneObject& parent) { return parent.children(); }
    static List GetChildrenByName(const SceneObject& parent, std::string_view name);
    static List GetChildrenByNameRecursively(const SceneObject& parent, std::string_view name);
    // Adds them to a list.
    static void GetChildrenByNameRecursively(const SceneObject& parent, std::string_view name,
                                             List& children);
};

}  // namespace game
