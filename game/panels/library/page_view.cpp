#include "game/panels/library/page_view.h"

#include <glm/common.hpp>

#include "engine/base/clock.h"
#include "engine/input/fingers.h"
#include "engine/ui/graphic.h"

namespace game {

COMPONENT(PageView, "MoreGame.UI.PageView");

// --- Pages

int PageView::totalPage() const { return content ? std::max(content->object().childCount() - 1, 0) : 0; }

void PageView::GotoPage(int pageIndex, bool anim) {
    m_dragEventData = nullptr;
    // There can be more dots than pages.
    if (pageIndex == m_currentPage || pageIndex < 0 || pageIndex > totalPage()) return;
    m_currentPage = pageIndex;
    _enableUpdate = anim;
    if (!anim) content->position(end());
    onPageChange();
    if (pageIndicator) pageIndicator->ShowPage(m_currentPage);
}

void PageView::PrevPage() {
    if (HasPrevPage()) GotoPage(m_currentPage - 1, true);
}

void PageView::NextPage() {
    if (HasNextPage()) GotoPage(m_currentPage + 1, true);
}

void PageView::Init() {
    if (!content || content->object().childCount() == 0) return;
    content->pivot(horizontal ? Vec2(0, 0.5f) : Vec2(0.5f, 1));
    if (!pageIndicator) return;
    pageIndicator->m_IPage = this;
    pageIndicator->Build(totalPage() + 1);
}

void PageView::OnResize() {
    if (autoInit) Init();
}

Vec2 PageView::end() const {
    SceneObject* page = content->object().child(m_currentPage);
    return page ? -UiRect::Of(*page).position() : content->position();
}

// --- The finger

void PageView::OnBeginDrag(PointerEvent& event) {
    const auto* graphic = object().Get<Graphic>();
    if (Fingers::all().size() > 1 || !graphic || !graphic->touchable || !content) return;
    m_dragEventData = event;
    _enableUpdate = m_isIn = true;
    m_contentPos = content->position();
    m_dragTime = Clock::RealNow();
    ScrollView::OnBeginDrag(event);
}

void PageView::OnDrag(PointerEvent& event) {
    if (m_dragEventData != &event || Fingers::all().size() > 1) return;
    const UiRect& view = UiRect::Of(object());
    m_isIn = m_isIn && view.rect().Contains(view.FromScreen(event.position));
    if (m_isIn || dragEnableOutSide) ScrollView::OnDrag(event);
}

void PageView::OnEndDrag(PointerEvent& event) {
    ScrollView::OnEndDrag(event);
    if (m_dragEventData != &event) return;
    m_dragEventData = nullptr;
    Decide(event);
}

void PageView::Decide(const PointerEvent& event) {
    // Pixels of the screen and seconds.
    constexpr float swipe = 50;
    constexpr double quick = 0.2;
    const float finger = (event.position - event.pressPosition)[axis()],
                moved = (content->position() - m_contentPos)[axis()];
    float way = 0;
    if (Clock::RealNow() - m_dragTime < quick && std::abs(finger) > swipe)
        way = finger;
    else if (std::abs(moved) > UiRect::Of(object()).size()[axis()] / 2)
        way = moved;
    if (way == 0) return;
    // The next page is on the right, or below.
    if ((way < 0) == horizontal)
        NextPage();
    else
        PrevPage();
}

void PageView::OnFocus(bool focused) {
    if (!focused && m_dragEventData) OnEndDrag(*m_dragEventData);
}

void PageView::OnDisable() {
    ScrollView::OnDisable();
    m_dragEventData = nullptr;
}

// --- The way there

void PageView::Glide(float seconds) {
    if (m_dragEventData) return ScrollView::Glide(seconds);
    if (!_enableUpdate || (!horizontal && !vertical)) return;
    const Vec2 way = end() - content->position();
    if (std::abs(way[axis()]) > 1) {
        content->position(content->position() + way * glm::clamp(pageDamp, 0.0f, 1.0f));
    } else {
        content->position(end());
        _enableUpdate = false;
        onScrollOver();
    }
}

}  // namespace game
