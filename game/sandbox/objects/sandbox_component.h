// What things and their places have in common: where they lie in the order of drawing, and whether they may
// be touched.
#pragma once

#include <set>

#include "engine/base/math.h"
#include "engine/drawing/sorting_group.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace game::Sandbox {

using namespace engine;

class SandboxComponent : public Component {
 public:
    void OnCreate() override;

    // Where and how it was before anybody touched it, as its parent saw it then. Only directly below the
    // world is this scale its size at rest; a thing's ownScale() tells that anywhere.
    float initialLocalEulerAngles() const { return initialLocalEulerAngles_; }
    Vec2 initialLocalScale() const { return initialLocalScale_; }
    Vec2 initialLocalPosition() const { return initialLocalPosition_; }

    // Seen from its parent; z stays as it is. Heights are rounded to thousandths.
    Vec2 localPosition() const;
    void localPosition(Vec2 position) { object().localPosition(position); }
    float localEulerAngles() const { return object().localRotation(); }
    void localEulerAngles(float degrees) { object().localRotation(degrees); }
    Vec2 localScale() const { return object().localScale(); }
    void localScale(Vec2 scale) { object().localScale(scale); }

    // The greater, the nearer to the child: it also tells the local z.
    int order() const { return sortingGroup_->order(); }
    void order(int order);
    SortingGroup& sortingGroup() const { return *sortingGroup_; }

    // Between its parent's coordinates, in which its own position is told, and the world.
    Vec2 TransformPoint(Vec2 local) const;
    Vec2 InverseTransformPoint(Vec2 world) const;

    // While anybody's token is in here, neither taps nor other things reach it. Null counts for nothing. It
    // can still be carried: a drag asks only the slot in which the thing lies.
    std::set<const void*> interactiveLockers;
    virtual bool Interactive() const;

 private:
    Ref<SortingGroup> sortingGroup_;
    float initialLocalEulerAngles_ = 0;
    Vec2 initialLocalScale_{1, 1}, initialLocalPosition_{0, 0};
};

// A number times 10 to the power of `places`, cut toward zero, as if reckoned on paper with its first seven
// digits: 1.234 in thousandths is 1234, whatever a float makes of it.
int CutDecimal(float value, int places = 3);

// What stands lower is nearer to the child.
inline int OrderAtHeight(float y) { return -CutDecimal(y); }

// The height in thousandths, as it is saved. Who sorts a thing by where it goes asks for that first: it is at
// the same place in the order tomorrow.
Vec2 InFullSteps(Vec2 place);

}  // namespace game::Sandbox
