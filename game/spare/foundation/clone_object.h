// Lets a copy fly out of the place where an object stands, and takes it back.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/template.h"

namespace game {

using namespace engine;

class CloneObject final : public Component {
 public:
    // What the copy is made from.
    Ref<Template> target;
    // The copy, while there is one.
    Ref<SceneObject> clone;
    // What is on and off in the copy, as paths below it.
    std::vector<std::string> displayList, hideList;
    float cloneDuration = 0.2f, destroyDuration = 0.2f;
    // How far beside its aim the copy comes to rest, how large, and how it is turned.
    Vec3 offset{0, 0, 0};
    Vec2 scale{1, 1};
    float angle = 0;

    FIELDS(target, displayList, hideList, cloneDuration, destroyDuration, offset, scale, angle)

    // Sends a copy to a point of the world. The callback hears when it is there.
    SceneObject* Clone(SceneObject* parent, Vec3 worldPosition, std::function<void()> callback = {});
    // Takes it back, or just away. The callback hears when it is gone.
    void DestroyClone(bool reverseBack, std::function<void()> callback = {});

 private:
    // Names the tweens of this one's copy.
    std::string tweenId() const { return std::to_string(id()) + "[CloneObject]"; }

    // Where the copy began.
    Vec3 m_OriginalPosition{0, 0, 0};
    Vec2 m_OriginalScale{1, 1};
    float m_OriginalAngle = 0;
};

}  // namespace game
