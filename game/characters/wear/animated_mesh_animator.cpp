/*
 * Plays the folding of a cloth by blending the vertices of three fixed meshes into a mesh of its
 * own. Play needs a texture and the status None; it starts Animate, which advances curTime_ and
 * hands the progress to ShowAt for the vertices and the shadow. Pause and Resume just change the
 * status, which Animate looks at before each step. Stop and the end of the last loop both lead
 * back to None, so that Play can be called again.
 */
#include "game/characters/wear/animated_mesh_animator.h"

#include <algorithm>
#include <cmath>

#include <glm/common.hpp>

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"
#include "game/characters/wear/fold_cloth.h"
#include "game/frame/helpers/utilities.h"

namespace game::Characters {

COMPONENT(AnimatedMeshAnimator, "PAVEN.PointCache.AnimatedMeshAnimator");

int AnimatedMeshAnimator::SearchNode::CompareTo(float otherFrameTiming) const {
    // Gives a time that is a key frame, but for rounding, that frame itself instead of a blend.
    if (std::abs(frameTiming - otherFrameTiming) < 1e-6f) return 0;
    return frameTiming < otherFrameTiming ? -1 : 1;
}

const std::array<Ref<Mesh>, 3>& AnimatedMeshAnimator::FoldClothMeshes() {
    // Made once, shared by all animators and deliberately not freed. Whoever changes vertices has
    // to do so on a copy, as Play does.
    static const auto& moments =
        *new std::array{FoldCloth::CreatePhase1(), FoldCloth::CreatePhase2(), FoldCloth::CreatePhase3(1.04f)};
    return moments;
}

const AnimatedMeshAnimator::Timings& AnimatedMeshAnimator::FrameTimings() {
    const auto& moments = FoldClothMeshes();
    // Holds pointers to the vertices of the shared meshes, so those lists must stay where they
    // are.
    static const Timings timings(
        {{0, &moments[0]->vertices}, {0.5f, &moments[1]->vertices}, {1, &moments[2]->vertices}});
    return timings;
}

void AnimatedMeshAnimator::Status(EStatus status) {
    if (status == status_) return;
    // Listeners before the change still find the old status, those after it the new one. Setting
    // the same status again calls neither, so Animate can set Playing in each frame.
    onStatusBeforeChange();
    status_ = status;
    onStatusAfterChange();
}

void AnimatedMeshAnimator::Texture(Ref<engine::Texture> texture) {
    texture_ = std::move(texture);
    if (!texture_) return;
    // The order counts: Shadow writes to material 1, the second of these.
    if (renderer().materials.empty())
        for (const char* name : {"FoldClothOutline", "FoldClothTexture"})
            renderer().materials.push_back(
                Utilities::LoadByRelativePath<Material>(fmt::format("Materials/FoldCloth/{}.mat", name)));
    for (const int part : {0, 1}) renderer().material(part).Set("_MainTex", texture_);
}

// --- Playing

void AnimatedMeshAnimator::Play() {
    if (!texture_ || loop == 0 || status_ != None) return;
    if (!animatedMesh_) animatedMesh_ = FoldClothMeshes()[0]->Copy();
    renderer().mesh = animatedMesh_;
    Status(BeginPlay);
    curTime_ = progress_ = 0;
    Shadow(0, 0);
    Restart(playing_, Animate());
}

Routine AnimatedMeshAnimator::Animate() {
    for (int count = 0; loop == -1 || count < loop; count++) {
        while (true) {
            while (status_ == Pausing) co_await NextFrame();
            progress_ = duration > 0 ? std::min(curTime_ / duration, 1.0f) : 1;
            ShowAt(progress_);
            Status(Playing);
            co_await NextFrame();
            // Checked after showing, so that the last frame is seen: with a duration of 1 and
            // steps of 0.4 the parts are 0, 0.4, 0.8 and 1.
            if (curTime_ >= duration) break;
            curTime_ += Clock::Delta();
        }
        curTime_ = 0;
    }
    Status(Complete);
    Status(None);
}

void AnimatedMeshAnimator::ShowAt(float part) {
    constexpr float folded = 0.6f;
    // At 0.8, halfway from 0.6 to 1, the top of the shadow is midway between shadowBottom and
    // shadowTop.
    if (part > folded)
        Shadow(std::lerp(shadowBottom, shadowTop, (part - folded) / (1 - folded)), shadowBottom);

    const auto range = FrameTimings().FindRange(part);
    if (!range) return;
    if (range->exact) {
        animatedMesh_->vertices = *range->exact->vertices;
        return;
    }
    const SearchNode &from = *range->min, &to = *range->max;
    // For 0.75, between the key frames 0.5 and 1, this is 0.5. The blend below goes by index, so
    // the three meshes need equally many vertices in the same order.
    const float way = (part - from.frameTiming) / (to.frameTiming - from.frameTiming);
    for (size_t i = 0; i < animatedMesh_->vertices.size(); i++)
        animatedMesh_->vertices[i] = glm::mix((*from.vertices)[i], (*to.vertices)[i], way);
}

void AnimatedMeshAnimator::Shadow(float top, float bottom) {
    renderer().material(1).Set("_ShadowTop", top);
    renderer().material(1).Set("_ShadowBottom", bottom);
}

void AnimatedMeshAnimator::Pause() {
    if (status_ == Playing) Status(Pausing);
}
void AnimatedMeshAnimator::Resume() {
    if (status_ == Pausing) Status(Playing);
}

void AnimatedMeshAnimator::Stop() {
    Status(StopPlay);
    playing_.Stop();
    curTime_ = progress_ = 0;
    SetFoldState(0);
    Status(None);
}

void AnimatedMeshAnimator::SetFoldState(int index) {
    renderer().mesh = FoldClothMeshes()[std::clamp(index, 0, 2)];
    // Without a texture the materials may not have been loaded yet, and Shadow needs the second
    // one.
    if (texture_) Shadow(index == 2 ? shadowTop : 0, index == 2 ? shadowBottom : 0);
}

void AnimatedMeshAnimator::OnEnable() {
    // curTime_ outlives the routine, so the fold goes on from where it was.
    if (status_ == Playing || status_ == Pausing) Restart(playing_, Animate());
}

}  // namespace game::Characters
