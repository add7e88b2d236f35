// The bar at the edge of the painting page: a button for each kind of pens. It tells what the child paints
// with.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "game/painting/pen_item_scroll_bar.h"

namespace game {

class PenTypeBar final : public Component {
 public:
    // What stays in sight, and what is scrolled.
    Ref<SceneObject> fixed, scroll;
    FIELDS(fixed, scroll)

    // A kind was chosen. Then comes a pen of it, or the wish for a photo.
    Event<const rows::PenTypeTemplate&> onType;
    Event<const rows::PenTemplate&> onPen;
    Event<> onPhoto;

    // Makes all buttons, and all pens on a list of their own beside the bar.
    Routine Init();
    // Shows what there is, and takes the first pen.
    Routine Show();

    // Does what a tap on a kind does.
    void SetPenBarTypeSelect(const std::string& keyID) const;

    // Can the child paint with what is chosen?
    bool isLoadedSelectedItem() const { return pensScrollBar && pensScrollBar->isLoadedSelectedItem(); }
    float HeightOfPens(const rows::PenTypeTemplate& type) const { return pensScrollBar->HeightOf(type.key); }
    // What is chosen, for the statistics: the group of the kind, and the pen.
    std::string mtShowGroup, mtPenIndex;

    // Does it have a list of pens?
    static bool HasPens(const rows::PenTypeTemplate& type) {
        return type.Name != "eraser" && type.Name != "photo";
    }

 private:
    void MakeItem(const rows::PenTypeTemplate& type);
    void SetPenBarSelectedStatus(const SceneObject& selectedBtn) const;
    void Choose(const std::string& key);
    void ChooseRubber(const std::string& key);
    void ChoosePhoto();

    std::vector<Ref<SceneObject>> penTypes;
    Ref<PenItemScrollBar> pensScrollBar;
    // Has it been shown? Before that, choosing is silent.
    bool isShow = false;
};

}  // namespace game
