#include "game/sandbox/lists/sandbox_scroll_list_adaptor.h"

#include <algorithm>

#include "game/sandbox/lists/auto_scroll.h"
#include "game/sandbox/touch/sandbox_drag_trigger.h"

namespace game::Sandbox {

COMPONENT(SandboxScrollListArgs, "Sandbox.SandboxScrollListArgs");
COMPONENT(SandboxScrollListAdaptor, "Sandbox.SandboxScrollListAdaptor");

void SandboxScrollListAdaptor::OnFirstFrame() {
    // Fingers that meet no thing push the list.
    const Ref<AutoScroll> drift = object().Get<AutoScroll>();
    auto& fingers = slot().GetTrigger<SandboxDragTrigger>();
    fingers.onBeginDrag.Add(this, [this, drift](PointerEvent& event) {
        scrollRect().OnBeginDrag(event);
        if (drift) drift->SetAutoScrollEnable(false);
    });
    fingers.onDrag.Add(this, [this](PointerEvent& event) { scrollRect().OnDrag(event); });
    fingers.onEndDrag.Add(this, [this, drift](PointerEvent& event) {
        scrollRect().OnEndDrag(event);
        if (drift) drift->SetAutoScrollEnable(true);
    });
}

int SandboxScrollListAdaptor::IndexOf(const std::string& objID) const {
    const auto found = std::ranges::find(objectList_, objID);
    return found == objectList_.end() ? -1 : static_cast<int>(found - objectList_.begin());
}

void SandboxScrollListAdaptor::InsertObjectID(int index, const std::string& objID, bool isInPlace) {
    if (IndexOf(objID) >= 0) return;
    objectList_.insert(objectList_.begin() + index, objID);
    auto row = std::make_shared<SandboxScrollListItemData>();
    row->w = args().itemSize.x;
    row->h = args().itemSize.y;
    row->objID = objID;
    row->isInPlace = isInPlace;
    Insert(index, std::move(row));
}

void SandboxScrollListAdaptor::RemoveObjectID(const std::string& objID) {
    const int index = IndexOf(objID);
    if (index < 0) return;
    // First from here: the row that goes asks whether its thing is still listed.
    objectList_.erase(objectList_.begin() + index);
    RemoveScrollItemData(index);
}

}  // namespace game::Sandbox
