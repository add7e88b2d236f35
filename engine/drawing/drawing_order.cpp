#include "engine/drawing/drawing_order.h"

#include <algorithm>
#include <cstdint>
#include <vector>

#include "engine/drawing/camera.h"
#include "engine/drawing/drawn_behind.h"
#include "engine/drawing/painter.h"
#include "engine/drawing/renderer.h"
#include "engine/drawing/sorting_group.h"
#include "engine/drawing/sprite_mask.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"

namespace engine {

namespace {

// A renderer, or a group that is drawn as one.
struct Member {
    uint64_t key;
    // In the tree.
    uint32_t place;
    // Which group it is; 0 when it is none.
    uint32_t group;
    Sorted* sorted;
    // The nearest object above it that a mask reaches.
    const SceneObject* reached;
    // Is it behind all others, whatever its key?
    bool behind = false;

    bool operator<(const Member& other) const {
        return key != other.key ? key < other.key : place < other.place;
    }
};

// Its members, as they were last drawn: mostly that still holds, or nearly.
using Group = std::vector<Member>;

// The first one holds all that is in no other.
std::vector<Group> groups;
// Of the tree that they were made from.
uint64_t madeAt = UINT64_MAX;
std::vector<const SceneObject*> madeForReaches;

// What the masks reach that don't reach everything.
std::vector<const SceneObject*> Reaches() {
    std::vector<const SceneObject*> reaches;
    for (const SpriteMask* mask : Listed<SpriteMask>::all())
        if (mask->running() && mask->reach) reaches.push_back(mask->reach.get());
    return reaches;
}

// The group that an object's own renderers belong to, when it has one.
SortingGroup* GroupOn(const SceneObject& object) {
    SortingGroup* group = object.Get<SortingGroup>();
    return group && group->running() ? group : nullptr;
}

const SceneObject* NearestReached(const SceneObject* from) {
    while (from && std::ranges::find(madeForReaches, from) == madeForReaches.end()) from = from->parent();
    return from;
}

void Collect() {
    groups.assign(1, {});
    // The groups around the current object, from the outermost in.
    struct Around {
        const SceneObject* object;
        uint32_t group;
    };
    std::vector<Around> around{{nullptr, 0}};
    const SceneObject* object = nullptr;
    const SceneObject* reached = nullptr;
    uint32_t place = 0;
    for (Sorted* sorted : Scenes::FindAll<Sorted>()) {
        if (!sorted->running()) continue;
        if (&sorted->object() != object) {
            object = &sorted->object();
            reached = madeForReaches.empty() ? nullptr : NearestReached(object);
            while (around.back().object && !object->IsWithin(*around.back().object)) around.pop_back();
            if (SortingGroup* group = GroupOn(*object)) {
                const auto number = static_cast<uint32_t>(groups.size());
                const bool behind = DrawnBehind::Is(*object) && around.size() > 1;
                const Around& outer =
                    DrawnApart::Is(*object) ? around.front() : around[around.size() - (behind ? 2 : 1)];
                groups[outer.group].push_back({0, place++, number, group, reached, behind});
                groups.emplace_back();
                around.push_back({object, number});
            }
        }
        if (dynamic_cast<Renderer*>(sorted))
            groups[around.back().group].push_back({0, place++, 0, sorted, reached});
    }
}

// Few change their place from one frame to the next.
void SortAgain(Group& members) {
    size_t misplaced = 0;
    for (size_t i = 1; i < members.size(); i++) {
        if (!(members[i] < members[i - 1])) continue;
        if (++misplaced > 50) return std::sort(members.begin(), members.end());
        const auto begin = members.begin(), at = begin + i;
        std::rotate(std::upper_bound(begin, at, *at), at, at + 1);
    }
}

// Goes through all once, for one camera or for what lies over all of them.
class Round {
 public:
    Round(const Camera* camera, Painter& painter) : camera_(camera), painter_(painter) {}

    void Draw() {
        DrawMasks(nullptr, 1);
        Draw(groups[0]);
        GoTo(nullptr);
        DrawMasks(nullptr, -1);
    }

 private:
    void Draw(const Group& group) {
        for (const Member& member : group) {
            if (member.group) {
                if (static_cast<SortingGroup*>(member.sorted)->ShownBy(camera_)) Draw(groups[member.group]);
            } else if (camera_ ? camera_->Sees(member.sorted->object()) : &group != &groups[0]) {
                if (member.reached != reached_) GoTo(member.reached);
                static_cast<Renderer*>(member.sorted)->Show(painter_);
            }
        }
    }

    // Takes back the masks that don't reach the object, and puts up those that do.
    void GoTo(const SceneObject* reached) {
        while (reached_ && !(reached && reached->IsWithin(*reached_))) {
            DrawMasks(reached_, -1);
            reached_ = NearestReached(reached_->parent());
        }
        PutUp(reached);
    }

    void PutUp(const SceneObject* reached) {
        if (reached == reached_) return;
        PutUp(NearestReached(reached->parent()));
        DrawMasks(reached, 1);
        reached_ = reached;
    }

    void DrawMasks(const SceneObject* reach, int change) {
        for (const SpriteMask* mask : Listed<SpriteMask>::all())
            if (mask->running() && mask->reach == reach && Shows(mask->object()))
                mask->Draw(painter_, change);
    }

    bool Shows(const SceneObject& object) const {
        bool grouped = false;
        for (const SceneObject* at = &object; at; at = at->parent()) {
            const SortingGroup* group = GroupOn(*at);
            if (group && !group->ShownBy(camera_)) return false;
            grouped |= group != nullptr;
        }
        return camera_ ? camera_->Sees(object) : grouped;
    }

    const Camera* camera_;
    Painter& painter_;
    // Whose masks are up, besides those that reach everything.
    const SceneObject* reached_ = nullptr;
};

}  // namespace

void SortAllDrawn() {
    if (std::vector reaches = Reaches(); madeAt != Stage::arrangement || reaches != madeForReaches) {
        madeAt = Stage::arrangement;
        madeForReaches = std::move(reaches);
        Collect();
    }
    for (Group& group : groups) {
        for (Member& member : group) member.key = member.behind ? 0 : member.sorted->sortingKey();
        SortAgain(group);
    }
}

void DrawAllSeen(const Camera* camera, Painter& painter) { Round(camera, painter).Draw(); }

}  // namespace engine
