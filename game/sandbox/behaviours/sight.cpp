#include "game/sandbox/behaviours/sight.h"

#include <algorithm>
#include <climits>
#include <cmath>
#include <limits>
#include <numbers>
#include <optional>

#include "engine/drawing/particle_system.h"
#include "engine/drawing/render_texture.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/skeleton/skeleton_renderer.h"
#include "game/sandbox/behaviours/people_limit.h"
#include "game/sandbox/behaviours/sandbox_behaviour_drag.h"
#include "game/sandbox/objects/body_shape.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/rough_sort.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/sandbox_object_manager.h"

namespace game::Sandbox {

namespace {

using SlotTag = SandboxSlot::SlotTag;

// How far in front a thing's own pictures lie among its slots: barely behind all that lies on it.
constexpr float ownBody = 0.0001f;

// Of those as far in front, whoever came last is before the others.
float LastFirst(const SceneObject& object) { return -static_cast<float>(object.index()); }
constexpr float newest = -std::numeric_limits<float>::infinity();

// From how far in front something is to how far a part of it is.
void Enter(std::vector<float>& depth, const SceneObject& part, const SceneObject& whole) {
    depth.back() = part.worldPosition().z - whole.worldPosition().z;
    depth.push_back(LastFirst(part));
    depth.push_back(ownBody);
}

// Does it hang on the slot, and not just stand on it, like all that is on the ground?
bool IsPartOf(const SandboxObject& thing, const SandboxSlot& slot) {
    return thing.object().IsWithin(slot.object());
}

// Does it do something with what is brought to it, like a cannon or a chocolate fountain?
bool AwaitsThings(const SandboxObject& furniture) {
    return std::ranges::any_of(furniture.slots(), [](const SandboxSlot* slot) {
        return slot->slotTag == SlotTag::Contact || !slot->configs.list.whiteList.empty();
    });
}

// A leaf on a pond, a fountain on a table: furniture that is part of furniture.
const SandboxObject* OwnerOf(const SandboxObject& thing) {
    const SceneObject* parent = thing.object().parent();
    return thing.belongSlot || !parent ? nullptr : parent->Get<SandboxObject>();
}

}  // namespace

const SandboxObject& Sight::StandsWith(const SandboxObject& thing) {
    const SandboxObject* at = &thing;
    while (at->belongSlot && IsPartOf(*at, *at->belongSlot)) at = at->belongSlot->sandboxObject();
    return *at;
}

bool Sight::StandsBefore(const SandboxObject& who, const SandboxObject& other) {
    const SceneObject &first = StandsWith(who).object(), &second = StandsWith(other).object();
    const int further = RoughDifference(first.worldPosition().z, second.worldPosition().z);
    return further != 0 ? further < 0 : first.index() > second.index();
}

bool Sight::IsAway(const SandboxObject& thing) {
    const SandboxObject& bearer = StandsWith(thing);
    IPeopleCart* people = IPeopleCart::instance.get();
    return !thing.mainSlot() || !thing.object().activeInScene() || SandboxBehaviourDrag::Of(bearer) ||
           (people && &bearer == &people->cart()) ||
           (!OwnerOf(bearer) && bearer.object().parent() != &SandboxWorld::instance()->object());
}

bool Sight::IsHuman(const SandboxObject& thing) {
    return thing.person() || thing.variety == "GingerbreadMan";
}

bool Sight::IsSomebody(const SandboxObject& thing) { return IsHuman(thing) || thing.object().Get<IPet>(); }

Sight::Depth Sight::DepthOf(const SandboxObject& thing) {
    const SandboxSlot* slot = thing.belongSlot.get();
    if (slot && IsPartOf(thing, *slot))
        return DepthIn(*slot, static_cast<float>(thing.order()), LastFirst(thing.object()));
    if (const SandboxObject* owner = OwnerOf(thing)) {
        Depth depth = DepthOf(*owner);
        Enter(depth, thing.object(), owner->object());
        return depth;
    }
    return {thing.object().worldPosition().z, LastFirst(thing.object()), ownBody};
}

Sight::Depth Sight::DepthIn(const SandboxSlot& slot, float rank, float lastFirst) {
    const float own = rank * -0.001f;
    const bool isInWorld =
        slot.slotTag == SlotTag::Ground || slot.configs.place.toWorld || slot.configs.swimming.toWorld;
    if (isInWorld) return {SandboxWorld::instance()->object().worldPosition().z + own, lastFirst, ownBody};
    const SandboxObject& owner = *slot.sandboxObject();
    Depth depth = DepthOf(owner);
    Enter(depth, slot.object(), owner.object());
    depth.back() = own;
    depth.push_back(lastFirst);
    depth.push_back(ownBody);
    return depth;
}

bool Sight::IsDrawnAt(const SandboxObject& thing, Vec2 point) {
    if (Look(thing).Shows(point)) return true;
    return std::ranges::any_of(thing.slots(), [&](const SandboxSlot* slot) {
        return slot->slotTag == SlotTag::Wearable &&
               std::ranges::any_of(slot->objects(),
                                   [&](const SandboxObject* worn) { return Look(*worn).Shows(point); });
    });
}

float Sight::DistanceTo(const SandboxObject& thing, Vec2 point, float most) {
    const Body body = Look(thing, true);
    if (body.Shows(point)) return 0;
    // In ever larger circles.
    constexpr float step = 0.05f;
    constexpr int directions = 12;
    for (float distance = step; distance <= most; distance += step)
        for (int i = 0; i < directions; i++) {
            const float way = std::numbers::pi_v<float> * 2 * i / directions;
            if (body.Shows(point + distance * Vec2(std::cos(way), std::sin(way)))) return distance;
        }
    return std::numeric_limits<float>::infinity();
}

// --- What they look like

bool Sight::Part::Shows(Vec2 point) const {
    if (shape) return shape->Shows(point);
    return area.Contains(point) &&
           (!picture || picture->texture->coming() || picture->IsSolid(toPicture.Apply(point)));
}

bool Sight::Body::Shows(Vec2 point) const {
    const Vec2 at = point - way;
    if (!all.Contains(at)) return false;
    // The same places are asked about again and again, while the thing tries many others.
    constexpr float step = 0.05f;
    const auto columns = static_cast<size_t>(all.size().x / step) + 1,
               rows = static_cast<size_t>(all.size().y / step) + 1;
    if (answers.empty()) answers.resize(columns * rows, Unasked);
    const Vec2 square = (at - all.min) / step;
    Answer& answer = answers[static_cast<size_t>(square.y) * columns + static_cast<size_t>(square.x)];
    if (answer == Unasked)
        answer = std::ranges::any_of(parts, [&](const Part& part) { return part.Shows(at); }) ? Solid : Clear;
    return answer == Solid;
}

bool Sight::Body::Covers(Vec2 point) const {
    // What can be carried wants room around it: all of its box.
    if (!thing->configs.drag.isGiver) return Shows(point);
    const auto holds = [&](const Part& part) { return part.area.Contains(point - way); };
    return felt.Contains(point - way) || (all.Contains(point - way) && std::ranges::any_of(parts, holds));
}

void Sight::AddParts(const SceneObject& object, Body& body, int above) {
    for (const Renderer* part : object.GetAll<Renderer>())
        if (part->running() && part->color.a > 0.3f && part->order() > above &&
            !dynamic_cast<const ParticleSystem*>(part))
            if (const Rect area = part->worldBounds(); area.size().x > 0 && area.size().y > 0) {
                if (const auto* skeleton = dynamic_cast<const SkeletonRenderer*>(part)) {
                    for (SkeletonPart::Shape& shape : skeleton->Shapes(object.placement())) {
                        // Painted clothes and dyed hair would have to be read back from the GPU.
                        if (body.isExact ? bool(dynamic_cast<const RenderTexture*>(shape.texture.get()))
                                         : IsSomebody(*body.thing))
                            shape.texture = nullptr;
                        const Rect around = shape.area;
                        body.parts.push_back({.area = around, .shape = std::move(shape)});
                    }
                    continue;
                }
                const auto* picture = dynamic_cast<const SpriteRenderer*>(part);
                const bool isWhole = !picture || picture->mode != SpriteMode::Plain;
                body.parts.push_back(
                    {area, isWhole ? nullptr : picture->sprite.get(), object.placement().Inverse()});
            }
    for (const SceneObject* child : object.children()) {
        const auto* slot = child->Get<SandboxSlot>();
        const bool holds = slot && !slot->isMain && slot->slotTag != SlotTag::None;
        if (child->activeInScene() && !holds) AddParts(*child, body, above);
    }
}

void Sight::Enclose(Body& body) {
    body.answers.clear();
    if (body.parts.empty()) return;
    body.all = body.parts.front().area;
    for (const Part& part : body.parts) body.all = body.all.With(part.area);
}

Sight::Body Sight::Look(const SandboxObject& thing, bool isExact) {
    Body body{.thing = &thing, .isExact = isExact, .depth = DepthOf(thing)};
    const auto* shape = isExact ? thing.object().Get<BodyShape>() : nullptr;
    AddParts(shape && shape->felt ? shape->felt->object() : thing.object(), body, INT_MIN);
    // What shows nothing is as large as fingers feel it.
    if (body.parts.empty())
        for (const Collider* part : thing.mainSlot()->object().GetAllBelow<Collider>(Search::InactiveToo))
            body.parts.push_back({part->bounds()});
    Enclose(body);
    if (const Collider* box = thing.mainSlot()->eventCollider(); box && thing.configs.drag.isGiver)
        body.felt = box->bounds();
    return body;
}

void Sight::AddFaces(Body& body) {
    const auto before = &body == &thing_ ? std::vector<const Body*>() : WhoIsBefore(body);
    const auto add = [&](const Rect& area, float enough, bool isTaken = true) {
        Face face{.enough = enough, .isTaken = isTaken};
        constexpr int columns = 6, rows = 5;
        for (int x = 0; x < columns; x++)
            for (int y = 0; y < rows; y++) {
                const Vec2 point = area.min + area.size() * Vec2((x + 0.5f) / columns, (y + 0.5f) / rows);
                if (body.Shows(point + body.way)) face.points.push_back(point);
            }
        face.all = face.points.size();
        std::erase_if(face.points, [&](Vec2 point) {
            return std::ranges::any_of(
                before, [&](const Body* each) { return face.IsHidden(*each, point + body.way); });
        });
        if (face.all > 0) body.faces.push_back(std::move(face));
    };
    Rect rest = body.all;
    for (const SandboxSlot* each : body.thing->slots())
        if (each->slotTag == SlotTag::Mouth && each->eventCollider()) {
            // Whoever has a mouth has eyes above it, and people have clothes below.
            const Rect mouth = each->eventCollider()->bounds();
            const Vec2 side{mouth.size().x * 0.3f, 0};
            add({mouth.min - side, mouth.max + side + Vec2(0, mouth.size().y)}, 0.95f, false);
            if (body.thing->person()) rest.max.y = std::max(mouth.min.y, rest.min.y);
        }
    // Out of a bed only the face looks, and people stand before one another as in a photo.
    const SandboxSlot* slot = body.thing->belongSlot.get();
    const bool isInBed = slot && slot->slotTag == SlotTag::Bed;
    if (body.faces.empty() || !(isInBed || IsSomebody(giver_))) add(rest, 0.7f, false);
    // What can be tapped or taken has to be within reach.
    for (const SandboxSlot* each : body.thing->slots())
        if (each->object().layer() == SandboxLayer::Default && each->eventCollider() && !body.thing->person())
            add(each->eventCollider()->bounds(), 0.5f);
}

Sight::Sight(SandboxObject& thing) : Sight(thing, thing.belongSlot ? *thing.belongSlot : *thing.mainSlot()) {}

Sight::Sight(SandboxObject& thing, const SandboxSlot& place)
    : giver_(thing), slot_(place), scale_(thing.localScale()), angle_(thing.localEulerAngles()) {
    thing.localScale(thing.ownScale());
    thing.localEulerAngles(thing.initialLocalEulerAngles());
    thing_ = Look(thing);
    // Clothes that were just taken off still look as they were worn.
    const auto* shape = thing.object().Get<BodyShape>();
    const std::optional<Rect> shown = shape && thing.configs.drag.isGiver ? shape->bounds() : std::nullopt;
    if (shown) thing_.parts = {{*shown}};
    // What it wears or holds comes along.
    for (const SandboxObject* other : SandboxObjectManager::objects())
        if (other->LiesIn(thing) && other->object().activeInScene())
            AddParts(other->object(), thing_, INT_MIN);
    Enclose(thing_);
    if (const std::optional<float> lower = shape ? shape->HangsLower(place) : std::nullopt) {
        for (Part& part : thing_.parts)
            part.area = {part.area.min - Vec2(0, *lower), part.area.max - Vec2(0, *lower)};
        Enclose(thing_);
        thing_.felt = thing_.all;
    } else if (shape && !shape->isFolded() && shape->lying < 1) {
        const float foot = thing.object().worldPosition().y;
        for (Part& part : thing_.parts)
            part.area.max.y = foot + std::max(part.area.max.y - foot, 0.f) * shape->lying;
        Enclose(thing_);
    }
    AddFaces(thing_);
    // Nor may a child at somebody's hand be lost.
    for (const SandboxObject* other : SandboxObjectManager::objects())
        if (other->LiesIn(thing) && other->object().activeInScene() && IsSomebody(*other)) {
            Body guest = Look(*other);
            AddFaces(guest);
            thing_.faces.insert(thing_.faces.end(), guest.faces.begin(), guest.faces.end());
        }

    for (const SandboxObject* other : SandboxObjectManager::objects()) {
        constexpr float around = 9;
        const float aside = other->object().worldPosition().x - thing.object().worldPosition().x;
        if (other == &thing || std::abs(aside) > around || IsAway(*other) || other->LiesIn(thing)) continue;
        Body body = Look(*other);
        if (body.parts.empty()) continue;
        // It lies there already, as far as others are concerned. Who swims or jumps comes back to where they
        // landed.
        std::optional<Vec2> end = other->destination;
        const SandboxSlot* slot = other->belongSlot.get();
        if (!end && slot && slot->slotType != SandboxSlot::SlotType::Point)
            end = other->objectSerializeInfo().LocalPosition;
        if (end) body.way = other->TransformPoint(*end) - Vec2(other->object().worldPosition());
        others_.push_back(std::move(body));
    }
}

Sight::~Sight() {
    giver_.localScale(scale_);
    giver_.localEulerAngles(angle_);
}

// --- What is lost

bool Sight::Face::IsHidden(const Body& before, Vec2 point) const {
    return isTaken ? before.Covers(point) : before.Shows(point);
}

float Sight::Face::Missing(size_t seen) const {
    // It is better to be seen whole, and that a little of several is hidden than all of one.
    constexpr float little = 0.05f;
    const float part = static_cast<float>(seen) / static_cast<float>(all);
    const float lost = std::max(enough - part, 0.f) / enough;
    return lost * lost + little * (1 - part);
}

std::vector<const Sight::Body*> Sight::WhoIsBefore(const Body& body) const {
    std::vector<const Body*> before;
    const Rect around = body.around();
    for (const Body& other : others_)
        // What one holds or wears belongs to one, and who sits on a chair doesn't hide it.
        if (&other != &body && other.around().Overlaps(around) && other.depth < body.depth &&
            !other.thing->LiesIn(*body.thing) && !body.thing->LiesIn(*other.thing))
            before.push_back(&other);
    return before;
}

Sight::Loss Sight::At(Vec2 place, float rank) {
    thing_.way = place - Vec2(giver_.object().worldPosition());
    thing_.depth = DepthIn(slot_, rank, newest);
    return Judge();
}

Sight::Loss Sight::Now(float aside) {
    thing_.way = {aside, 0};
    return Judge();
}

Sight::Loss Sight::Judge() {
    // The wall of a basket or a tub is drawn before what lies in it.
    const SandboxObject& holder = *slot_.sandboxObject();
    if (!wall_) {
        wall_ = {.thing = &holder};
        if (thing_.depth.size() > 3) AddParts(holder.object(), *wall_, slot_.order());
        Enclose(*wall_);
    }
    const std::vector<const Body*> before = WhoIsBefore(thing_);
    Loss loss;
    for (const Face& face : thing_.faces) {
        size_t seen = 0, seenInTheEnd = 0, behindWall = 0;
        for (const Vec2 point : face.points) {
            const Vec2 there = point + thing_.way;
            if (wall_->Covers(there)) {
                behindWall++;
                continue;
            }
            bool isHidden = false, staysHidden = false;
            for (const Body* each : before)
                if (!staysHidden && face.IsHidden(*each, there)) {
                    isHidden = true;
                    staysHidden = !IsSomebody(giver_) || !IsSomebody(*each->thing);
                }
            seen += isHidden ? 0 : 1;
            seenInTheEnd += staysHidden ? 0 : 1;
        }
        loss.ofThing += face.Missing(seen);
        loss.inTheEnd += face.Missing(seenInTheEnd);
        if (IsSomebody(giver_) && !face.isTaken) loss.ofFaces += face.Missing(seen);
        loss.isBehindWall |= behindWall > 0;
    }
    // A child looks for what was just let go, but not for each corner of it. People are found again.
    constexpr float corner = 0.05f, own = 20, person = 5;
    loss.much = loss.ofThing * (loss.ofThing < corner ? 1 : giver_.person() ? person : own);

    // Whoever puts a plant on a table doesn't mind what hangs on the wall above. That covers no ground.
    const bool isOnTable = slot_.isRow() && holder.territoryCollider();
    const auto hangsAbove = [&](const Body& other) {
        constexpr float clear = 0.5f;
        return !StandsWith(*other.thing).territoryCollider() &&
               other.around().min.y > slot_.object().worldPosition().y + clear;
    };

    const Rect around = thing_.around();
    for (Body& other : others_) {
        if (!around.Overlaps(other.around())) continue;
        // Of two as near, whoever comes last is in front.
        if (other.depth < thing_.depth || &holder == other.thing || holder.LiesIn(*other.thing)) continue;
        if (!other.thing->configs.drag.isGiver && giver_.person() && !AwaitsThings(*other.thing)) continue;
        const bool areToys = !IsSomebody(giver_) && !IsSomebody(*other.thing);
        if (areToys && isOnTable && hangsAbove(other)) continue;
        if (other.faces.empty()) AddFaces(other);
        float missing = 0;
        for (const Face& face : other.faces) {
            const auto covered = std::ranges::count_if(
                face.points, [&](Vec2 point) { return face.IsHidden(thing_, point + other.way); });
            const float more = face.Missing(face.points.size() - covered) - face.Missing(face.points.size());
            missing += more;
            // Of two toys that are half hidden more is left than of one that is gone.
            constexpr float trace = 0.15f;
            const float least = trace * static_cast<float>(face.all);
            const auto seen = static_cast<float>(face.points.size()),
                       left = seen - static_cast<float>(covered);
            if (areToys && seen >= least && left < least) missing += 1;
            if (IsSomebody(*other.thing) && !face.isTaken) loss.ofFaces += more;
        }
        // Faces matter more than toys. People may even stand before those, and are moved away again.
        constexpr float face = 1.5f, faceBehindToy = 8, toyBehindPerson = 0.04f, toyBehindPet = 0.5f;
        if (IsSomebody(*other.thing)) {
            missing *= IsSomebody(giver_) ? face : faceBehindToy;
        } else if (giver_.person()) {
            missing *= toyBehindPerson;
        } else if (IsSomebody(giver_)) {
            missing *= toyBehindPet;
        }
        loss.much += missing;
        if (missing <= loss.ofWho) continue;
        loss.ofWho = missing;
        loss.who = other.thing;
    }
    return loss;
}

}  // namespace game::Sandbox
