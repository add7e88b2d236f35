// What is seen and heard where a pen paints: crumbs of crayon, sparks, a scratch. Some follow the finger,
// others burst once where it came down.
#pragma once

#include <string>

#include "engine/scene/scene_object.h"
#include "game/data/table_rows.h"

namespace game {

using namespace engine;

class PenEffect {
 public:
    // That of a kind of pens.
    void SetTypeEffect(const rows::PenTypeTemplate& type);

    // By points of the world. Particles of an object called "Paint" have the pen's colour.
    void Begin(Vec2 point, Color paint);
    void Follow(Vec2 point) const;
    void End();

 private:
    bool isBurst() const { return type_.ParticleType == 1; }

    rows::PenTypeTemplate type_;
    Ref<SceneObject> drawParticle;
};

}  // namespace game
