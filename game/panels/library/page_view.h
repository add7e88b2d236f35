// Pages side by side, or one below the other: a swipe turns to the next one, and dots tell which one it is.
//
// Every child of the content is a page. The content hangs on the left of its window, or on its top, and so
// does the first page on the left or top of the content. The view needs a graphic of its own, which may be
// clear.
#pragma once

#include "engine/ui/scroll_view.h"
#include "game/panels/library/page_indicator.h"

namespace game {

class PageView final : public ScrollView, public IPage, public HandlesUp {
 public:
    Ref<PageIndicator> pageIndicator;
    // Which part of the way that is left it glides in each frame.
    float pageDamp = 0.2f;
    // Does the finger still hold the page when it has left the view?
    bool dragEnableOutSide = true;
    // Is Init called by itself whenever the view or its content has another size?
    bool autoInit = true;
    // Told when it has come to rest, and when another page becomes the current one.
    Event<> onScrollOver, onPageChange;

    MORE_FIELDS(ScrollView, pageIndicator, pageDamp, dragEnableOutSide, autoInit, onScrollOver, onPageChange)

    // The index of the last page.
    int totalPage() const;
    int currentPage() const { return m_currentPage; }
    bool HasPrevPage() const { return m_currentPage > 0; }
    bool HasNextPage() const { return m_currentPage < totalPage(); }

    // Whoever holds a page loses it. Without `anim` it is there at once.
    void GotoPage(int pageIndex, bool anim);
    void ShowPage(int index) override { GotoPage(index, true); }
    void PrevPage();
    void NextPage();
    // Hangs the content by its first page, and shows the dots.
    void Init();

    // Only the first finger turns pages.
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override { OnEndDrag(event); }
    void OnScroll(PointerEvent&) override {}
    void OnFocus(bool focused) override;
    void OnDisable() override;

 private:
    void OnResize() override;
    void Glide(float seconds) override;
    // Turns the page if the finger went far or fast enough.
    void Decide(const PointerEvent& event);
    int axis() const { return horizontal ? 0 : 1; }
    // Where the content lies when the current page fills the view.
    Vec2 end() const;

    int m_currentPage = 0;
    // The finger that holds it; null when there is none.
    Ref<PointerEvent> m_dragEventData;
    // Where the content was when it took hold, and when that was, in real seconds.
    Vec2 m_contentPos{0, 0};
    double m_dragTime = 0;
    // Has the finger been over the view ever since?
    bool m_isIn = false;
    // Is it on its way to the current page?
    bool _enableUpdate = false;
};

}  // namespace game
