#include "game/sandbox/lists/sandbox_behaviour_scroll_list.h"

#include <algorithm>

#include "engine/base/log.h"
#include "game/sandbox/lists/sandbox_scroll_list_adaptor.h"
#include "game/sandbox/lists/sandbox_scroll_list_item.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/sandbox_object_maskable.h"
#include "game/sandbox/records/extensions.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/services/ktasc_helper.h"

namespace game::Sandbox {

BEHAVIOUR(SandboxBehaviourScrollList);

namespace {

// Waits until the list has grown.
Routine MoveScrollRectNormalizedPosition(ScrollView& scrollRect, Vec2 delta) {
    co_await EndOfFrame();
    scrollRect.normalizedPosition(scrollRect.normalizedPosition() + delta);
}

double PriorityOf(const std::string& objID) {
    const SandboxObjectDataPtr record = SandboxObjectManager::DownloadData(objID, false);
    return record ? record->ListPriority : 0;
}

// Each thing gets the number of its place.
void NumberAfresh(const std::vector<std::string>& list) {
    for (size_t place = 0; place < list.size(); place++) {
        const SandboxObject* thing = SandboxObjectManager::FindObject(list[place]);
        const SandboxObjectDataPtr record =
            thing ? thing->sharedRecord() : SandboxObjectManager::DownloadData(list[place], false);
        if (!record) continue;
        record->ListPriority = static_cast<double>(place);
        SandboxObjectManager::SetDirty(record);
    }
}

}  // namespace

SandboxScrollListAdaptor& SandboxBehaviourScrollList::adaptor() const {
    return receiver().object().NeedBelow<SandboxScrollListAdaptor>(Search::InactiveToo);
}

bool SandboxBehaviourScrollList::Filt() const {
    return receiver().slotTag == SandboxSlot::SlotTag::ScrollList &&
           receiver().configs.list.IsMatched(receiver(), giver());
}

bool SandboxBehaviourScrollList::IsEnabled() const {
    const SandboxSlotConfigs& configs = receiver().configs;
    return !receiver().isFull() &&
           (configs.list.IsExtra(receiver(), giver()) || configs.place.IsMatched(receiver(), giver()));
}

bool SandboxBehaviourScrollList::Overlap() const {
    return receiver().Covers(giver().object().worldPosition());
}

void SandboxBehaviourScrollList::OnStart(const BehaviourArgs*) {
    InsertObject(false);
    if (IPerson* person = giver().person()) person->Landed();
    TrackMT(2);
}

void SandboxBehaviourScrollList::OnEnd() {
    adaptor().RemoveObjectID(Extensions::UpdateObjectId(giver().objectSerializeInfo()));
    receiver().RemoveObject(giver(), giver().object().parent());
    if (lastStatus() != BehaviourStatus::Started) return;
    giver().objectSerializeInfo().Deserializable = true;
    giver().Save();
}

void SandboxBehaviourScrollList::InsertObject(bool isUnserialize) {
    const Place found = isUnserialize ? Place() : FindPlace();
    receiver().AddObject(giver());
    if (receiver().configs.scrollList.isInclineStick && giver().configs.property.isStick) Lean(isUnserialize);

    SandboxScrollListAdaptor& list = adaptor();
    SandboxObjectDataT& record = giver().objectSerializeInfo();
    const std::string id = Extensions::UpdateObjectId(record);
    if (!isUnserialize) {
        list.InsertObjectID(found.index, id, false);
        record.ListPriority = ListPriorityAt(list.IndexOf(id));
        record.Deserializable = false;
        // People and pets live in the list: they are at home there, whatever the page.
        const std::vector<std::string>& kinds = receiver().configs.list.whiteList;
        const bool isHome = std::ranges::any_of(
            kinds, [](const std::string& kind) { return kind == "Adult" || kind == "Pet"; });
        SandboxObjectManager::SerializeObjectAndBehaviour(giver(), true, isHome);

        const auto hidden =
            list.objectList().size() - list.object().GetAllBelow<SandboxScrollListItem>().size();
        if (found.isBeyondView && hidden > 0) {
            list.Start(
                MoveScrollRectNormalizedPosition(list.scrollRect(), {1 / static_cast<float>(hidden), 0}));
        }
    }
    SandboxObjectMaskable::GetMaskable(giver()).SetMask(MaskMode::Inside, false, true);
    if (IPerson* person = giver().person()) person->CameFromList();
}

void SandboxBehaviourScrollList::Lean(bool atOnce) {
    constexpr float angle = -40;
    if (atOnce) return giver().localEulerAngles(angle);
    tween = SandboxObjectTween::DoLocalRotate(giver(), angle, 0.2f).Owner(*this);
}

SandboxBehaviourScrollList::Place SandboxBehaviourScrollList::FindPlace() const {
    std::vector<SandboxScrollListItem*> rows = adaptor().object().GetAllBelow<SandboxScrollListItem>();
    if (rows.empty()) return {};
    const ListView& list = *adaptor().scrollList();
    const auto indexOf = [&](const SandboxScrollListItem* row) { return list.IndexOf(row->object()); };
    std::ranges::sort(rows, {}, indexOf);
    const float here = giver().object().worldPosition().x;
    for (const SandboxScrollListItem* row : rows)
        if (row->nodePosition().x >= here) return {indexOf(row), false};
    return {indexOf(rows.back()) + 1, true};
}

double SandboxBehaviourScrollList::ListPriorityAt(int index) const {
    const std::vector<std::string>& list = adaptor().objectList();
    const auto at = static_cast<size_t>(index);
    const double step = 0.1f;
    if (list.size() == 1) return 0;
    if (at == 0) {
        const double right = PriorityOf(list[1]);
        return right <= 0 ? right - step : 0;
    }
    const double left = PriorityOf(list[at - 1]);
    if (at + 1 == list.size()) return left >= 1 ? left + step : 1;
    const double right = PriorityOf(list[at + 1]);
    const double between = (left + right) * 0.5;
    if (left < between && between < right) return between;
    // There is no number left between them.
    NumberAfresh(list);
    return index;
}

void SandboxBehaviourScrollList::TrackMT(int trackid) const {
    const IPet* pet = giver().object().Get<IPet>();
    const IPerson* person = giver().person();
    if (!pet && !person) return;
    const int grade = person ? (person->isAdult() ? 3 : 2) : pet->grade() + 1;
    KTASCHelper::Track("pick", {trackid, Extensions::TemplateName(giver().objectSerializeInfo()), grade});
}

}  // namespace game::Sandbox
