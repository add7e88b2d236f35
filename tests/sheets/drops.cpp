// Lets things go where a child might, hundreds of times, and measures what the child sees then:
//
//     build/play/drops                              200 drops in each room
//     build/play/drops --room P003 --seed 8         others, in the bedroom only
//     build/play/drops --sheet worst.png            also draws the twenty worst
//     build/play/drops --data days                  keeps the rooms: ./play --data days/P003-0
//     build/play/drops --aims 3                     holds three things to each that takes some
//
// A finger takes something, carries it over something else, or anywhere, and lets it go. After forty drops
// the page is left and visited again, and the next forty begin on a new first day. On the first of these
// days, ten people are let go at one place, too. The days are played side by side, each by a process of its
// own.
//
// With aims, each thing is held so that anybody who looks would say for whom it is: over the picture of
// somebody or something, or right on top. It tells who got it instead, those who are missed most often first.
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <fstream>
#include <map>
#include <random>
#include <set>
#include <string>
#include <thread>
#include <vector>

#include <fmt/core.h>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/particle_system.h"
#include "engine/drawing/render_texture.h"
#include "engine/drawing/sprite_mask.h"
#include "engine/input/fingers.h"
#include "engine/pointer/handlers.h"
#include "engine/pointer/hit.h"
#include "engine/scene/scenes.h"
#include "engine/screen/screen.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"
#include "engine/storage/resources.h"
#include "engine/ui/graphic.h"
#include "game/frame/helpers/lifecycle.h"
#include "game/frame/pages/function.h"
#include "game/props/common/click_slot_to_switch_active_child.h"
#include "game/sandbox/behaviours/people_limit.h"
#include "game/sandbox/behaviours/sandbox_behaviour_drag.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/behaviours/sight.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/extensions.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sandbox/touch/sandbox_camera_controller.h"
#include "tests/bench/unseen_screen.h"

using namespace engine;
using namespace game;
using namespace game::Sandbox;

namespace {

// --- What is seen

// Objects with pictures.
using Parts = std::vector<SceneObject*>;

// While it lives, these objects are on a layer of their own.
class Apart {
 public:
    // What is to be left out of all pictures, and what is looked at with and without the rest.
    enum Kind { Unseen = 30, Studied = 31 };

    Apart(const Parts& parts, Kind kind) {
        for (SceneObject* part : parts) {
            before_.emplace_back(part, part->layer());
            part->layer(kind);
        }
    }
    ~Apart() {
        for (const auto& [part, layer] : before_) part->layer(layer);
    }
    Apart(const Apart&) = delete;
    Apart& operator=(const Apart&) = delete;

 private:
    std::vector<std::pair<SceneObject*, int>> before_;
};

constexpr uint32_t everything = ~(1u << Apart::Unseen), rest = everything & ~(1u << Apart::Studied),
                   alone = 1u << Apart::Studied;

// A part of the world, in whole pixels.
struct Frame {
    Vec2 corner, pixels;
    float density;

    Frame(const Rect& part, float pixelsAUnit)
        : corner(part.min),
          pixels(glm::max(glm::round(part.size() * pixelsAUnit), Vec2(1))),
          density(pixelsAUnit) {}
    // Small things need as many pixels as large ones.
    explicit Frame(const Rect& part)
        : Frame(part, std::clamp(64 / std::max(part.size().x, part.size().y), 16.f, 100.f)) {}
    Vec2 PlaceOf(size_t pixel) const {
        const auto width = static_cast<size_t>(pixels.x);
        return corner + (Vec2(pixel % width, pixel / width) + 0.5f) / density;
    }
};

Picture Look(const Frame& frame, uint32_t layers) {
    Camera& camera = *Camera::Main();
    const Vec3 place = camera.object().worldPosition();
    const float size = std::exchange(camera.size, frame.pixels.y / frame.density / 2);
    const Color background = std::exchange(camera.background, Color(0, 0, 0, 0));
    camera.object().worldPosition(frame.corner + frame.pixels / frame.density / 2.f);
    const Ref<RenderTexture> picture =
        RenderTexture::Create(static_cast<int>(frame.pixels.x), static_cast<int>(frame.pixels.y));
    camera.DrawInto(*picture, camera.layers & layers);
    camera.object().worldPosition(place);
    camera.size = size;
    camera.background = background;
    Picture seen = picture->Read();
    picture->Release();
    return seen;
}

// While it lives, frames are played without being drawn, which takes most of their time.
class Blindly {
 public:
    Blindly() {
        for (Camera* camera : Camera::all()) before_.emplace_back(camera, std::exchange(camera->layers, 0));
    }
    ~Blindly() {
        for (const auto& [camera, layers] : before_) camera->layers = layers;
    }
    Blindly(const Blindly&) = delete;
    Blindly& operator=(const Blindly&) = delete;

 private:
    std::vector<std::pair<Camera*, uint32_t>> before_;
};

bool Differ(Color32 a, Color32 b) {
    constexpr int noticed = 12;
    return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b) > noticed;
}

// Which pixels change when the parts that are apart are left out.
std::vector<bool> SeenIn(const Frame& frame) {
    const Picture with = Look(frame, everything), without = Look(frame, rest);
    std::vector<bool> seen(with.pixels.size());
    for (size_t i = 0; i < seen.size(); i++) seen[i] = Differ(with.pixels[i], without.pixels[i]);
    return seen;
}

// What is drawn of a thing and of all that it holds or wears; without what it holds, if asked.
Parts PartsOf(const SandboxObject& thing, bool withHeld) {
    const auto belongs = [&](const SceneObject& part) {
        const auto* owner = part.GetAbove<SandboxObject>();
        while (owner && owner != &thing && owner->belongSlot &&
               (withHeld || owner->belongSlot->slotTag == SandboxSlot::SlotTag::Wearable))
            owner = owner->belongSlot->sandboxObject();
        return owner == &thing;
    };
    Parts parts;
    for (Renderer* each : thing.object().GetAllBelow<Renderer>())
        if (!dynamic_cast<Graphic*>(each) && !dynamic_cast<ParticleSystem*>(each) && each->running() &&
            belongs(each->object()))
            parts.push_back(&each->object());
    for (SpriteMask* each : thing.object().GetAllBelow<SpriteMask>())
        if (belongs(each->object())) parts.push_back(&each->object());
    return parts;
}

Rect BoundsOf(const Parts& parts) {
    std::optional<Rect> all;
    for (const SceneObject* part : parts)
        for (const Renderer* each : part->GetAll<Renderer>())
            if (const Rect bounds = each->worldBounds(); bounds != Rect())
                all = all ? all->With(bounds) : bounds;
    const Rect world = SandboxCameraController::instance()->world();
    if (!all || !all->Overlaps(world)) return {};
    return {glm::max(all->min, world.min), glm::min(all->max, world.max)};
}

// Sparks, speech and bars pass.
Parts PassingEffects() {
    Parts parts;
    for (Renderer* each : Scenes::FindAll<Renderer>())
        if (dynamic_cast<Graphic*>(each) || dynamic_cast<ParticleSystem*>(each))
            parts.push_back(&each->object());
    return parts;
}

// Nothing when it has none, like an egg.
std::optional<Rect> FaceOf(const SandboxObject& who) {
    const SandboxSlot* face = who.person() ? who.FindSlot("FaciaMask") : nullptr;
    if (const auto* pet = who.object().Get<IPet>(); pet && pet->grade() != IPet::Egg)
        face = who.FindSlot("Pet_Facewear");
    if (!face || !face->eventCollider()) return {};
    return face->eventCollider()->bounds();
}

// --- What fingers meet

SceneObject* MetAt(Vec2 place) { return HitTest(Camera::Main()->ToScreen(place)).object.get(); }
SandboxObject* TakenAt(Vec2 place) {
    const SceneObject* held = FindHandler<HandlesDown>(MetAt(place));
    return held ? held->GetAbove<SandboxObject>() : nullptr;
}

bool IsReached(const SandboxSlot& slot) {
    const SceneObject& place = slot.object();
    if (!place.activeInScene() || !slot.eventCollider() || !slot.eventCollider()->canBeHit() ||
        !(place.Get<HandlesDown>() || place.Get<HandlesClick>()))
        return false;
    const Rect bounds = slot.eventCollider()->bounds();
    constexpr int steps = 6;
    for (int i = 0; i < steps * steps; i++) {
        const Vec2 part = (Vec2(i % steps, i / steps) + 0.5f) / static_cast<float>(steps);
        const Vec2 at = Camera::Main()->ToScreen(glm::mix(bounds.min, bounds.max, part));
        if (const Ref<SceneObject> met = HitTest(at).object; met && met->IsWithin(place)) return true;
    }
    return false;
}

bool IsWorn(const SandboxObject& thing) {
    return thing.belongSlot && thing.belongSlot->slotTag == SandboxSlot::SlotTag::Wearable;
}

bool CanBeTaken(const SandboxObject& thing) {
    return thing.configs.drag.isGiver && thing.object().activeInScene() && thing.Interactive() &&
           (!thing.belongSlot || thing.belongSlot->Interactive()) && !IsWorn(thing) &&
           thing.object().GetAbove<SandboxWorld>();
}

// All that a finger can tap or take, wherever on it that is tried.
std::vector<Ref<SandboxSlot>> WithinReach() {
    std::vector<Ref<SandboxSlot>> reached;
    for (SandboxObject* thing : SandboxObjectManager::objects()) {
        if (!thing->object().activeInScene() || !thing->object().GetAbove<SandboxWorld>()) continue;
        for (SandboxSlot* slot : thing->slots())
            if (IsReached(*slot)) reached.emplace_back(slot);
    }
    return reached;
}

// --- What is found

// The worst first. Who is let go before a toy hides it, too, but can be taken away again.
enum Fault {
    Unseen,
    AboveFloor,
    OutOfReach,
    HidesFace,
    HalfHidden,
    NotTaken,
    HidesThing,
    FarFromFinger,
    MovedAside,
    StandsBefore,
    OtherTomorrow,
    faultCount
};
constexpr const char* faultNames[] = {"unseen",
                                      "above the floor",
                                      "out of reach",
                                      "hides a face",
                                      "half hidden",
                                      "not taken",
                                      "hides something",
                                      "far from the finger",
                                      "people moved aside",
                                      "stands before something",
                                      "other tomorrow"};

// In a day's report.
constexpr char CodeOf(int fault) { return static_cast<char>('A' + fault); }

std::string NameOfThing(const SandboxObject& thing) { return thing.object().name(); }

// What was measured of one thing, as it lies there.
struct Visibility {
    // From 0 to 1. Of people and pets, the face counts: they may well lie under a quilt.
    float seen = 1;
    // What part of it a finger can take it by.
    float reach = 1;
    std::string hiddenBy, metInstead;
};

// Empty where a button lies before the world.
std::string NameOfMet(Vec2 place) {
    const SceneObject* met = MetAt(place);
    if (met && !met->GetAbove<SandboxWorld>()) return "";
    const SandboxObject* owner = met ? met->GetAbove<SandboxObject>() : nullptr;
    return owner ? NameOfThing(*owner) : "the room";
}

float Share(size_t part, size_t all) { return all ? static_cast<float>(part) / static_cast<float>(all) : 1; }

// Which of the others gives most of a thing free when it is left out.
std::string HiderOf(const SandboxObject& thing, const Frame& frame, const std::vector<bool>& seen) {
    std::string hider = "the room";
    const Rect place{frame.corner, frame.corner + frame.pixels / frame.density};
    const auto before = std::ranges::count(seen, true);
    auto most = before + before / 10 + 3;
    for (const SandboxObject* other : SandboxObjectManager::objects()) {
        if (other == &thing || other->LiesIn(thing) || !other->object().activeInScene()) continue;
        Parts parts = PartsOf(*other, false);
        if (parts.empty() || !BoundsOf(parts).Overlaps(place)) continue;
        std::erase_if(parts, [](const SceneObject* part) { return part->layer() == Apart::Studied; });
        const Apart gone(parts, Apart::Unseen);
        const auto now = std::ranges::count(SeenIn(frame), true);
        if (now <= most) continue;
        most = now;
        hider = NameOfThing(*other);
    }
    return hider;
}

Visibility Measure(const SandboxObject& thing, bool thorough) {
    const Parts parts = PartsOf(thing, true);
    Visibility sight;
    Rect place = BoundsOf(parts);
    if (place == Rect()) return {0, 0, "nothing, but it has left the room"};
    if (const auto face = FaceOf(thing)) place = *face;
    const Frame frame(place);

    // Before anything is drawn: that changes what counts as drawn last.
    std::vector<std::pair<const SandboxObject*, std::string>> taken;
    constexpr size_t every = 7;
    if (thorough)
        for (size_t i = 0; i < static_cast<size_t>(frame.pixels.x * frame.pixels.y); i += every)
            taken.emplace_back(TakenAt(frame.PlaceOf(i)), NameOfMet(frame.PlaceOf(i)));

    const Apart effects(PassingEffects(), Apart::Unseen), studied(parts, Apart::Studied);
    const std::vector<bool> seen = SeenIn(frame);
    const Picture own = Look(frame, alone);
    size_t all = 0, visible = 0, asked = 0, reached = 0;
    for (size_t i = 0; i < seen.size(); i++) {
        if (own.pixels[i].a < 128) continue;
        all++;
        if (!seen[i]) continue;
        visible++;
        if (!thorough || i % every) continue;
        const auto& [there, name] = taken[i / every];
        // What it holds is taken by itself, and the view can be pushed away from under a button.
        if (there && there != &thing && there->LiesIn(thing)) continue;
        if (name.empty()) continue;
        // Of some, fingers feel only the middle.
        if (!thing.mainSlot()->Covers(frame.PlaceOf(i))) continue;
        asked++;
        reached += there == &thing;
        if (there != &thing) sight.metInstead = name;
    }
    sight.seen = Share(visible, all);
    sight.reach = Share(reached, asked);
    if (thorough && sight.seen < 0.5f) sight.hiddenBy = HiderOf(thing, frame, seen);
    return sight;
}

// How much a thing takes away from what could be seen of a part of another one: from 0 to 1.
float Loss(const Parts& other, const Parts& thing, const Rect& place) {
    const Frame frame(place);
    const Apart studied(other, Apart::Studied);
    const auto now = std::ranges::count(SeenIn(frame), true);
    const Apart gone(thing, Apart::Unseen);
    const auto before = std::ranges::count(SeenIn(frame), true);
    constexpr float enough = 0.03f;
    if (before < enough * frame.pixels.x * frame.pixels.y) return 0;
    return 1 - Share(now, before);
}

struct Hidden {
    const SandboxObject* thing;
    bool face;
    float loss;
};

std::vector<Hidden> HiddenBy(const SandboxObject& thing) {
    const Parts own = PartsOf(thing, true);
    const Rect place = BoundsOf(own);
    const Apart effects(PassingEffects(), Apart::Unseen);
    std::vector<Hidden> hidden;
    constexpr float most = 0.5f;
    for (const SandboxObject* other : SandboxObjectManager::objects()) {
        if (other == &thing || other->LiesIn(thing) || IsWorn(*other) || !other->configs.drag.isGiver ||
            !other->object().activeInScene() || !other->object().GetAbove<SandboxWorld>())
            continue;
        Parts parts = PartsOf(*other, false);
        std::erase_if(parts, [&](const SceneObject* part) { return part->IsWithin(thing.object()); });
        const Rect there = BoundsOf(parts);
        if (there == Rect() || !there.Overlaps(place)) continue;
        if (const auto face = FaceOf(*other))
            if (const float loss = face->Overlaps(place) ? Loss(parts, own, *face) : 0; loss > most) {
                hidden.push_back({other, true, loss});
                continue;
            }
        if (const float loss = Loss(parts, own, there); loss > most) hidden.push_back({other, false, loss});
    }
    return hidden;
}

// --- A day

struct Plan {
    PageNumber page;
    int number = 0, drops = 0;
    unsigned seed = 0;
    std::filesystem::path folder;
    // Only with aims: in how many parts the room is played, how many things are held to each, and are there
    // pictures?
    int parts = 0, things = 0;
    bool isDrawn = false;
};

class Day {
 public:
    explicit Day(const Plan& plan)
        : plan_(plan), chance_(plan.seed * 1000 + plan.number), report_(plan.folder / "drops.txt") {}

    void Play() {
        Enter();
        for (int drop = 0; drop < plan_.drops && !Function::isLoading(); drop++) Drop(drop);
        if (plan_.number == 0) Crowd();
        if (!Function::isLoading()) Sleep();
    }

 protected:
    static constexpr FingerSource finger{FingerSource::Script, 1};

    static void Wait(double seconds) {
        for (int frame = 0; frame < seconds * 60; frame++) RunFrame();
    }
    // What a frame costs, whatever else the machine does.
    static double FrameSeconds() {
        const auto now = [] {
            timespec time{};
            clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
            return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
        };
        const double start = now();
        RunFrame();
        return now() - start;
    }
    void Visit(PageNumber page) {
        Random::Seed(plan_.seed);
        Function::GotoPage(page, false);
        // Worlds are built in as few frames as the machine can. Without this clock, each step has its own,
        // and the same seed gives the same day; only what swims goes up and down by the time of day.
        const Ref<Lifecycle> clock = Lifecycle::instance();
        clock->enabled(false);
        while (Function::isLoading()) RunFrame();
        clock->enabled(true);
        // Some things happen in every fourth frame only.
        for (constexpr int inStep = 60; Clock::Frame() % inStep;) {
            const Clock::Loading still;
            RunFrame();
        }
        Random::Seed(plan_.seed);
        Wait(1);
    }

    void Enter() {
        DataFolder::Open(plan_.folder);
        Preferences::Open(plan_.folder / "preferences.json");
        SandboxObjectManager::Reload();
        Visit(plan_.page);
        OpenBoxes();
        reached_ = WithinReach();
    }

    // What lies in chests and cabinets is played with, too; but some stay closed.
    void OpenBoxes() {
        for (const auto* box : Scenes::FindAll<ClickSlotToSwitchActiveChild>()) {
            const SandboxObject* owner = box->object().GetAbove<SandboxObject>();
            const auto isHidden = [&](const SandboxObject* each) {
                return owner && each->LiesIn(*owner) && !each->object().activeInScene();
            };
            if (std::ranges::none_of(SandboxObjectManager::objects(), isHidden) || Between(0, 1) < 0.3f)
                continue;
            const Rect bounds = BoundsOf(PartsOf(*owner, false));
            for (int attempt = 0; attempt < 20; attempt++) {
                const Vec2 at = Camera::Main()->ToScreen(PointIn(bounds));
                const SceneObject* tapped = FindHandler<HandlesClick>(HitTest(at).object.get());
                if (!tapped || tapped->GetAbove<SandboxObject>() != owner) continue;
                Fingers::Press(finger, at);
                RunFrame();
                Fingers::Release(finger);
                Wait(1);
                break;
            }
        }
    }

    float Between(float from, float to) { return std::uniform_real_distribution(from, to)(chance_); }
    template <class List>
    auto& Pick(List& list) {
        return *std::next(list.begin(), std::uniform_int_distribution<size_t>(0, list.size() - 1)(chance_));
    }
    // Toys are many and people few, but each kind has its turn.
    SandboxObject& PickByKind(const std::vector<SandboxObject*>& things) {
        std::map<int, std::vector<SandboxObject*>> kinds;
        for (SandboxObject* each : things)
            kinds[each->person()                ? 0
                  : each->object().Get<IPet>()  ? 1
                  : !each->configs.drag.isGiver ? 2
                  : each->configs.feed.isGiver  ? 3
                  : each->configs.hold.isGiver  ? 4
                                                : 5]
                .push_back(each);
        return *Pick(Pick(kinds).second);
    }
    Vec2 PointIn(const Rect& part) {
        return {Between(part.min.x, part.max.x), Between(part.min.y, part.max.y)};
    }

    // Where a finger takes it; nothing when it lies too well hidden.
    std::optional<Vec2> HoldOf(const SandboxObject& thing) {
        const Rect bounds = BoundsOf(PartsOf(thing, false));
        for (int attempt = 0; attempt < 20; attempt++)
            if (const Vec2 place = PointIn(bounds); TakenAt(place) == &thing) return place;
        return {};
    }

    // Over somebody or something, or just anywhere.
    Vec2 Somewhere(SandboxObject& thing, std::string& over) {
        const Rect world = SandboxCameraController::instance()->world();
        std::vector<SandboxObject*> others;
        for (SandboxObject* each : SandboxObjectManager::objects())
            if (each != &thing && !IsWorn(*each) && each->object().activeInScene() &&
                each->object().GetAbove<SandboxWorld>() && !each->LiesIn(thing))
                others.push_back(each);
        over = "the room";
        taker_ = nullptr;
        Rect place = world;
        const float wish = Between(0, 1);
        if (wish < 0.1f && last_) {
            over = "the place of the last one";
            return *last_;
        }
        if (wish < 0.6f && !others.empty()) {
            const SandboxObject& other = PickByKind(others);
            if (SandboxSlot* taker = Between(0, 1) < 0.6f ? TakerOf(thing, other) : nullptr) {
                taker_ = *taker;
                over = fmt::format("{}/{}", NameOfThing(other), taker->object().name());
                const Vec2 middle = thing.mainSlot()->middle() - Vec2(thing.object().worldPosition());
                return Vec2(taker->object().worldPosition()) - middle - thing.configs.drag.dragOffset;
            }
            if (const Rect there = BoundsOf(PartsOf(other, false)); there != Rect()) {
                place = {there.min - 0.3f, there.max + 0.3f};
                over = NameOfThing(other);
            }
        }
        return glm::clamp(PointIn(place), world.min + 0.2f, world.max - 0.2f);
    }

    // Where it would come down if nothing else were there: nobody stands half outside.
    static float NearestInRoom(const SandboxObject& thing) {
        const Rect world = SandboxCameraController::instance()->world();
        const float half = thing.initialMainSlotRect().x / 2;
        return std::clamp(thing.object().worldPosition().x, world.min.x + half, world.max.x - half);
    }

    static SandboxObject* Carried() {
        for (SandboxObject* each : SandboxObjectManager::objects())
            if (SandboxBehaviourDrag::Of(*each)) return each;
        return nullptr;
    }

    // A hand, a mouth or a place for clothes of somebody in view that could take it now; null when there is
    // none.
    SandboxSlot* TakerOf(SandboxObject& thing, const SandboxObject& who) {
        if (thing.person()) return nullptr;
        std::vector<SandboxSlot*> takers;
        for (SandboxSlot* slot : who.slots()) {
            const SandboxObject* seen = TakenAt(slot->object().worldPosition());
            if (seen && (seen == &who || seen->LiesIn(who)) && WouldTake(*slot, thing))
                takers.push_back(slot);
        }
        return takers.empty() ? nullptr : Pick(takers);
    }
    // Or the other hand, which is nearer.
    static bool WouldTake(const SandboxSlot& slot, SandboxObject& thing) {
        using enum SandboxSlot::SlotTag;
        if (slot.slotTag != Hand && slot.slotTag != Mouth && slot.slotTag != Wearable) return false;
        return std::ranges::any_of(slot.sandboxObject()->slots(), [&](SandboxSlot* each) {
            if (each != &slot && (slot.slotTag != Hand || each->slotTag != Hand)) return false;
            return std::ranges::any_of(SandboxBehaviourTypes::BringToFront(), [&](BehaviourType* type) {
                const auto* taking = SandboxBehaviourManager::GetBehaviour(*type, *each, thing);
                return taking && taking->IsEnabled();
            });
        });
    }

    // An empty cup is put down again, and so is a lipstick.
    static bool IsTakenBy(const SandboxObject& who, const SandboxObject& thing) {
        const SandboxBehaviour* before = thing.lastBehaviour.get();
        return thing.LiesIn(who) || (before && before->complete() && &before->receiverObject() == &who);
    }

    // Has it taken all of that slot from the fingers?
    bool IsInTheWay(const SandboxObject& thing, const SandboxSlot& slot) const {
        const SandboxObject& owner = *slot.sandboxObject();
        if (&owner == &thing || owner.LiesIn(thing) || thing.LiesIn(owner) || IsWorn(owner) ||
            !slot.object().activeInScene() || !slot.eventCollider() || !slot.eventCollider()->canBeHit() ||
            std::ranges::find(reached_, &slot, [](const auto& each) { return each.get(); }) != reached_.end())
            return false;
        const SandboxObject* there = TakenAt(slot.eventCollider()->bounds().center());
        return there && (there == &thing || there->LiesIn(thing));
    }

    // Is the slot behind its picture, and not just behind where fingers feel it?
    static bool Covers(const SandboxObject& thing, const SandboxSlot& slot) {
        const Apart studied(PartsOf(thing, true), Apart::Studied);
        const Picture own = Look(Frame(slot.eventCollider()->bounds()), alone);
        return std::ranges::count_if(own.pixels, [](Color32 each) { return each.a > 128; }) >
               std::ssize(own.pixels) / 2;
    }

    // Lists that can be scrolled have their own places.
    static bool IsListed(const SandboxObject& thing) {
        for (const SandboxSlot* slot = thing.belongSlot.get(); slot;
             slot = slot->sandboxObject()->belongSlot.get())
            if (slot->slotTag == SandboxSlot::SlotTag::ScrollList) return true;
        return false;
    }

    // Until nothing has moved for a while.
    static void Settle() {
        std::map<const SandboxObject*, Vec3> places;
        constexpr int shortest = 60, still = 20, longest = 360;
        for (int frame = 0, quiet = 0; frame < shortest || (quiet < still && frame < longest); frame++) {
            RunFrame();
            bool moved = false;
            for (const SandboxObject* each : SandboxObjectManager::objects()) {
                Vec3& last = places[each];
                const Vec3 now = each->object().worldPosition();
                moved |= each->destination || glm::distance(now, std::exchange(last, now)) > 0.02f;
            }
            quiet = moved ? 0 : quiet + 1;
        }
    }

    // Children let all stand together.
    void Crowd() {
        constexpr int people = 10;
        const Rect world = SandboxCameraController::instance()->world();
        const Vec2 middle = PointIn({world.min + Vec2(4, 1), {world.max.x - 4, world.min.y + 3}});
        for (int i = 0; i < people && !Function::isLoading(); i++)
            Drop(plan_.drops + i, middle + Vec2(Between(-1, 1), Between(-0.5f, 0.5f)));
    }

    // With a place, somebody is let go there.
    void Drop(int number, std::optional<Vec2> place = {}) {
        std::vector<SandboxObject*> things;
        for (SandboxObject* each : SandboxObjectManager::objects())
            if (CanBeTaken(*each) && (!place || each->person())) things.push_back(each);
        if (things.empty()) return;
        std::optional<Vec2> from;
        for (int attempt = 0; attempt < 20 && !from; attempt++) from = HoldOf(PickByKind(things));
        if (!from) return;
        std::string over;
        const Camera& camera = *Camera::Main();
        const Ref<SandboxObject> pressed = TakenAt(*from);
        const Vec2 to = place ? *place : Somewhere(*pressed, over);
        last_ = to;

        const Holders before = WhoHoldsWhat();
        Fingers::Press(finger, camera.ToScreen(*from));
        RunFrame();
        constexpr int way = 24;
        for (int step = 1; step <= way; step++) {
            Fingers::Move(finger, camera.ToScreen(glm::mix(*from, to, step / static_cast<float>(way))));
            RunFrame();
        }
        Wait(0.3);
        const Ref<SandboxObject> thing = Carried();
        const std::string name = thing ? NameOfThing(*thing) : "";
        if (taker_ && (!thing || !WouldTake(*taker_, *thing))) taker_ = nullptr;
        const std::string held = taker_ ? Shoot(*thing, fmt::format("{}-held", number)) : "";
        letGoAt_ = thing ? std::optional(NearestInRoom(*thing)) : std::nullopt;
        const double still = FrameSeconds();
        Fingers::Release(finger);
        const double landing = FrameSeconds() - still;
        Settle();
        if (Function::isLoading()) return;

        Log("Drop {} has ended", number);
        const std::string day = fmt::format("{}-{} drop {}: ", NameOf(plan_.page), plan_.number, number);
        if (name.empty())
            return Tell("end not picked up", 0, day + (pressed ? NameOfThing(*pressed) : "something"), "");
        const std::string what = fmt::format("{}{} over {} at {:.1f} {:.1f} in {:.1f} ms", day, name, over,
                                             to.x, to.y, landing * 1000);
        if (const std::string end = EndOf(thing.get()); !end.empty()) {
            Tell("end " + end, 0, what, "");
        } else {
            const bool isMissed = taker_ && !IsTakenBy(*taker_->sandboxObject(), *thing);
            const std::string lies = Shoot(*thing, std::to_string(number));
            Judge(*thing, what, isMissed ? held : lies);
        }
        taker_ = nullptr;
        letGoAt_.reset();

        // Old clothes, and whoever sat there.
        for (const auto& [other, slot] : before)
            if (other && other != thing && slot != other->belongSlot && EndOf(other.get()).empty() &&
                !(thing && other->LiesIn(*thing)))
                Judge(*other, fmt::format("{}{} put aside for {}", day, NameOfThing(*other), name),
                      Shoot(*other, fmt::format("{}-{}", number, NameOfThing(*other))));
    }

    using Holders = std::vector<std::pair<Ref<SandboxObject>, Ref<SandboxSlot>>>;
    static Holders WhoHoldsWhat() {
        Holders holders;
        for (SandboxObject* each : SandboxObjectManager::objects())
            if (each->configs.drag.isGiver && each->belongSlot) holders.emplace_back(each, each->belongSlot);
        return holders;
    }

    // As it is seen, and beside that the thing alone before the dimmed rest.
    std::string Shoot(const SandboxObject& thing, const std::string& name) const {
        const Frame frame = Around(thing);
        const Picture seen = Look(frame, everything);
        const Apart studied(PartsOf(thing, true), Apart::Studied);
        Picture own = Look(frame, alone);
        for (size_t i = 0; i < own.pixels.size(); i++) {
            Color32& its = own.pixels[i];
            const Color32 there = seen.pixels[i];
            const auto over = [&](int color, int behind) {
                return static_cast<uint8_t>(std::min(255, color + behind / 3 * (255 - its.a) / 255));
            };
            its = {over(its.r, there.r), over(its.g, there.g), over(its.b, there.b), 255};
        }
        return Keep(seen, own, name);
    }
    static Frame Around(const SandboxObject& thing) {
        const Vec2 middle = BoundsOf(PartsOf(thing, true)).center(), half(3, 1.9f);
        return {{middle - half, middle + half}, 40};
    }
    // Two pictures of one size, side by side.
    std::string Keep(const Picture& left, const Picture& right, const std::string& name) const {
        Picture both(2 * left.width + 4, left.height, {255, 255, 255, 255});
        for (int y = 0; y < left.height; y++)
            for (int x = 0; x < left.width; x++) {
                both.At(x, y) = left.At(x, y);
                both.At(both.width - right.width + x, y) = right.At(x, y);
            }
        for (Color32& each : both.pixels) each.a = 255;
        const std::string file = plan_.folder / (name + ".png");
        WriteFile(file, both.EncodePng());
        return file;
    }

    // What became of a thing that is no longer there to be seen; empty for all that is.
    static std::string EndOf(const SandboxObject* thing) {
        if (!thing || thing->object().leaving() || thing->isReset) return "used up";
        if (!thing->object().GetAbove<SandboxWorld>()) return "in the cart";
        if (IPeopleCart* people = IPeopleCart::instance.get(); people && thing->LiesIn(people->cart()))
            return "in the cart";
        if (IsWorn(*thing)) return "worn";
        if (IsListed(*thing)) return "in a list";
        if (!thing->object().activeInScene()) return "put away";
        return "";
    }

    static constexpr float leastReach = 0.25f;

    void Judge(const SandboxObject& thing, const std::string& what, const std::string& picture) {
        const std::vector<Ref<SandboxSlot>> before = std::exchange(reached_, WithinReach());
        Visibility sight = Measure(thing, true);
        if (sight.reach < leastReach) {
            // It may be busy, or on its way out.
            const Ref<const SandboxObject> still(thing);
            Wait(4);
            if (const std::string end = EndOf(still.get()); !end.empty())
                return Tell("end " + end, 0, what, "");
            sight = Measure(thing, true);
        }
        const Vec2 place = thing.object().worldPosition();
        const SandboxSlot* slot = thing.belongSlot.get();
        const std::string where = fmt::format(
            "{}; lies at {:.1f} {:.1f} in {}", what, place.x, place.y,
            slot ? slot->sandboxObject()->object().name() + "/" + slot->object().name() : "nothing");
        std::string faults, text = where;
        float worst = 0;
        const auto tell = [&](Fault fault, float badness, const std::string& why) {
            faults += CodeOf(fault);
            worst = std::max(worst, static_cast<float>(faultCount - fault) + badness);
            text += "; " + why;
        };
        // A basket hides the lower half of what lies in it, and water does.
        const bool isInside = slot && sight.hiddenBy == NameOfThing(*slot->sandboxObject());
        if (sight.seen < (isInside ? 0.3f : 0.5f))
            tell(sight.seen < 0.15f ? Unseen : HalfHidden, 1 - sight.seen,
                 fmt::format("{:.0f} % seen, hidden by {}", sight.seen * 100, sight.hiddenBy));
        if (slot && slot->slotTag == SandboxSlot::SlotTag::Ground && !thing.object().Get<IFlies>() &&
            place.y > slot->eventCollider()->bounds().max.y + 0.01f)
            tell(AboveFloor, 0, "stands above the floor");
        if (sight.seen >= 0.15f && sight.reach < leastReach)
            tell(OutOfReach, 0, fmt::format("a finger there meets {}", sight.metInstead));
        // What somebody holds stands there with them.
        const bool isHeld = slot && slot->slotTag == SandboxSlot::SlotTag::Hand;
        const Fault hidesThing = thing.person() || isHeld ? StandsBefore : HidesThing;
        const std::vector<Hidden> hidden = HiddenBy(thing);
        for (const Hidden& each : hidden)
            tell(each.face ? HidesFace : hidesThing, each.loss,
                 fmt::format("hides {:.0f} % of {}{}", each.loss * 100, NameOfThing(*each.thing),
                             each.face ? "'s face" : ""));
        for (const Ref<SandboxSlot>& each : before) {
            const SandboxObject* owner = each ? each->sandboxObject() : nullptr;
            if (!owner || std::ranges::count(hidden, owner, &Hidden::thing) || !IsInTheWay(thing, *each))
                continue;
            tell(hidesThing, 0,
                 fmt::format("{} {}/{}", Covers(thing, *each) ? "covers" : "takes all fingers from",
                             NameOfThing(*owner), each->object().name()));
        }
        if (taker_ && !IsTakenBy(*taker_->sandboxObject(), thing)) tell(NotTaken, 0, "was not taken");
        // A hand, a chair or a bed has its own place for all.
        const bool isPoint = slot && slot->slotType == SandboxSlot::SlotType::Point;
        const bool isSomebody = Sight::IsSomebody(thing);
        if (letGoAt_ && !isPoint) {
            if (isSomebody) Tell("end people let go", 0, "", "");
            if (const float aside = std::abs(place.x - *letGoAt_); aside > (isSomebody ? 1.f : 2.f))
                tell(isSomebody ? MovedAside : FarFromFinger, aside / 10,
                     fmt::format("{:.1f} aside of the finger", aside));
        }
        Tell(faults.empty() ? "good" : faults, worst, text, picture);
    }

    struct Lying {
        std::string name, id;
        Vec2 place;
        float seen;
        std::string in;
        // Swims, jumps or swings.
        bool isRestless;
        Frame around;
        Picture view;
    };
    static std::string HolderOf(const SandboxObject& thing) {
        const SandboxSlot* slot = thing.belongSlot.get();
        return slot ? slot->sandboxObject()->object().name() + "/" + slot->object().name() : "nothing";
    }
    static std::vector<Lying> All() {
        std::vector<Lying> all;
        std::map<const SandboxObject*, Vec3> before;
        for (const SandboxObject* each : SandboxObjectManager::objects())
            before[each] = each->object().worldPosition();
        // A quarter of the way of what swims: it is never at rest for so long.
        Wait(1.25);
        for (const SandboxObject* each : SandboxObjectManager::objects()) {
            if (!each->configs.drag.isGiver || !EndOf(each).empty()) continue;
            all.push_back({NameOfThing(*each), Extensions::UpdateObjectId(each->objectSerializeInfo()),
                           each->localPosition(), Measure(*each, false).seen, HolderOf(*each),
                           glm::distance(before[each], each->object().worldPosition()) > 0.01f, Around(*each),
                           Look(Around(*each), everything)});
        }
        return all;
    }

    // Is all still there the next time?
    void Sleep() {
        Wait(3);
        const std::vector<Lying> evening = All();
        Visit(PageNumber::P001);
        Visit(plan_.page);
        Wait(1);
        const std::vector<Lying> morning = All();
        for (const Lying& each : evening) {
            const auto now = std::ranges::find(morning, each.id, &Lying::id);
            const std::string what =
                fmt::format("{}-{} tomorrow: {} at {:.1f} {:.1f} in {}", NameOf(plan_.page), plan_.number,
                            each.name, each.place.x, each.place.y, each.in);
            const auto tell = [&](const std::string& why) {
                Tell(std::string(1, CodeOf(OtherTomorrow)), 0, fmt::format("{}; {}", what, why),
                     Keep(each.view, Look(each.around, everything),
                          fmt::format("tomorrow-{}", &each - evening.data())));
            };
            if (now == morning.end()) {
                tell("is gone");
            } else if (now->in != each.in ||
                       (!each.isRestless && glm::distance(now->place, each.place) > 0.3f)) {
                tell(fmt::format("is at {:.1f} {:.1f} in {}", now->place.x, now->place.y, now->in));
            } else if (!each.isRestless && now->seen < each.seen - 0.25f) {
                tell(fmt::format("was seen {:.0f} %, and now {:.0f} %", each.seen * 100, now->seen * 100));
            }
        }
    }

    void Tell(const std::string& kind, float badness, const std::string& text, const std::string& picture) {
        report_ << kind << '\t' << badness << '\t' << picture << '\t' << text << std::endl;
    }

    const Plan plan_;
    // Where something was let go last.
    std::optional<Vec2> last_;
    // How far to the right the thing was then; nothing for what is put aside for it.
    std::optional<float> letGoAt_;
    // Whom it was held to.
    Ref<SandboxSlot> taker_;
    // What a finger could reach before it was let go.
    std::vector<Ref<SandboxSlot>> reached_;
    std::mt19937 chance_;
    std::ofstream report_;
};

// --- Does it go where it is held?

// Holds things to all that takes them, so that anybody who looks would say for whom they are, and tells who
// gets them.
class Aims : public Day {
 public:
    using Day::Day;

    // The room is played by several processes, each with its own part of those who take something.
    void Play() {
        Enter();
        Wait(2);
        LookAround();
        const std::vector<SandboxObject*> all = SandboxObjectManager::objects();
        for (size_t i = 0; i < all.size(); i++) {
            SandboxObject& taker = *all[i];
            if (!areas_.contains(&taker) || IsListed(taker) || taker.FindSlot("Ground")) continue;
            if (static_cast<int>(i) % plan_.parts == plan_.number) HoldAllTo(taker);
        }
    }

 private:
    static constexpr float density = 10;

    // What is seen where, from the bottom left of the room.
    void LookAround() {
        const Apart effects(PassingEffects(), Apart::Unseen);
        const Rect world = SandboxCameraController::instance()->world();
        width_ = static_cast<int>(world.size().x * density) + 1;
        seen_.assign(width_ * (static_cast<size_t>(world.size().y * density) + 1), nullptr);
        for (SandboxObject* each : SandboxObjectManager::objects()) {
            if (IsWorn(*each) || !each->object().activeInScene() || !each->object().GetAbove<SandboxWorld>())
                continue;
            const Parts parts = PartsOf(*each, false);
            const Rect bounds = BoundsOf(parts);
            if (bounds == Rect()) continue;
            const Frame frame(bounds, density);
            const Apart studied(parts, Apart::Studied);
            const std::vector<bool> seen = SeenIn(frame);
            for (size_t i = 0; i < seen.size(); i++)
                if (seen[i]) {
                    At(frame.PlaceOf(i)) = each;
                    Rect& area =
                        areas_.try_emplace(each, Rect{frame.PlaceOf(i), frame.PlaceOf(i)}).first->second;
                    area = area.With(frame.PlaceOf(i));
                }
        }
    }
    const SandboxObject*& At(Vec2 place) {
        const Vec2 cell = (place - SandboxCameraController::instance()->world().min) * density;
        const auto index = static_cast<size_t>(std::max(cell.y, 0.f)) * width_ +
                           std::clamp(static_cast<int>(cell.x), 0, width_ - 1);
        return seen_[std::min(index, seen_.size() - 1)];
    }

    // By what is done with it, and how large it is.
    static std::set<std::string> WaysInto(const SandboxObject& taker, SandboxObject& thing) {
        std::set<std::string> ways;
        if (&taker == &thing || thing.LiesIn(taker) || taker.LiesIn(thing)) return ways;
        const bool isLarge = glm::length(thing.lyingSize()) > 2;
        const std::string kind = thing.person() ? thing.person()->isAdult() ? "grown-up" : "child"
                                 : thing.object().Get<IPet>() ? "pet"
                                 : isLarge                    ? "large"
                                                              : "small";
        for (SandboxSlot* slot : taker.slots()) {
            if (slot->slotTag == SandboxSlot::SlotTag::None || !slot->Interactive()) continue;
            for (BehaviourType* type : SandboxBehaviourTypes::Drag())
                if (const auto* way = SandboxBehaviourManager::GetBehaviour(*type, *slot, thing);
                    way && way->IsEnabled())
                    ways.insert(
                        type->name + " " +
                        (slot->slotTag == SandboxSlot::SlotTag::Wearable ? slot->object().name() : kind));
        }
        return ways;
    }

    void HoldAllTo(SandboxObject& taker) {
        std::vector<SandboxObject*> things;
        for (SandboxObject* each : SandboxObjectManager::objects())
            if (CanBeTaken(*each) && areas_.contains(each)) things.push_back(each);
        std::ranges::shuffle(things, chance_);
        std::set<std::string> tried;
        int count = 0;
        for (SandboxObject* thing : things) {
            const std::set<std::string> ways = WaysInto(taker, *thing);
            if (std::ranges::includes(tried, ways)) continue;
            if (count == plan_.things) break;
            const std::optional<Vec2> from = HoldOf(*thing);
            if (!from) continue;
            tried.insert(ways.begin(), ways.end());
            count++;
            Apartly([&] { HoldTo(taker, *thing, *from); });
        }
    }

    // In a process of its own, so that nothing is different afterwards.
    template <class Action>
    static void Apartly(const Action& action) {
        if (const pid_t child = fork()) {
            waitpid(child, nullptr, 0);
            return;
        }
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        action();
        std::_Exit(0);
    }

    void Carry(Vec2 to) {
        const Blindly carried;
        constexpr int steps = 5;
        for (int step = 1; step <= steps; step++) {
            Fingers::Move(finger,
                          Camera::Main()->ToScreen(glm::mix(held_, to, step / static_cast<float>(steps))));
            RunFrame();
        }
        held_ = to;
        // It looks around in every fourth frame.
        Wait(0.15);
    }

    void HoldTo(SandboxObject& taker, SandboxObject& thing, Vec2 from) {
        for (SandboxObject* each : SandboxObjectManager::objects())
            if (areas_.contains(each) && !WaysInto(*each, thing).empty()) takers_.insert(each);
        const Rect area = areas_.at(&taker);
        Fingers::Press(finger, Camera::Main()->ToScreen(held_ = from));
        RunFrame();
        Carry({area.center().x, area.max.y});
        Wait(0.2);
        if (Carried() != &thing) return;

        constexpr int columns = 3, rows = 3;
        for (int x = 0; x < columns; x++) {
            const float across = glm::mix(area.min.x, area.max.x, (x + 0.5f) / columns);
            for (int y = 0; y < rows; y++) {
                const Vec2 place{across, glm::mix(area.min.y, area.max.y, (y + 0.5f) / rows)};
                if (At(place) == &taker) Apartly([&] { LetGo(taker, thing, place, false); });
            }
            for (float top = area.max.y; top > area.min.y; top -= 1 / density)
                if (At({across, top}) == &taker) {
                    Apartly([&] { LetGo(taker, thing, {across, top}, true); });
                    break;
                }
        }
    }

    // Is it plain whose it is to be? Nobody else who would take it is behind more of its picture, or, when it
    // stands on an edge, of its foot.
    bool IsHeldTo(const SandboxObject& taker, const SandboxObject& thing, bool onEdge) {
        Rect drawn = BoundsOf(PartsOf(thing, true));
        constexpr float foot = 0.3f, enough = 0.3f;
        if (onEdge) drawn.max.y = drawn.min.y + foot;
        const Frame frame(drawn, density);
        const Apart studied(PartsOf(thing, true), Apart::Studied);
        const Picture own = Look(frame, alone);
        std::map<const SandboxObject*, int> behind;
        int all = 0;
        for (size_t i = 0; i < own.pixels.size(); i++)
            if (own.pixels[i].a >= 128) {
                all++;
                behind[At(frame.PlaceOf(i))]++;
            }
        const int its = behind[&taker];
        if (static_cast<float>(its) < enough * static_cast<float>(all)) return false;
        return std::ranges::none_of(behind, [&](const auto& other) {
            return other.first != &taker && other.second >= its && takers_.contains(other.first);
        });
    }

    // What stands on boards isn't held to the legs of a table.
    static bool IsBelowBoards(const SandboxObject& taker, SandboxObject& thing, Vec2 place) {
        float lowest = INFINITY;
        for (SandboxSlot* slot : taker.slots()) {
            constexpr float board = 0.2f;
            for (BehaviourType* type : SandboxBehaviourTypes::Drag())
                if (SandboxBehaviourManager::GetBehaviour(*type, *slot, thing))
                    lowest = std::min(lowest, slot->slotTag == SandboxSlot::SlotTag::Platform
                                                  ? slot->ClosestWorldPoint(thing, false, false).y - board
                                                  : -INFINITY);
        }
        return place.y < lowest;
    }

    void LetGo(const SandboxObject& taker, SandboxObject& thing, Vec2 place, bool onEdge) {
        if (IsBelowBoards(taker, thing, place)) return;
        const Rect drawn = BoundsOf(PartsOf(thing, true));
        constexpr float sunk = 0.1f, before = 0.5f;
        // Then it may also stand before furniture, or at somebody's feet.
        const Rect area = areas_.at(&taker);
        const bool isSomebody = Sight::IsSomebody(taker);
        if (!onEdge && (isSomebody ? place.y < area.min.y + area.size().y / 4
                                   : place.y - drawn.size().y / 2 < area.min.y - before))
            return;
        Carry(held_ + place - (onEdge ? Vec2(drawn.center().x, drawn.min.y + sunk) : drawn.center()));
        if (!IsHeldTo(taker, thing, onEdge)) return;
        const std::string what =
            fmt::format("{} {} {} at {:.1f} {:.1f}", NameOfThing(thing), onEdge ? "on top of" : "over",
                        NameOfThing(taker), place.x, place.y);
        const std::string name =
            fmt::format("{}-{}-{:.1f}-{:.1f}", NameOfThing(thing), NameOfThing(taker), place.x, place.y);
        Log("Aim {}", what);
        const std::string held = plan_.isDrawn ? Shoot(thing, name) : "";
        const Ref<SandboxObject> still(thing);
        Fingers::Release(finger);
        {
            const Blindly landing;
            for (int i = 0; i < 3; i++) RunFrame();
        }
        const bool isTaken = !still || IsTakenBy(taker, thing) || Has(thing.currentBehaviour.get(), taker);
        const SandboxSlot* slot = still ? thing.belongSlot.get() : nullptr;
        const SandboxBehaviour* now = still ? thing.currentBehaviour.get() : nullptr;
        const std::string got = slot                     ? HolderOf(thing)
                                : now && now->complete() ? NameOfThing(now->receiverObject())
                                                         : "nothing";
        Tell(NameOfThing(taker), isTaken ? 0 : 1, fmt::format("{}: {}", what, got), isTaken ? "" : held);
    }
    static bool Has(const SandboxBehaviour* way, const SandboxObject& taker) {
        return way && way->complete() &&
               (&way->receiverObject() == &taker || way->receiverObject().LiesIn(taker));
    }

    int width_ = 0;
    std::vector<const SandboxObject*> seen_;
    // Around all that is seen of each.
    std::map<const SandboxObject*, Rect> areas_;
    // Who would take the thing that is carried, and where the finger is.
    std::set<const SandboxObject*> takers_;
    Vec2 held_{0, 0};
};

void PlayDay(const Plan& plan) {
    // What the game says stands beside the report.
    if (!std::freopen((plan.folder / "log.txt").c_str(), "w", stderr)) return;
    setlinebuf(stderr);
    // So wide that each room is seen whole.
    const int size = plan.parts ? 1 : 2;
    const bench::UnseenScreen screen(880 * size, 216 * size);
    Resources::Open(bench::ProgramFolder() / "package");
    Clock::Step(1 / 60.0);
    if (plan.parts)
        Aims(plan).Play();
    else
        Day(plan).Play();
}

// A line of a day's report.
struct Told {
    std::string kind;
    float badness;
    std::string picture, text;
};

std::vector<Told> ReadReport(const Plan& plan) {
    std::vector<Told> all;
    std::ifstream report(plan.folder / "drops.txt");
    for (std::string kind, badness, picture, text;
         std::getline(report, kind, '\t') && std::getline(report, badness, '\t') &&
         std::getline(report, picture, '\t') && std::getline(report, text);)
        all.push_back({kind, std::stof(badness), picture, text});
    return all;
}

// Four in a row, the worst at the top left, in the order in which they are printed.
void DrawWorst(std::vector<Told> told, const std::string& file) {
    constexpr size_t most = 20;
    constexpr int columns = 4, gap = 8;
    std::erase_if(told, [](const Told& each) { return each.picture.empty(); });
    std::ranges::stable_sort(told, std::greater(), &Told::badness);
    if (told.size() > most) told.resize(most);
    Picture sheet;
    fmt::print("In {}:\n", file);
    for (size_t i = 0; i < told.size(); i++) {
        const Picture each = Picture::Decode(ReadFile(told[i].picture).value());
        const int width = each.width + gap, height = each.height + gap;
        if (sheet.pixels.empty()) sheet = Picture(columns * width, 5 * height, {255, 255, 255, 255});
        const int left = static_cast<int>(i) % columns * width,
                  bottom = (4 - static_cast<int>(i) / columns) * height;
        for (int y = 0; y < each.height; y++)
            for (int x = 0; x < each.width; x++) sheet.At(left + x, bottom + y) = each.At(x, y);
        fmt::print("    {}: {}\n", i + 1, told[i].text);
    }
    WriteFile(file, sheet.EncodePng());
}

// Prints who gets what is held to them, and returns what went elsewhere.
std::vector<Told> TellAims(const std::vector<Plan>& plans) {
    struct Taker {
        int tries = 0;
        std::vector<std::string> missed;
    };
    std::map<std::string, Taker> takers;
    std::vector<Told> missed;
    size_t tries = 0;
    for (const Plan& plan : plans)
        for (const Told& each : ReadReport(plan)) {
            Taker& taker = takers[NameOf(plan.page) + " " + each.kind];
            taker.tries++;
            tries++;
            if (each.badness == 0) continue;
            taker.missed.push_back(each.text);
            missed.push_back(each);
        }
    std::vector<std::pair<std::string, Taker>> sorted(takers.begin(), takers.end());
    std::ranges::stable_sort(sorted, std::greater(),
                             [](const auto& each) { return each.second.missed.size(); });
    fmt::print("{} tries, {} missed\n", tries, missed.size());
    for (const auto& [name, taker] : sorted) {
        fmt::print("{}: {} tries, {} missed\n", name, taker.tries, taker.missed.size());
        for (const std::string& each : taker.missed) fmt::print("    {}\n", each);
    }
    return missed;
}

}  // namespace

int main(int count, char** words) {
    setenv("SDL_VIDEODRIVER", "offscreen", false);
    // Whoever draws in a process that was split off has no other threads.
    setenv("LP_NUM_THREADS", "0", false);
    std::map<std::string, std::string> options{{"--room", ""}, {"--drops", "200"}, {"--seed", "7"},
                                               {"--data", ""}, {"--sheet", ""},    {"--aims", ""}};
    for (int i = 1; i < count; i += 2) {
        const auto option = options.find(words[i]);
        if (option == options.end() || i + 1 == count) {
            fmt::print(stderr,
                       "usage: drops [--room P003] [--drops 200 | --aims 3] [--seed 7] [--data FOLDER] "
                       "[--sheet FILE.png]\n");
            return 2;
        }
        option->second = words[i + 1];
    }
    const int drops = ReadNumber<int>(options["--drops"]).value_or(0);
    const auto seed = ReadNumber<unsigned>(options["--seed"]).value_or(0);
    const std::filesystem::path data =
        options["--data"].empty() ? std::filesystem::temp_directory_path() / fmt::format("drops-{}", getpid())
                                  : std::filesystem::path(options["--data"]);

    using enum PageNumber;
    std::vector<PageNumber> rooms{P003, P004, P005, P006, P007};
    if (const std::string wanted = options["--room"]; !wanted.empty())
        std::erase_if(rooms, [&](PageNumber room) { return NameOf(room) != wanted; });
    constexpr int dropsADay = 40, parts = 4;
    const int aims = ReadNumber<int>(options["--aims"]).value_or(0);
    std::vector<Plan> plans;
    for (const PageNumber room : rooms) {
        const auto folder = [&](int number) { return data / fmt::format("{}-{}", NameOf(room), number); };
        for (int part = 0; aims && part < parts; part++)
            plans.push_back({room, part, 0, seed, folder(part), parts, aims, !options["--sheet"].empty()});
        for (int left = aims ? 0 : drops, day = 0; left > 0; left -= dropsADay, day++)
            plans.push_back({room, day, std::min(left, dropsADay), seed, folder(day)});
    }

    unsigned running = 0;
    const auto join = [&] {
        int status = 0;
        wait(&status);
        running--;
        if (status != 0) fmt::print(stderr, "A day has ended badly.\n");
    };
    for (const Plan& plan : plans) {
        std::filesystem::remove_all(plan.folder);
        std::filesystem::create_directories(plan.folder);
        if (running == std::max(1u, std::thread::hardware_concurrency())) join();
        running++;
        if (fork() == 0) {
            // Nobody plays on when the program was stopped.
            prctl(PR_SET_PDEATHSIG, SIGKILL);
            PlayDay(plan);
            std::_Exit(0);
        }
    }
    while (running) join();

    std::vector<Told> told;
    if (aims) {
        told = TellAims(plans);
        rooms.clear();
    }
    for (const PageNumber room : rooms) {
        int counts[faultCount] = {}, good = 0;
        std::map<std::string, int> ends;
        std::vector<std::string> bad;
        for (const Plan& plan : plans) {
            if (plan.page != room) continue;
            for (const Told& each : ReadReport(plan)) {
                if (each.kind == "good") {
                    good++;
                } else if (each.kind.starts_with("end ")) {
                    ends[each.kind.substr(4)]++;
                } else {
                    std::string names;
                    for (int fault = 0; fault < faultCount; fault++) {
                        if (each.kind.find(CodeOf(fault)) == std::string::npos) continue;
                        counts[fault]++;
                        names += (names.empty() ? "" : ", ") + std::string(faultNames[fault]);
                    }
                    bad.push_back(fmt::format("    {}: {}", names, each.text));
                    told.push_back(each);
                }
            }
        }
        fmt::print("{}: {} drops, {} good", NameOf(room), drops, good);
        for (int fault = 0; fault < faultCount; fault++)
            fmt::print(", {} {}", counts[fault], faultNames[fault]);
        for (const auto& [end, number] : ends) fmt::print(", {} {}", number, end);
        fmt::print("\n");
        for (const std::string& each : bad) fmt::print("{}\n", each);
    }
    if (!options["--sheet"].empty()) DrawWorst(std::move(told), options["--sheet"]);
    if (options["--data"].empty()) std::filesystem::remove_all(data);
    return 0;
}
