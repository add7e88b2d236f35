// A stick that bends and springs back. Each corner of its mesh hangs on a spring of its own: the foot stands
// still, and what is further from it gives way more.
#pragma once

#include <vector>

#include "engine/drawing/mesh.h"
#include "engine/scene/scene_object.h"

namespace game::Sandbox {

using namespace engine;

// The base of such sticks; they differ in what moves them. Stands beside an Engine.MeshRenderer, whose mesh
// goes down its left side and up its right.
class SpringStick : public Component {
 public:
    // How strongly it is pulled back, and how fast it comes to rest.
    float stiffness, attenuation;
    // Each frame is one step of that length, however long it takes.
    float deltaTime = 0.01f;
    // How fast it is pushed at most, and at least, if at all. It never moves faster, either.
    float maxVelocityMagnitude = 5, minVelocityMagnitude = 2;
    // The power of the distance from the foot by which it gives way.
    float distanceEffect;
    // Its foot, seen from the object.
    Vec2 bottomLocalPos{0, 0};
    // How long a unit of the springs is.
    float _unitFormScale = 1;
    // Does it rest, because nobody sees it?
    bool isForceStopSpring = false;

    FIELDS(stiffness, attenuation, deltaTime, maxVelocityMagnitude, minVelocityMagnitude, distanceEffect,
           bottomLocalPos, _unitFormScale)

    void OnBecameVisible() { isForceStopSpring = false; }
    void OnBecameInvisible();
    // Straightens it at once.
    virtual void ForceStopSpring();

    void OnCreate() override;

 protected:
    SpringStick(float itsStiffness, float itsAttenuation, float itsDistanceEffect)
        : stiffness(itsStiffness), attenuation(itsAttenuation), distanceEffect(itsDistanceEffect) {}

    // Brings a push between the least and the most; none stays none.
    Vec2 Limited(Vec2 push) const;
    void Spring(Vec2 push);

    std::vector<Vec2>& _curVertices() const { return mesh_->vertices; }
    std::vector<Vec2> _velocities;

 private:
    Ref<Mesh> mesh_;
    std::vector<Vec2> _oriVertices;
};

}  // namespace game::Sandbox
