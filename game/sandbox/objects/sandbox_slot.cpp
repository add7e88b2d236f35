#include "game/sandbox/objects/sandbox_slot.h"

#include <algorithm>

#include "engine/base/log.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/records/extensions.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sandbox/touch/slot_gesture.h"

namespace game::Sandbox {

COMPONENT(SandboxSlot, "Sandbox.SandboxSlot");

void SandboxSlot::OnCreate() {
    SandboxComponent::OnCreate();
    object().layer(SandboxLayer::IgnoreRaycast);
    if (placeCollider) placeCollider->object().layer(SandboxLayer::IgnoreRaycast);
    sandboxObject_ = object().GetAbove<SandboxObject>();
    if (!sandboxObject_) {
        LogError("{}", object().name());
        LogError("SanboxObject is null in parent.");
        return;
    }
    sandboxObject_->AddSlot(*this);
    if (!isMain) return;
    sortingGroup().enabled(false);
    SlotGesture::Install(*this);
}

void SandboxSlot::OnFirstFrame() {
    if (!onTap.empty()) onClick();
}

Collider* SandboxSlot::eventCollider() const {
    return eventCollider_ ? eventCollider_.get() : object().Get<Collider>();
}

bool SandboxSlot::Covers(Vec2 worldPoint) const {
    const auto reaches = [&](const Collider* part) { return part->Contains(worldPoint); };
    if (const Collider* body = eventCollider(); body && reaches(body)) return true;
    // All that fingers feel belongs to a body, like the hair.
    return isMain && std::ranges::any_of(object().GetAllBelow<Collider>(), reaches);
}

bool SandboxSlot::IsUnder(const SandboxObject& thing) const {
    const Vec2 foot = thing.object().worldPosition();
    // Whoever has the feet on the grass before a pond isn't held over it.
    constexpr float before = 0.5f;
    const bool standsBefore = foot.y < sandboxObject_->object().worldPosition().y - before;
    return Covers(foot) || (!standsBefore && Covers(thing.mainSlot()->middle()));
}

Vec2 SandboxSlot::middle() const {
    const Vec2 place = object().worldPosition();
    const Collider* body = eventCollider();
    return body ? Vec2(place.x, body->bounds().center().y) : place;
}

SandboxSlot* SandboxSlot::main() const { return sandboxObject_ ? sandboxObject_->mainSlot().get() : nullptr; }

bool SandboxSlot::Interactive() const {
    return SandboxComponent::Interactive() && (!sandboxObject_ || sandboxObject_->Interactive());
}

// --- What lies there

std::vector<SandboxObject*> SandboxSlot::objects() const {
    std::vector<SandboxObject*> living;
    for (const Ref<SandboxObject>& each : objects_)
        if (each) living.push_back(each.get());
    return living;
}

void SandboxSlot::AddObject(SandboxObject& obj, bool asParent) {
    if (std::ranges::find(objects_, &obj) != objects_.end()) return;
    objects_.emplace_back(obj);
    obj.belongSlot = *this;
    if (asParent) obj.object().parent(&object());
    obj.order(objectCount());
    SortRow();
    if (sandboxObject_) sandboxObject_->onSlotAddObject(*this, obj);
}

void SandboxSlot::RemoveObject(SandboxObject& obj, SceneObject* newParent) {
    if (std::ranges::find(objects_, &obj) == objects_.end()) return;
    Forget(obj);
    obj.belongSlot = nullptr;
    if (obj.object().parent() == &object()) obj.object().parent(newParent);
    SortRow();
    if (sandboxObject_) sandboxObject_->onSlotRemoveObject(*this, obj);
}

void SandboxSlot::Forget(const SandboxObject& obj) { std::erase(objects_, &obj); }

bool SandboxSlot::isRow() const {
    return slotType != SlotType::Plane && slotTag != SlotTag::ScrollList && !configs.place.toWorld;
}

void SandboxSlot::PutBehind(SandboxObject& obj, const SandboxObject& other) {
    std::erase(objects_, &obj);
    objects_.insert(std::ranges::find(objects_, &other, &Ref<SandboxObject>::get), obj);
    // In the water, several may have the same order.
    const int behind = other.object().index();
    if (obj.object().parent() == &object() && obj.object().index() > behind) obj.object().index(behind);
    SortRow();
}

void SandboxSlot::SortRow() const {
    int order = 0;
    if (isRow())
        for (SandboxObject* each : objects()) each->order(++order);
}

void SandboxSlot::SaveRow() const {
    // On the ground, it shows from where they lie.
    if (slotTag == SlotTag::Ground || slotTag == SlotTag::ScrollList || objectCount() < 2) return;
    auto& ids = sandboxObject_->objectSerializeInfo().SlotObjects;
    for (const SandboxObject* each : objects())
        if (const std::string& id = Extensions::UpdateObjectId(each->objectSerializeInfo());
            std::erase(ids, id) > 0)
            ids.push_back(id);
    SandboxObjectManager::SetObjectDirty(*sandboxObject_);
}

// --- Where things go

Vec2 SandboxSlot::ClosestWorldPoint(const SandboxObject& obj, bool isCenter, bool isStick, Vec2 aside) const {
    if (!placeCollider) return object().worldPosition();
    const Vec2 middle = placeCollider->bounds().center();
    if (slotType == SlotType::Point) return middle;

    Vec2 from = Vec2(obj.object().worldPosition()) + aside;
    const Collider* body = isCenter && obj.mainSlot() ? obj.mainSlot()->eventCollider() : nullptr;
    if (body) from.y = body->bounds().center().y + aside.y;
    const Vec2 size = obj.initialMainSlotRect();
    const float half = 0.5f * (isStick ? size.y : size.x);

    // What would hang over an end is moved inwards by that much.
    constexpr float slack = 0.01f;
    const Vec2 closest = placeCollider->ClosestPoint(from);
    const float left = placeCollider->ClosestPoint({from.x - half, from.y}).x;
    const float right = placeCollider->ClosestPoint({from.x + half, from.y}).x;
    float x = closest.x;
    if (right - closest.x < half - slack) x += right - (from.x + half);
    if (closest.x - left < half - slack) x += left - (from.x - half);
    return {std::clamp(x, closest.x - half, closest.x + half),
            slotType == SlotType::Line ? middle.y : closest.y};
}

Vec2 SandboxSlot::ClosestLocalPoint(const SandboxObject& obj, bool isCenter, bool isStick) const {
    return object().ToLocal(ClosestWorldPoint(obj, isCenter, isStick));
}

float SandboxSlot::GetPlaceYRatio(float worldY) const {
    if (!placeCollider) return 0;
    const Rect area = placeCollider->bounds();
    const float height = area.size().y;
    return height == 0 ? 0 : (worldY - area.min.y) / height;
}

}  // namespace game::Sandbox
