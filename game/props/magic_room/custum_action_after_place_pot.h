// The magic pot. A tube that is poured or dropped into it colours its water, and each further one is mixed
// in: then a new tube of that colour rises, and lands on the table. The clear tube makes the water plain
// again. Whatever else falls in comes out again, or was tasty.
#pragma once

#include <string>
#include <vector>

#include "engine/drawing/particle_system.h"
#include "engine/drawing/sprite_renderer.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class CustumActionSkinColorTube;

class CustumActionAfterPlacePot final : public Component,
                                        public ICustomActionContact,
                                        public ICustomActionAfterPlace {
 public:
    // Seconds until the water has its new colour, and for how many a tube is poured before that begins.
    float mixDuration = 1, contactMaxTime = 1;
    // Its mouth, seen from its main slot.
    Vec2 offset{0, 0};
    // The varieties that it swallows, and those that it leaves alone.
    std::vector<std::string> noSpitObj, unresponsiveObj;
    // How far from the pot lands what it spits out, from the least to the greatest.
    Vec2 RandmX{0, 0}, RandmY{0, 0};
    // Where on the table, seen from its middle, new tubes land.
    Vec2 randomX{0, 0};
    Ref<SandboxSlot> tableTf;
    // Where they come from, and how high they rise.
    Ref<SceneObject> containerTF, tubeCreatedPos;
    // Where the spoon stands.
    Ref<SandboxSlot> spoonSlot;
    Ref<SceneObject> soundsTF, createParticle;
    std::string succSoundEventName, failSoundEventName;
    // The water, and all that has its colour.
    Ref<SpriteRenderer> waterSR;
    std::vector<Ref<SpriteRenderer>> lightSprite2Ds;
    std::vector<Ref<ParticleSystem>> parSystems;

    FIELDS(mixDuration, contactMaxTime, offset, noSpitObj, unresponsiveObj, RandmX, RandmY, randomX, tableTf,
           containerTF, tubeCreatedPos, spoonSlot, soundsTF, createParticle, succSoundEventName,
           failSoundEventName, waterSR, lightSprite2Ds, parSystems, SetParticleAlive)

    // For the scene: do bubbles and sparkles go on?
    void SetParticleAlive(bool setAlive);

    void OnFirstFrame() override { potColor_ = waterSR->color; }

    // A tube is held over it, something falls in, and something is carried away.
    HEARS(EnterCustomActionContact)
    HEARS(StartCustomActionContact)
    HEARS(EndCustomActionContact)
    // The spoon stands in it.
    HEARS(StartCustomActionAfterPlace)

 private:
    Routine Pour(Ref<SandboxObject> tube);
    Routine Take(Ref<SandboxObject> thing);
    Routine SpitOut(Ref<SandboxObject> thing, Vec2 place);
    // Colours the water like what is in a tube.
    void MixPotColor(const CustumActionSkinColorTube& tube);
    Routine MixIn(Color color, bool isFirstMixedColor);
    void ShowWater(Color color);
    Routine CreateTube(Color color);

    Ref<SandboxObject> curTube_;
    // Tubes that are falling in.
    int dropTubeCount_ = 0;
    // Seconds for which the tube has been poured.
    float contactCountTime_ = 0;
    RoutineHandle pouring_, mixing_;
    // What the water has, or soon will have.
    Color potColor_;
    // Is it plain? Then the next tube's colour is taken as it is, which is no mixture yet.
    bool isRevertWater_ = true;
};

}  // namespace game::Sandbox
