#include "game/panels/library/scroll_list_item.h"

namespace game {

void ScrollListItem::Register(std::function<void()> callBack) {
    std::erase_if(loadingRequests_, [](const auto& request) { return !request->isResponse; });
    loadingRequests_.push_back(LazyLoadingManager::Instance().RegisterRequest(std::move(callBack)));
}

void ScrollListItem::UnRegister() {
    OnRecycled();
    Withdraw();
}

void ScrollListItem::Withdraw() {
    for (const auto& request : loadingRequests_) LazyLoadingManager::Instance().UnRegisterRequest(request);
    loadingRequests_.clear();
}

}  // namespace game
