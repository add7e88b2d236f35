#include "game/sandbox/lists/sandbox_scroll_list_item.h"

#include <algorithm>

#include <glm/geometric.hpp>

#include "engine/base/log.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/behaviours/sight.h"
#include "game/sandbox/lists/sandbox_behaviour_scroll_list.h"
#include "game/sandbox/lists/sandbox_scroll_list_adaptor.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/extensions.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sandbox/touch/sandbox_drag_trigger.h"

namespace game::Sandbox {

COMPONENT(SandboxScrollListItem, "Sandbox.SandboxScrollListItem");

namespace {

// Where a platform waits for somebody.
constexpr Vec2 sunken{0, -2};

// How wide a leaning stick is.
constexpr float cosineOfLean = 0.76604444f;

// Adds what those need whom somebody leads by the hand, to the left and to the right of the middle: people a
// place of their own, and pets, which hang before the arm, half their width. So do large things, like a
// basket. Arms sway; that moves nobody else.
void AddLed(const SandboxObject& holder, float middle, float place, Vec2& room) {
    for (const SandboxSlot* slot : holder.slots()) {
        if (slot->slotTag != SandboxSlot::SlotTag::Hand) continue;
        for (const SandboxObject* led : slot->objects()) {
            const float width = led->initialMainSlotRect().x;
            (led->object().worldPosition().x < middle ? room.x : room.y) +=
                Sight::IsHuman(*led)      ? place
                : Sight::IsSomebody(*led) ? width / 2
                                          : std::max(width - place / 2, 0.f);
            AddLed(*led, middle, place, room);
        }
    }
}

// Whose is it, of somebody and all who are led?
const SandboxObject& BearerOf(const Collider& collider, const SandboxObject& holder) {
    const SandboxObject* bearer = collider.object().GetAbove<SandboxObject>();
    while (bearer != &holder && !Sight::IsSomebody(*bearer))
        bearer = bearer->object().parent()->GetAbove<SandboxObject>();
    return *bearer;
}

}  // namespace

SandboxScrollListAdaptor& SandboxScrollListItem::adaptor() const {
    return object().NeedAbove<SandboxScrollListAdaptor>();
}

SandboxScrollListItemData& SandboxScrollListItem::record() const {
    return static_cast<SandboxScrollListItemData&>(*data);
}

Vec2 SandboxScrollListItem::nodePosition() const { return node_->worldPosition(); }

void SandboxScrollListItem::OnCreate() {
    node_ = object().NeedBelow("ObjectNode");
    if (adaptor().args().isNpcList) platform_ = object().NeedBelow("NpcListPlatform");
    auto& fingers = *object().GetOrAdd<SandboxDragTrigger>();
    ScrollView& list = adaptor().scrollRect();
    fingers.onBeginDrag.Add(&list, [&list](PointerEvent& event) { list.OnBeginDrag(event); });
    fingers.onDrag.Add(&list, [&list](PointerEvent& event) { list.OnDrag(event); });
    fingers.onEndDrag.Add(&list, [&list](PointerEvent& event) { list.OnEndDrag(event); });
}

void SandboxScrollListItem::Refresh() {
    Register([this] { UpdateContent(); });
}

void SandboxScrollListItem::OnRecycled() {
    Unshield();
    if (data && adaptor().IndexOf(record().objID) >= 0)
        if (SandboxObject* thing = SandboxObjectManager::FindObject(record().objID))
            Destroy(&thing->object());
    follower_ = nullptr;
    gliding_ = nullptr;
    platformTween_.Kill();
    if (platform_) platform_->localPosition(sunken);
}

// --- The thing comes

void SandboxScrollListItem::UpdateContent() {
    const std::string objID = record().objID;
    if (objID.empty()) return LogError("SandboxScrollListItem ObjID IsNullOrEmpty");
    SandboxObject* thing = SandboxObjectManager::FindObject(objID);
    if (!thing) thing = MakeAgain(objID);
    if (!thing) return;
    thing->object().active(true);

    SandboxSlot& slot = adaptor().slot();
    if (thing->object().parent() != &slot.object()) thing->object().parent(&slot.object());
    // Pulled sideways, the thing moves the list; pulled upwards, it comes out.
    if (const auto& body = thing->mainSlot()) body->AddDragEventThief(object().Get<SandboxDragTrigger>());
    const bool isInPlace = record().isInPlace;
    (isInPlace ? follower_ : gliding_) = *thing;
    Resize(*thing);
    PlacePlatform(isInPlace);
}

SandboxObject* SandboxScrollListItem::MakeAgain(const std::string& objID) {
    const SandboxObjectDataPtr saved = SandboxObjectManager::DownloadData(objID, false);
    if (!saved) {
        LogError("SandboxScrollListItem SavedObjInfo is null:{}", objID);
        return nullptr;
    }
    SandboxObject* thing =
        SandboxObjectManager::CreateObject(saved->Path, &SandboxWorld::instance()->object());
    if (!thing) return nullptr;
    Extensions::CopyFrom(thing->objectSerializeInfo(), *saved, false);
    thing->Deserialize();
    if (auto* listed =
            SandboxBehaviourManager::GetBehaviour<SandboxBehaviourScrollList>(adaptor().slot(), *thing))
        listed->DeserializeStart();
    SandboxObjectManager::Restored restored;
    for (const std::string& held : std::vector(saved->SlotObjects))
        SandboxObjectManager::DeserializeObjectAndBehaviourFromParentToChild(held, thing, restored);
    return thing;
}

Vec2 SandboxScrollListItem::RoomForLed(const SandboxObject& thing) const {
    Vec2 room{0, 0};
    if (platform_) AddLed(thing, thing.object().worldPosition().x, record().w, room);
    return room;
}

void SandboxScrollListItem::Resize(const SandboxObject& thing) {
    Vec2 size{record().w, record().h};
    if (adaptor().slot().configs.scrollList.autoAdjustItemSize) {
        const float width = thing.initialMainSlotRect().x;
        size.x = thing.configs.property.isStick ? width * cosineOfLean + 0.3f : width + 0.5f;
    }
    const Vec2 led = RoomForLed(thing);
    if (platform_) platform_->localScale({1 + (led.x + led.y) / size.x, 1});
    UpdateRectSize(size.x + led.x + led.y, size.y);
}

void SandboxScrollListItem::PlacePlatform(bool isInPlace) {
    if (!platform_) return;
    platformTween_.Kill();
    const Vec2 risen{adaptor().args().itemOffset.x, 0};
    if (isInPlace) {
        platform_->localPosition(risen);
    } else {
        platformTween_ = MoveTo(platform_, risen, 0.1f).Owner(this);
    }
}

// --- It stands on the row

Vec2 SandboxScrollListItem::GetOffset(const SandboxObject& thing) const {
    const float lean = thing.initialMainSlotRect().x * cosineOfLean * 0.3f;
    const Vec2 led = RoomForLed(thing);
    return adaptor().args().itemOffset +
           Vec2((thing.configs.property.isStick ? lean : 0) + (led.x - led.y) / 2, 0);
}

void SandboxScrollListItem::OnLateFrame() {
    if (gliding_) Glide();
    if (!follower_) return;
    // Eggs hatch here, too.
    Resize(*follower_);
    SceneObject& thing = follower_->object();
    thing.worldPosition(nodePosition() + GetOffset(*follower_) * std::abs(thing.worldScale().x));
    Shield();
}

void SandboxScrollListItem::Shield() {
    const Rect view = BoundsOf(adaptor().object().Need<UiRect>().corners());
    const auto isSeen = [&](float middle) { return view.min.x <= middle && middle <= view.max.x; };
    const Vec2 led = RoomForLed(*follower_);
    const float middle = nodePosition().x + (led.x - led.y) / 2;
    Unshield();
    if (isSeen(middle) && led == Vec2(0, 0)) return;
    for (Collider* collider : follower_->object().GetAllBelow<Collider>()) {
        const SandboxObject& bearer = BearerOf(*collider, *follower_);
        if (isSeen(&bearer == follower_.get() ? middle : bearer.object().worldPosition().x)) continue;
        if (!std::exchange(collider->shielded, true)) shielded_.emplace_back(collider);
    }
}

void SandboxScrollListItem::Unshield() {
    for (const Ref<Collider>& collider : shielded_)
        if (collider) collider->shielded = false;
    shielded_.clear();
}

void SandboxScrollListItem::Glide() {
    constexpr float step = 0.5f;
    SceneObject& thing = gliding_->object();
    const Vec2 here = thing.worldPosition(), way = nodePosition() + GetOffset(*gliding_) - here;
    const float length = glm::length(way);
    if (length > step) return thing.worldPosition(here + way / length * step);
    record().isInPlace = true;
    follower_ = std::exchange(gliding_, nullptr);
}

}  // namespace game::Sandbox
