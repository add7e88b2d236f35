#include "game/sandbox/objects/sandbox_object.h"

#include <algorithm>
#include <cmath>

#include <glm/common.hpp>

#include "engine/base/log.h"
#include "engine/geometry/colliders.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/behaviours/sight.h"
#include "game/sandbox/objects/body_shape.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/renderer_clipper_manager.h"
#include "game/sandbox/objects/sandbox_object_maskable.h"
#include "game/sandbox/records/extensions.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(SandboxObject, "Sandbox.SandboxObject");

namespace {

constexpr const char* flipKey = "IsFlipMainSlot";

// Adds a component that a later part of the game brings along, if it does. Null when it was there already.
Component* AddNamed(SceneObject& object, std::string_view type) {
    const ComponentType* found = ComponentType::Named(type);
    const auto isOne = [&](const Component* each) { return each->typeName() == type; };
    return found && std::ranges::none_of(object.GetAll(), isOne) ? object.Add(*found) : nullptr;
}

// Where in a box, from 0 to 1, a point lies.
Vec2 PartOf(const Rect& box, Vec2 point) {
    const Vec2 size = box.size(), from = point - box.min;
    return {size.x > 0 ? from.x / size.x : 0, size.y > 0 ? from.y / size.y : 0};
}

}  // namespace

SandboxObject::SandboxObject() : record_(std::make_shared<SandboxObjectDataT>()) {}

void SandboxObject::OnCreate() {
    SandboxComponent::OnCreate();
    object().layer(SandboxLayer::IgnoreRaycast);
    if (variety.empty()) variety = object().name();
    // What is made from no template is known by its name; it can't be made again.
    if (path.empty()) path = object().madeFrom.empty() ? object().name() : object().madeFrom;
    if (isSortByLocalY) order(OrderAtHeight(localPosition().y));
    record_->Path = path;
    record_->Variety = variety;
    record_->Serializable = serializable;
    SandboxObjectManager::AddObject(*this);
}

void SandboxObject::OnFirstFrame() {
    ListenToTaps();
    if (configs.drag.isGiver) {
        auto& maskable = SandboxObjectMaskable::GetMaskable(*this);
        maskable.SetMask(maskable.maskInteraction(), true, false);
    }
    isLoaded_ = true;
}

void SandboxObject::ListenToTaps() {
    if (!mainSlot_) return;
    const std::string& effect = configs.click.effectName;
    if (effect == "1" || effect == "P001") {
        mainSlot_->onClick().Add(this, [this] {
            // What is worn has another size there.
            Function::StopQAction(object());
            Function::PlayQAction(object(), {.originscale = localScale(),
                                             .m_curve = configs.click.CustomCurve,
                                             .isP001Building = configs.click.effectName == "P001"});
        });
    } else if (!effect.empty()) {
        mainSlot_->onClick().Add(
            this, [this] { Start(Function::PlaySpecialQ(object(), configs.click.effectName, ownScale())); });
    }
    if (configs.sound.customAnimalSound.empty()) return;
    mainSlot_->onClick().Add(this, [this] {
        if (!configs.sound.isAnimalSleeping)
            SoundManager::PlaySound(configs.sound.customAnimalSound, &soundTransform());
    });
}

void SandboxObject::OnDestroy() {
    if (clipperRegistered_) RendererClipperManager::RemoveClipper(*this);
    if (belongSlot) belongSlot->Forget(*this);
    SandboxObjectManager::RemoveObject(*this);
    SandboxBehaviourManager::Forget(*this);
    if (isReset && recoverOnReset) SandboxObjectManager::RecoverInOwner(*record_);
}

DrawnThing::Kind SandboxObject::kind() const {
    // What lies in something closed, like high grass, can't be taken: whoever taps there means the grass.
    const bool isLocked = belongSlot && !belongSlot->SandboxComponent::Interactive();
    if (!configs.drag.isGiver || isLocked) return Kind::Background;
    return Sight::IsSomebody(*this) ? Kind::Large : Kind::Small;
}

float SandboxObject::DistanceTo(Vec2 point) const {
    if (!mainSlot_) return 0;
    // The smaller it is, the further beside it a finger still means it; but a face is right beside what it
    // wears.
    constexpr float finger = 0.8f;
    const bool isWorn = belongSlot && belongSlot->slotTag == SandboxSlot::SlotTag::Wearable;
    const float missed = (finger - std::min(mainSlotSize_.x, mainSlotSize_.y)) / 2;
    return Sight::DistanceTo(*this, point, kind() == Kind::Small && !isWorn ? missed : 0);
}

const Collider* SandboxObject::body() const { return mainSlot_ ? mainSlot_->eventCollider() : nullptr; }

IPerson* SandboxObject::person() const { return mainSlot_ ? mainSlot_->object().Get<IPerson>() : nullptr; }

// --- Slots

std::vector<SandboxSlot*> SandboxObject::slots() const {
    std::vector<SandboxSlot*> living;
    for (const Ref<SandboxSlot>& each : slots_)
        if (each) living.push_back(each.get());
    return living;
}

SandboxSlot* SandboxObject::FindSlot(std::string_view slotName) const {
    for (const Ref<SandboxSlot>& each : slots_)
        if (each && each->object().name() == slotName) return each.get();
    return nullptr;
}

void SandboxObject::AddSlot(SandboxSlot& slot) {
    slots_.emplace_back(slot);
    if (slot.isMain) {
        mainSlot_ = slot;
        RefreshMainSlotInitialData();
    }
    // What can be bitten changes its look, and falls out of bowls.
    if (!mainSlot_ || !configs.feed.isGiver || configs.feed.isLiquid) return;
    if (Component* state = AddNamed(mainSlot_->object(), "ChangeFoodState")) CallByName(*state, "Init");
    AddNamed(object(), "Sandbox.CustomActionFoodFall");
}

void SandboxObject::RemoveSlot(const SandboxSlot& slot) { std::erase(slots_, &slot); }

SandboxObject* SandboxObject::rootBelongObj() {
    SandboxObject* at = this;
    while (at->belongSlot) at = at->belongSlot->sandboxObject();
    return at;
}

bool SandboxObject::LiesIn(const SandboxObject& other) const {
    for (const SandboxObject* at = this; at->belongSlot;) {
        at = at->belongSlot->sandboxObject();
        if (at == &other) return true;
    }
    return false;
}

// --- Size and shape

Vec2 SandboxObject::ownScale() const {
    // What holds it has its own size, too, and may only bounce just now.
    Vec2 outer(1);
    for (const SceneObject* at = object().parent(); at; at = at->parent()) {
        const auto* holder = at->Get<SandboxObject>();
        outer *= glm::abs(holder ? holder->initialLocalScale() : at->localScale());
        if (holder) break;
    }
    return initialLocalScale() / Vec2(outer.x > 0 ? outer.x : 1, outer.y > 0 ? outer.y : 1);
}

void SandboxObject::isFlipMainSlot(bool flip) {
    isFlipMainSlot_ = flip;
    if (!mainSlot_) return;
    const Vec2 scale = mainSlot_->localScale();
    mainSlot_->localScale({flip ? -std::abs(scale.x) : std::abs(scale.x), scale.y});
}

void SandboxObject::RefreshMainSlotInitialData() {
    const Collider* body = mainSlot_ ? mainSlot_->eventCollider() : nullptr;
    if (!body) return;
    const Vec2 here = object().worldPosition();
    Rect bounds = body->bounds();
    // Fingers feel a small thing also beside it, where its neighbours may stand.
    Rect standing = bounds;
    const auto* shape = object().Get<BodyShape>();
    const std::optional<Rect> shown = shape && configs.drag.isGiver ? shape->bounds() : std::nullopt;
    if (shown) standing = {glm::max(bounds.min, shown->min), glm::min(bounds.max, shown->max)};
    mainSlotSize_ = standing.size();
    mainSlotAnchor_ = PartOf(standing, here);
    for (const SceneObject* child : mainSlot_->object().children())
        if (const Collider* more = child->Get<Collider>(); more && more->enabled())
            bounds = bounds.With(more->bounds());
    mainSlotExtraSize_ = bounds.size();
    mainSlotExtraAnchor_ = PartOf(bounds, here);
}

Vec2 SandboxObject::lyingSize() const {
    const auto* shape = object().Get<BodyShape>();
    return shape ? mainSlotSize_ * Vec2(1, shape->lying) * shape->lyingScale : mainSlotSize_;
}

Vec2 SandboxObject::lyingFoot() const {
    return Vec2(object().worldPosition()) + Vec2(0, (mainSlotSize_.y - lyingSize().y) / 2);
}

float SandboxObject::HigherOn(const SandboxSlot& slot) const {
    const auto* shape = object().Get<BodyShape>();
    const auto& place = slot.configs.place;
    const bool isBoard = slot.isRow() && place.canQBounce && !place.hangsPetWear;
    return shape && !shape->stands && isBoard ? mainSlotAnchor_.y * mainSlotSize_.y : 0;
}

Rect SandboxObject::GetSlotCollidersBounds() const {
    Rect all;
    bool isFirst = true;
    for (const SandboxSlot* slot : slots())
        if (const Collider* collider = slot->eventCollider()) {
            all = std::exchange(isFirst, false) ? collider->bounds() : all.With(collider->bounds());
        }
    return all;
}

SandboxObject* SandboxObject::GetObstacleAvoidanceObject(Vec2 worldPosition,
                                                         SandboxObject* lowestObject) const {
    const Collider* body = mainSlot_ ? mainSlot_->eventCollider() : nullptr;
    if (!body) return lowestObject;
    // Beside what it only touches with an edge, it can stand as well.
    const float half = body->bounds().size().x * 0.25f;
    // What stands further in front may have something before it, too.
    for (float y = worldPosition.y;;) {
        bool found = false;
        for (const Collider* hit : Colliders::OnLine(y, worldPosition.x - half, worldPosition.x + half)) {
            auto* thing = hit->object().Get<SandboxObject>();
            if (!thing || thing == this) continue;
            if (lowestObject && thing->territoryCollider()->bounds().min.y >=
                                    lowestObject->territoryCollider()->bounds().min.y)
                continue;
            lowestObject = thing;
            found = true;
        }
        if (!found) return lowestObject;
        y = lowestObject->territoryCollider()->bounds().min.y;
    }
}

SceneObject& SandboxObject::soundTransform() const {
    SceneObject* sounds = object().FindChild("Sounds");
    return sounds ? *sounds : object();
}

// --- Its record

void SandboxObject::Serialize() {
    Extensions::UpdateExtraData(*record_, flipKey, isFlipMainSlot_);
    for (const SandboxSlot* slot : slots())
        for (IObjectSerializable* each : slot->object().GetAll<IObjectSerializable>()) each->Serialize();
    for (IObjectSerializable* each : object().GetAll<IObjectSerializable>())
        if (each != this) each->Serialize();
}

void SandboxObject::Deserialize() {
    if (const auto flip = Extensions::GetExtraData<bool>(*record_, flipKey)) isFlipMainSlot(*flip);
    for (const SandboxSlot* slot : slots())
        for (IObjectSerializable* each : slot->object().GetAll<IObjectSerializable>()) each->Deserialize();
    for (IObjectSerializable* each : object().GetAll<IObjectSerializable>())
        if (each != this) each->Deserialize();
}

void SandboxObject::Save() { SandboxObjectManager::SerializeObjectAndBehaviour(*this, false, false); }

// --- Is it in view?

void SandboxObject::RegisterClipper() {
    if (!clipperRegistered_) clipperRegistered_ = RendererClipperManager::AddClipper(*this);
}

bool SandboxObject::clipValid() {
    RegisterClipper();
    return clipValid_;
}

Event<bool>& SandboxObject::onClipValidChanged() {
    RegisterClipper();
    return onClipValidChanged_;
}

Rect SandboxObject::GetRendererRect() const {
    const Vec2 corner = Vec2(object().worldPosition()) - mainSlotExtraSize_ * mainSlotExtraAnchor_;
    return {corner, corner + mainSlotExtraSize_};
}

void SandboxObject::Cull(const Rect&, bool valid) {
    if (std::exchange(clipValid_, valid) != valid) onClipValidChanged_(valid);
}

// --- For those who make the world

void SandboxObject::MarkAsPresetObject() {
    SandboxObjectManager::MarkObjectCreatedType(*this, CreatedType::Preset);
}

void SandboxObject::DeletePresetObject() {
    for (const SandboxSlot* slot : slots())
        for (SandboxObject* held : slot->objects()) held->DeletePresetObject();
    Extensions::UpdateObjectId(*record_);
    SandboxObjectManager::ResetObjectData(*this, false, true);
    Destroy(&object());
}

void SandboxObject::PrintObjectID() { Log("{}", Extensions::UpdateObjectId(*record_)); }

void SandboxObject::DeleteExtraDatas() {
    PrintObjectID();
    record_->ExtraDatas.clear();
    SandboxObjectManager::SetDirty(record_);
}

}  // namespace game::Sandbox
