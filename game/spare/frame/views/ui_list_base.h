// Lists whose items come one after the other.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "game/frame/views/ui_group_base.h"

namespace game::Framework {

class UIListItem : public IController {
 public:
    std::string itemKey;
    std::function<void()> onSelect, onUnselect, onClick;
    // May it be clicked now?
    std::function<bool()> clickPredicate;

    virtual bool isSelected() const { return isSelected_; }
    virtual void Select();
    virtual void Unselect();

    // What a click on its view does.
    void OnClick();

 protected:
    void Initialize() override;
    void DidLoad() override;
    void Deinitialize() override;

 private:
    bool isSelected_ = false;
    ListenerToken clicking_ = 0;
};

template <class T>
using UIListItemBase = Controller<T, UIListItem>;

// It does not wait for its items: they go on coming when it is there.
class UIList : public UIGroup {
 protected:
    void Initialize() override;
    Routine PresentChildren() override;
    Routine DismissChildren() override;
    // Shows the items, two frames apart.
    virtual Routine CustomPresentChildren();

 private:
    RoutineHandle presentingChildren_;
};

template <class T, class TItem>
class UIListBase : public Controller<T, UIList> {
 public:
    using Items = std::vector<std::shared_ptr<TItem>>;

    virtual Items items() const {
        Items found;
        for (const auto& child : this->children())
            if (auto item = std::dynamic_pointer_cast<TItem>(child)) found.push_back(std::move(item));
        return found;
    }
    virtual Items selectedItems() const {
        Items selected = items();
        std::erase_if(selected, [](const auto& item) { return !item->isSelected(); });
        return selected;
    }
};

}  // namespace game::Framework
