// A slot whose things stand in a row that can be scrolled: the people in the cart, the sticks in a rack. Only
// what can be seen is alive; the rest is made again from its record when it comes into view.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/scroll_view.h"
#include "game/panels/library/scroll_adaptor_base.h"
#include "game/sandbox/objects/sandbox_slot.h"

namespace game::Sandbox {

class AutoScroll;

struct SandboxScrollListItemData final : ScrollItemDataBase {
    // How large the row is.
    float w = 0, h = 0;
    std::string objID;
    // False while the thing still has to glide to its row.
    bool isInPlace = true;
};

// Sits beside the adaptor.
class SandboxScrollListArgs final : public Component {
 public:
    Vec2 itemSize{2, 2};
    // Where a thing stands, seen from the middle of its row.
    Vec2 itemOffset{0, 0};
    // Does a platform rise under each?
    bool isNpcList = false;

    FIELDS(itemSize, itemOffset, isNpcList)
};

// Sits on the scroll view, on the slot's object or below it.
class SandboxScrollListAdaptor final : public ScrollAdaptorBase {
 public:
    // Whose things are listed.
    SandboxSlot& slot() const { return object().NeedAbove<SandboxSlot>(); }
    ScrollView& scrollRect() const { return object().Need<ScrollView>(); }
    const SandboxScrollListArgs& args() const { return object().Need<SandboxScrollListArgs>(); }
    // The ids of all things, in their order.
    const std::vector<std::string>& objectList() const { return objectList_; }
    // Where a thing stands in the list; -1 when it is not there.
    int IndexOf(const std::string& objID) const;

    // Nothing happens when it is listed already, or is not there.
    void InsertObjectID(int index, const std::string& objID, bool isInPlace = true);
    void RemoveObjectID(const std::string& objID);

    void OnFirstFrame() override;

 private:
    std::vector<std::string> objectList_;
};

}  // namespace game::Sandbox
