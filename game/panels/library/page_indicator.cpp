/*
 * Shows a row of dots, one for each page, and marks the current one. Build makes the dots and
 * ShowPage moves the mark, with m_prevPage as their shared memory. A tap doesn't move the mark
 * itself: it asks m_IPage for the page.
 */
#include "game/panels/library/page_indicator.h"

#include "engine/input/fingers.h"

namespace game {

COMPONENT(PageIndicator, "MoreGame.UI.PageIndicator");

void PageIndicator::ShowPage(int pageIndex) {
    if (pageIndex == m_prevPage) return;
    ShowDot(m_prevPage, defaultState);
    ShowDot(pageIndex, selectedState);
    m_prevPage = pageIndex;
}

void PageIndicator::ShowDot(int page, const Ref<Sprite>& state) {
    SceneObject* dot = object().child(page);
    // A page without a dot, or a dot without an Image, is passed over.
    if (auto* image = dot ? dot->Get<Image>() : nullptr) image->sprite = state;
}

void PageIndicator::Build(int count) {
    // Children that Build didn't make were placed by hand, and these are left as they are.
    const bool placed = children.empty() && object().childCount() > 0;
    if (placed || !defaultState || !selectedState) return;
    while (static_cast<int>(children.size()) > count) {
        Destroy(&children.back()->object());
        children.pop_back();
    }
    while (static_cast<int>(children.size()) < count) {
        auto* dot = SceneObject::Create("PageItem", &object())->Add<Image>();
        // So a dot made after ShowPage still gets the right picture.
        const bool shown = static_cast<int>(children.size()) == m_prevPage;
        dot->sprite = shown ? selectedState : defaultState;
        if (material) dot->materials = {material};
        dot->SizeToSprite();
        children.push_back(dot);
    }
    // In a row around the middle.
    for (int i = 0; i < count; i++) {
        UiRect& dot = children[i]->rect();
        // Three dots of width 20 with a space of 10 stand at -30, 0 and 30.
        dot.position(
            {(dot.width() + space) * (static_cast<float>(i) - static_cast<float>(count - 1) / 2), 0});
    }
}

void PageIndicator::OnPointerClick(PointerEvent& event) {
    // The finger may hit something inside a dot, so this climbs to the direct child, whose index
    // is the page.
    SceneObject* dot = event.hit.object.get();
    while (dot && dot->parent() != &object()) dot = dot->parent();
    if (dot && interactive) OnPageItemClick(*dot);
}

void PageIndicator::OnPageItemClick(const SceneObject& dot) {
    // Ignored while more than one finger is down.
    if (m_IPage && Fingers::all().size() <= 1) m_IPage->ShowPage(dot.index());
}

}  // namespace game
