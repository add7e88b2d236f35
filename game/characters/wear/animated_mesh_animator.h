// Folds a piece of cloth, from flat to folded: it turns through the three moments of FoldCloth.
#pragma once

#include <array>
#include <vector>

#include "engine/base/event.h"
#include "engine/drawing/mesh_renderer.h"
#include "engine/motion/routine.h"
#include "game/characters/wear/range_segment_tree.h"

namespace game::Characters {

using namespace engine;

// Stands on an object with a MeshRenderer.
class AnimatedMeshAnimator final : public Component {
 public:
    enum EStatus { None, Playing, Pausing, Complete, BeginPlay, StopPlay };

    // How long it takes, and how often it does so; -1 is without end. With no time it is over at once.
    float duration = 0;
    int loop = -1;
    // Where a shadow falls on the cloth when it lies: heights of the picture, from 0 to 1.
    float shadowTop = 0, shadowBottom = 0;
    Event<> onStatusBeforeChange, onStatusAfterChange;

    FIELDS(duration, loop, shadowTop, shadowBottom, onStatusBeforeChange, onStatusAfterChange)

    EStatus Status() const { return status_; }
    // Seconds since it began, and from 0 to 1.
    float CurTime() const { return curTime_; }
    float progress() const { return progress_; }

    // What is on the cloth. Without it nothing plays.
    void Texture(Ref<engine::Texture> texture);

    // Only one that is at rest begins.
    void Play();
    void Pause();
    void Resume();
    // Lies flat again.
    void Stop();
    // Shows one of the three moments at once.
    void SetFoldState(int index);

    void OnEnable() override;

 private:
    // One of the moments, and when it is there, from 0 to 1.
    struct SearchNode {
        float frameTiming;
        const std::vector<Vec2>* vertices;

        int CompareTo(float otherFrameTiming) const;
    };
    using Timings = RangeSegmentTree<SearchNode, float>;
    static const std::array<Ref<Mesh>, 3>& FoldClothMeshes();
    static const Timings& FrameTimings();

    MeshRenderer& renderer() const { return Need<MeshRenderer>(); }
    void Status(EStatus status);
    Routine Animate();
    void ShowAt(float part);
    void Shadow(float top, float bottom);

    Ref<engine::Texture> texture_;
    // This one's own.
    Ref<Mesh> animatedMesh_;
    EStatus status_ = None;
    float curTime_ = 0, progress_ = 0;
    RoutineHandle playing_;
};

}  // namespace game::Characters
