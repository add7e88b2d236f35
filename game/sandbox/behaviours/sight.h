// What a child would see if a thing lay somewhere else: is enough of it seen, and still enough of all that
// lies around?
#pragma once

#include <optional>
#include <vector>

#include "engine/drawing/sprite.h"
#include "engine/skeleton/skeleton_part.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class Sight {
 public:
    // As long as this lives, the thing is as it will lie in that slot: upright, and in its own size.
    Sight(SandboxObject& thing, const SandboxSlot& place);
    // Where it lies now.
    explicit Sight(SandboxObject& thing);
    ~Sight();
    Sight(const Sight&) = delete;

    // What would be lost to sight.
    struct Loss {
        // 0 when enough is seen of everything; 1 for each thing that vanishes, or more.
        float much = 0;
        // How much of the thing itself, and how much when those who can step aside for somebody have done so.
        float ofThing = 0, inTheEnd = 0;
        // How much of faces: its own, and those before which it lies. When it is little, all still look out.
        float ofFaces = 0;
        bool hidesFaces() const { return ofFaces > 0.04f; }
        // Who else loses the most by it, and how much. Null when nothing is hidden by the thing.
        const SandboxObject* who = nullptr;
        float ofWho = 0;
        // Does it lie too deep in a basket or a tub?
        bool isBehindWall = false;
    };
    // If it lay at a place in the world, so far in front in the slot, as orders count.
    Loss At(Vec2 place, float rank);
    // Where it is, or so far aside.
    Loss Now(float aside = 0);

    // What a thing stands with: itself, or what holds it, like the person with a hat.
    static const SandboxObject& StandsWith(const SandboxObject& thing);
    // Of two as far in front, whoever came last stands before the other.
    static bool StandsBefore(const SandboxObject& who, const SandboxObject& other);
    // Is the thing drawn at a point of the world, or what it wears there? What it holds doesn't count.
    static bool IsDrawnAt(const SandboxObject& thing, Vec2 point);
    // From there to the nearest that is drawn of the thing itself; infinity when that is further away than
    // `most`.
    static float DistanceTo(const SandboxObject& thing, Vec2 point, float most);
    // Nobody sees it, or it only passes by, like whoever is carried.
    static bool IsAway(const SandboxObject& thing);
    // People and the gingerbread man eat the same, and are led by the hand.
    static bool IsHuman(const SandboxObject& thing);
    // They and pets may stand before furniture, which is not lost, and can be asked to step aside.
    static bool IsSomebody(const SandboxObject& thing);

 private:
    // How far in front something is: what is less covers the rest. The first number is that of what holds all
    // that holds it.
    using Depth = std::vector<float>;
    struct Part {
        Rect area;
        // What it shows in there: a picture, and how it stands in the world, or a part of a skeleton. Without
        // both, it is a whole rectangle.
        const Sprite* picture = nullptr;
        Affine toPicture{};
        std::optional<SkeletonPart::Shape> shape{};

        bool Shows(Vec2 point) const;
    };
    struct Body;
    // A part of a thing of which so much has to be seen.
    struct Face {
        float enough;
        // Is it there for fingers, and not just for eyes?
        bool isTaken;
        // Where it is looked at, and how many places there were before others came to stand before them.
        std::vector<Vec2> points;
        size_t all;

        bool IsHidden(const Body& before, Vec2 point) const;
        // How much is missing when only so many can be seen: 1 for the whole.
        float Missing(size_t seen) const;
    };
    struct Body {
        const SandboxObject* thing;
        // Do people and pets end where their pictures do, and not with the meshes below those? Fingers need
        // that; for who looks for room, it is good to have a little more of it.
        bool isExact = false;
        Depth depth;
        std::vector<Part> parts;
        // Around all of them, and where fingers feel it.
        Rect all, felt;
        std::vector<Face> faces;
        // What Shows has found out, in little squares from the bottom left of all.
        enum Answer : char { Unasked, Clear, Solid };
        mutable std::vector<Answer> answers{};
        // Where it counts as lying, seen from where it is drawn.
        Vec2 way{0, 0};

        Rect around() const {
            const Rect whole = felt == Rect() ? all : all.With(felt);
            return {whole.min + way, whole.max + way};
        }
        // Is it drawn there?
        bool Shows(Vec2 point) const;
        // Does it keep eyes or fingers from what lies behind it there?
        bool Covers(Vec2 point) const;
    };

    static Depth DepthOf(const SandboxObject& thing);
    static Depth DepthIn(const SandboxSlot& slot, float rank, float lastFirst);
    static Body Look(const SandboxObject& thing, bool isExact = false);
    // All that is drawn of it with a higher order than that, but not what it holds.
    static void AddParts(const SceneObject& object, Body& body, int above);
    static void Enclose(Body& body);
    // Only what can be seen now of a thing can be lost.
    void AddFaces(Body& body);
    Loss Judge();
    // Those who stand before a body.
    std::vector<const Body*> WhoIsBefore(const Body& body) const;

    SandboxObject& giver_;
    const SandboxSlot& slot_;
    const Vec2 scale_;
    const float angle_;
    Body thing_;
    std::vector<Body> others_;
    // What is drawn of the slot's owner before all that lies in there.
    std::optional<Body> wall_;
};

}  // namespace game::Sandbox
