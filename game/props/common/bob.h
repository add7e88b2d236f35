// What hovers, like a broom or a carpet: a part of it goes up and down until it comes back to rest.
#pragma once

#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"

namespace game::Sandbox {

using namespace engine;

class Bob : public Component {
 public:
    // The part that goes up and down.
    Ref<SceneObject> aniTrans;
    // How high it goes, seen from its parent, and how many seconds it takes.
    float endPosY = 0, dur = 1;
    Ref<Curve> easeCurve = GentleCurve();

    FIELDS(aniTrans, endPosY, dur, easeCurve)

    bool isBobbing() const { return isBobbing_; }
    void Rise();
    void ComeToRest();

 private:
    // The way up and down, or the one back to rest.
    Tween tween_;
    bool isBobbing_ = false;
    float startPosY_ = 0;
};

}  // namespace game::Sandbox
