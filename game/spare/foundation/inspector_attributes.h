// Marks that tell a tool for authors how to show the members of a component. The game only keeps them as
// data.
#pragma once

#include <string>
#include <utility>

#include "engine/base/value.h"

namespace game {

// Members with one path stand together; "Outer/Inner" is a group in a group.
struct GroupAttribute {
    enum ELayout { Horizontal, Vertical };

    std::string path;
    ELayout layout = Horizontal;
};
struct BoxAttribute : GroupAttribute {
    bool collapsible = true, isFoldoutByDefault = true;

    BoxAttribute(std::string itsPath, ELayout itsLayout) : GroupAttribute{std::move(itsPath), itsLayout} {}
    BoxAttribute(std::string itsPath, bool canCollapse = true, bool isOpen = true,
                 ELayout itsLayout = Vertical)
        : GroupAttribute{std::move(itsPath), itsLayout},
          collapsible(canCollapse),
          isFoldoutByDefault(isOpen) {}
};
struct HorizontalAttribute : GroupAttribute {
    explicit HorizontalAttribute(std::string itsPath) : GroupAttribute{std::move(itsPath), Horizontal} {}
};
struct VerticalAttribute : GroupAttribute {
    explicit VerticalAttribute(std::string itsPath) : GroupAttribute{std::move(itsPath), Vertical} {}
};

// A button that calls an operation.
struct ButtonAttribute {
    enum EExecuteType { Runtime, Editor, Both };

    int order = 0;
    std::string label;
    EExecuteType executeType = Both;
};

// Holds while the member named `condition` has this value.
struct ConditionAttribute {
    std::string condition;
    engine::Value conditionValue;
};
struct ShowIfAttribute : ConditionAttribute {};
struct HideIfAttribute : ConditionAttribute {};

enum class MessageType { None, Info, Warning, Error };
struct HelpBoxAttribute : ConditionAttribute {
    std::string text;
    MessageType type = MessageType::None;
    std::string label;
};

struct DecoratorAttribute {
    enum EOrientation { Up, Down };

    EOrientation orientation = Up;
};
struct TitleAttribute : DecoratorAttribute {
    std::string text;
};

struct DisplayNameAttribute {
    std::string displayName;
};
// A Chinese word in front of the member's name.
struct PrefixAttribute {
    std::string cnPrefix;
};
struct OrderAttribute {
    int order = 0;
};
struct ShowInInspectorAttribute {
    std::string fieldName;
    int order = 0;
};
struct ReadonlyAttribute {};

// Members that are picked from a list.
struct FolderAssetAttribute {};
struct LayerAttribute {};
struct TagAttribute {};
namespace TarnToolKit {
struct SortingLayerAttribute {};
}  // namespace TarnToolKit

}  // namespace game
