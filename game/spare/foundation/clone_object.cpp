/*
 * Makes a copy of a template at this object's place and moves, scales and turns it towards an aim.
 * Clone notes where the copy began, and DestroyClone uses that for the way back. The tweens of
 * both share one id, so that either flight can be stopped as a whole.
 */
#include "game/spare/foundation/clone_object.h"

#include "engine/base/log.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"

namespace game {

COMPONENT(CloneObject, "CloneObject");

SceneObject* CloneObject::Clone(SceneObject* parent, Vec3 worldPosition, std::function<void()> callback) {
    SceneObject* copy = target->Make(parent);
    clone = copy;
    if (!copy) return nullptr;
    copy->worldPosition(object().worldPosition());
    const auto turn = [&](const std::vector<std::string>& paths, bool on) {
        for (const std::string& path : paths) {
            if (SceneObject* part = copy->FindPath(path)) {
                part->active(on);
            } else {
                LogError("{} has no {}", copy->path(), path);
            }
        }
    };
    // The hide list comes second, so a path in both lists ends up off.
    turn(displayList, true);
    turn(hideList, false);

    // Read once the copy is in place, so the way back leads here even if this object has moved
    // since.
    m_OriginalPosition = copy->worldPosition();
    m_OriginalScale = copy->localScale();
    m_OriginalAngle = copy->localRotation();
    // From (1, 0, 0) to (5, 0, 0) with offset (0, 1, 0) the way is (4, 1, 0), and the copy rests
    // at (5, 1, 0).
    const Vec3 way = worldPosition - m_OriginalPosition + offset;
    MoveBy(copy, way, cloneDuration, In::World).Id(tweenId()).OnComplete(std::move(callback));
    ScaleTo(copy, scale, cloneDuration).Id(tweenId());
    RotateTo(copy, angle, cloneDuration).Id(tweenId());
    return copy;
}

void CloneObject::DestroyClone(bool reverseBack, std::function<void()> callback) {
    // Has to come before the new tweens, which carry the same id and would be stopped too.
    KillTweens(tweenId());
    const auto end = [this, callback = std::move(callback)] {
        Destroy(clone);
        clone = nullptr;
        if (callback) callback();
    };
    if (!reverseBack) return end();
    MoveTo(clone, m_OriginalPosition, destroyDuration, In::World).Id(tweenId()).Owner(this).OnComplete(end);
    ScaleTo(clone, m_OriginalScale, destroyDuration).Id(tweenId());
    RotateTo(clone, m_OriginalAngle, destroyDuration).Id(tweenId());
}

}  // namespace game
