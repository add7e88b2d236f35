// For those who lay out a world: the smooth line that some points pull into shape. Its samples go to the log,
// to be copied from there, and are seen while the packaged world is edited. A tap works them out anew, when
// the points were moved.
#pragma once

#include <vector>

#include "engine/drawing/renderer.h"
#include "game/sandbox/objects/sandbox_slot.h"

namespace game::Common {

using namespace engine;

class CalculatePath final : public Renderer {
 public:
    // Its children are the points, from the first to the last.
    Ref<SceneObject> pathRoot;
    // What is tapped.
    Ref<Sandbox::SandboxSlot> sandSlot;

    MORE_FIELDS(Renderer, pathRoot, sandSlot)

    const std::vector<Vec3>& Pathpoints() const { return pathpoints_; }

    // Into how many parts samples cut the line between these points.
    static int GetNnumber(const std::vector<Vec3>& points);
    // The end of the k-th of N parts. The line begins and ends at the first and last point, and leans to the
    // others.
    static Vec3 GetPoint(std::vector<Vec3> points, int k, int N);

    void OnFirstFrame() override;
    Rect worldBounds() const override;

 private:
    void GetPathPoints();
    void Draw(Painter& painter) override;

    std::vector<Vec3> pathpoints_;
    bool isSeen_ = false;
};

}  // namespace game::Common
