/*
 * Fills a list with toy pictures and turns a drag that leaves the box into a new toy in the room.
 * OnPotentialDrag notes which picture a finger came down on, OnDrag waits until that finger is
 * outside, and TakeOut makes the toy and gives it the finger. OnDrop goes the other way and
 * removes a toy let go over the box. The index of a row is the index in toys_ throughout.
 */
#include "game/panels/toy_box.h"

#include <algorithm>
#include <filesystem>

#include "engine/drawing/sprite_renderer.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"

namespace game::Panels {

COMPONENT(ToyBox, "Panels.ToyBox");

void ToyBox::OnCreate() {
    for (const std::string& path : Resources::PathsBelow<Sprite>(pictures))
        toys_.push_back(Resources::Load<Sprite>(path));
    auto& list = Need<ListView>();
    // The handler is added before Append, so that rows have their pictures from the start.
    list.onShow.Add(this, [this](SceneObject& row, int index) {
        row.NeedPath("Picture").Need<Image>().sprite = toys_[index];
    });
    list.Append(static_cast<int>(toys_.size()));

    auto& rect = UiRect::Of(object());
    place_ = rect.position();
    // It begins shut, two widths to the right: with a width of 300, a place at x = 50 becomes 650.
    rect.position(place_ + Vec2(2 * rect.width(), 0));
}

void ToyBox::Flip() {
    open_ = !open_;
    auto& rect = UiRect::Of(object());
    const Vec2 to = open_ ? place_ : place_ + Vec2(2 * rect.width(), 0);
    // A flip halfway through the last one must stop that tween, or both would move the box. The
    // target comes from place_, not from the present position, so quick flips don't add up.
    KillTweens(rect);
    Animate(rect, &UiRect::position, &UiRect::position, to, 0.35f);
}

void ToyBox::OnPotentialDrag(PointerEvent& event) {
    // Forgets the last touch first; otherwise a finger that comes down beside the rows would still
    // draw out its former toy.
    touched_.erase(event.finger);
    const auto& list = Need<ListView>();
    // The finger may hit something inside a row, so the search climbs through the parents until
    // IndexOf knows one.
    for (const SceneObject* at = event.hit.object.get(); at; at = at->parent())
        if (const int index = list.IndexOf(*at); index >= 0) touched_[event.finger] = toys_[index];
}

void ToyBox::OnDrag(PointerEvent& event) {
    const bool inside = event.hit.object && event.hit.object->IsWithin(object());
    const auto touched = touched_.find(event.finger);
    if (inside || touched == touched_.end()) return;
    // The drag is ended here before TakeOut gives the finger to the toy, as later events concern
    // the toy.
    Tell(&object(), event, &HandlesEndDrag::OnEndDrag);
    TakeOut(touched->second, event);
}

void ToyBox::TakeOut(const Ref<Sprite>& picture, PointerEvent& finger) const {
    SceneObject* made = toy->Make();
    made->name(std::filesystem::path(picture->path).stem());
    made->Need<SpriteRenderer>().sprite = picture;
    made->worldPosition(Canvas::ToWorld(*made, finger.position));
    // The finger goes on with it, as if it had come down there.
    finger.pressed = finger.dragged = made;
    Tell(made, finger, &HandlesDown::OnPointerDown);
}

void ToyBox::OnDrop(PointerEvent& event) {
    const Ref<SceneObject> dropped = event.dragged;
    const auto* renderer = dropped ? dropped->Get<SpriteRenderer>() : nullptr;
    // Only what carries one of the box's own pictures is taken back; other things dropped here
    // stay as they are.
    if (!renderer || std::ranges::find(toys_, renderer->sprite) == toys_.end()) return;
    KillTweens(dropped);
    ScaleTo(dropped, {0, 0}, 0.2f).OnComplete([dropped] { Destroy(dropped); });
}

}  // namespace game::Panels
