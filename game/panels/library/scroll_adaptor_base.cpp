#include "game/panels/library/scroll_adaptor_base.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/ui/scroll_view.h"

namespace game {

void ScrollAdaptorBase::OnCreate() {
    auto* view = object().Get<ScrollView>();
    if (!view) return LogError("{}: ScrollAdaptor组件必须和ScrollView在同一个物体上", object().path());
    LazyLoadingManager::Instance().Init();
    if (scrollDir != ScrollDir::Grid) {
        view->horizontal = scrollDir == ScrollDir::Horizontal;
        view->vertical = !view->horizontal;
    }

    list_ = object().Add<ListView>();
    list_->rowTemplate = itemTemplate;
    list_->beside = scrollDir == ScrollDir::Grid ? constraintCount : 1;
    list_->padding = {leftSpace, bottomSpace, rightSpace, topSpace};
    list_->spacing = {gapSpaceX, gapSpaceY};
    list_->alignment = textAnchor;
    list_->onShow.Add(this, [this](SceneObject& row, int index) {
        auto& item = row.Need<ScrollListItem>();
        item.index = index;
        item.data = records_[static_cast<size_t>(index)];
        OnItemRender(item);
    });
    list_->onRecycle.Add(this, [this](SceneObject& row) { OnRecycledItem(row.Need<ScrollListItem>()); });
    AddRange(InitAllListItem());
}

void ScrollAdaptorBase::Insert(int index, ScrollItemData data) {
    if (!list_) return;
    records_.insert(records_.begin() + index, std::move(data));
    list_->Insert(index);
}

void ScrollAdaptorBase::AddRange(const std::vector<ScrollItemData>& data) {
    for (const ScrollItemData& each : data) Add(each);
}

void ScrollAdaptorBase::RemoveScrollItemData(const ScrollItemData& data) {
    const auto found = std::ranges::find(records_, data);
    if (found != records_.end()) RemoveScrollItemData(static_cast<int>(found - records_.begin()));
}

void ScrollAdaptorBase::RemoveScrollItemData(int index) {
    records_.erase(records_.begin() + index);
    list_->Remove(index);
}

void ScrollAdaptorBase::MarkDirty(Vec2 anchor) {
    if (list_) list_->alignment = anchor;
}

}  // namespace game
