#include "engine/ui/ui_rect.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"

namespace engine {

COMPONENT(UiRect, "Engine.UiRect");

void UiRect::anchorMin(Vec2 part) {
    Change([&] { anchorMin_ = part; });
}

void UiRect::anchorMax(Vec2 part) {
    Change([&] { anchorMax_ = part; });
}

void UiRect::pivot(Vec2 part) {
    Change([&] { pivot_ = part; });
}

Vec2 UiRect::size() const { return sizeDelta_ + (anchorMax_ - anchorMin_) * around_.size(); }

void UiRect::size(Vec2 wanted) { sizeDelta(sizeDelta_ + wanted - size()); }

void UiRect::sizeDelta(Vec2 delta) {
    Change([&] { sizeDelta_ = delta; });
}

Vec2 UiRect::position() const { return Vec2(object().localPosition()) - anchor(); }

void UiRect::position(Vec2 position) { object().localPosition(anchor() + position); }

void UiRect::offsetMin(Vec2 offset) {
    const Vec2 inwards = offset - offsetMin();
    sizeDelta(sizeDelta_ - inwards);
    position(position() + inwards * (1.0f - pivot_));
}

void UiRect::offsetMax(Vec2 offset) {
    const Vec2 outwards = offset - offsetMax();
    sizeDelta(sizeDelta_ + outwards);
    position(position() + outwards * pivot_);
}

Rect UiRect::rect() const { return {size() * -pivot_, size() * (1.0f - pivot_)}; }

Corners UiRect::corners() const { return CornersOf(rect(), object().placement()); }

bool UiRect::Contains(Vec2 world) const {
    return !object().placement().flat() && rect().Contains(object().ToLocal(world));
}

Vec2 UiRect::FromScreen(Vec2 screen) const { return object().ToLocal(Canvas::ToWorld(object(), screen)); }

UiRect& UiRect::Of(SceneObject& object) { return *Ref<UiRect>(object.GetOrAdd<UiRect>()); }

Vec2 UiRect::anchor() const {
    const Vec2 part = anchorMin_ + (anchorMax_ - anchorMin_) * pivot_;
    return around_.min + around_.size() * part;
}

void UiRect::OnNewParent() {
    Follow();
    // When it is new itself, some may stand below it already.
    LetOthersFollow();
}

void UiRect::LetOthersFollow() {
    for (const SceneObject* child : object().children())
        if (UiRect* inner = child->Get<UiRect>()) inner->Follow();
}

void UiRect::Follow() {
    const SceneObject* parent = object().parent();
    const UiRect* outer = parent ? parent->Get<UiRect>() : nullptr;
    const Rect around = outer ? outer->rect() : Rect();
    if (around != around_) Change([&] { around_ = around; });
}

template <class Code>
void UiRect::Change(const Code& change) {
    const Vec2 kept = position();
    const Rect before = rect();
    change();
    if (position() != kept) position(kept);
    if (rect() != before) LetOthersFollow();
}

}  // namespace engine
