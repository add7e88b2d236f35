// Where the parts of a person are that others look for.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace game::Characters {

using namespace engine;

class NpcTFMgr final : public Component {
 public:
    // The slots for curlers, suit and shoes, and where the hair is.
    Ref<SceneObject> hairTF, hairroll, suit, shoes;
    // Draws the lower lip.
    Ref<SceneObject> mouthX;
    // What the person wears and holds.
    Ref<SceneObject> allItems;
    // Effects on the whole body, on the hair and on the clothes appear here.
    Ref<SceneObject> beChildPar, particleHair, particleCloth;

    FIELDS(hairTF, hairroll, suit, shoes, mouthX, allItems, beChildPar, particleHair, particleCloth)
};

}  // namespace game::Characters
