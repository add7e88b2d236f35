// One row of a list. Its template carries a class made from this.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/ui/ui_rect.h"
#include "game/panels/library/lazy_loading.h"

namespace game {

// What a row shows. Games make their own from it.
struct ScrollItemDataBase {
    virtual ~ScrollItemDataBase() = default;
};
using ScrollItemData = std::shared_ptr<ScrollItemDataBase>;

class ScrollListItem : public Component {
 public:
    // Which place of the list it shows, and what stands there.
    int index = -1;
    ScrollItemData data;

    UiRect& rectTransform() const { return UiRect::Of(object()); }
    float width() const { return rectTransform().width(); }
    void width(float width) { rectTransform().width(width); }
    float height() const { return rectTransform().height(); }
    void height(float height) { rectTransform().height(height); }
    virtual void UpdateRectSize(float w, float h) { rectTransform().size({w, h}); }

    // It shows something else from now on.
    virtual void Refresh() {}
    // It shows nothing any more.
    virtual void OnRecycled() {}

    // Fills the row in a frame of its own, unless it has left the view by then.
    void Register(std::function<void()> callBack);
    void UnRegister();

    void OnDestroy() override { Withdraw(); }

 private:
    void Withdraw();

    // Whose turn has not come yet.
    std::vector<std::shared_ptr<LoadingRequest>> loadingRequests_;
};

}  // namespace game
