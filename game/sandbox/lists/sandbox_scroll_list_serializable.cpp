#include "game/sandbox/lists/sandbox_scroll_list_serializable.h"

#include <algorithm>

#include "engine/base/log.h"
#include "game/sandbox/lists/sandbox_scroll_list_adaptor.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/records/extensions.h"
#include "game/sandbox/records/sandbox_object_manager.h"

namespace game::Sandbox {

COMPONENT(SandboxScrollListSerializable, "Sandbox.SandboxScrollListSerializable");

void SandboxScrollListSerializable::Deserialize() {
    const auto& owner = object().NeedAbove<SandboxObject>();
    if (!owner.serializable) return;
    std::vector<SandboxObjectDataPtr> held;
    for (const std::string& id : owner.objectSerializeInfo().SlotObjects) {
        const SandboxObjectDataPtr record = SandboxObjectManager::DownloadData(id, false);
        if (!record) {
            LogWarning("SandboxScrollListSerializable SlotObjInfo is null:{}", id);
        } else if (record->BelongSlotInfo.SlotId == object().name()) {
            held.push_back(record);
        }
    }
    std::ranges::stable_sort(held, {}, [](const SandboxObjectDataPtr& each) { return each->ListPriority; });
    auto& list = object().NeedBelow<SandboxScrollListAdaptor>(Search::InactiveToo);
    for (size_t i = 0; i < held.size(); i++)
        list.InsertObjectID(static_cast<int>(i), Extensions::UpdateObjectId(*held[i]));
}

}  // namespace game::Sandbox
