// A tube of colour. Tilted over a head, it colours the skin; the clear one gives back one's own colour. What
// is in it is found again tomorrow.
#pragma once

#include <string>

#include "engine/drawing/particle_system.h"
#include "game/props/common/drink_data.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/i_object_serializable.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

// Stands on the tube's root, beside its DrinkData.
class CustumActionSkinColorTube final : public Component,
                                        public ICustomActionDrag,
                                        public ICustomActionContact,
                                        public IObjectSerializable {
 public:
    // What glitters around it at rest, after how many seconds, and what is heard of that.
    Ref<SceneObject> particleRoot;
    float delayTime = 0;
    std::string parStartSoundEventName, parStopSoundEventName;
    // What drips out of it.
    Ref<ParticleSystem> particleSystem;
    Ref<SceneObject> soundsTF;
    // Seconds until it is tilted.
    float tubeTweenDur = 0.25f;
    // Is it the clear one?
    bool isRevertTube = false;

    FIELDS(particleRoot, delayTime, parStartSoundEventName, parStopSoundEventName, particleSystem, soundsTF,
           tubeTweenDur, isRevertTube, StartPartical, StopPartical)

    // Black until it has one: that of its number in Config/P007ColorMix.
    Color tubeSkinColor() const { return tubeSkinColor_; }
    void ChangeLiquidColor(Color color);
    // It was mixed in the pot, and has no colour of its own.
    void BecomeMixed(Color color);

    // Tilts it as if to pour, or back to how it is carried, or upright.
    void DoTubeTween(bool isDumping, bool zeroAngle = false);
    // The same after it has poured, wherever it is then.
    void TiltBack();

    // For the scene.
    void StartPartical();
    void StopPartical();

    void OnCreate() override;
    void StartCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) override {
        isDragging_ = true;
    }
    void EndCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) override {
        isDragging_ = false;
        // It is on its way to an upright rest.
        tubeTween_.Kill();
    }
    HEARS(EnterCustomActionContact)
    HEARS(EndCustomActionContact)

    void Serialize() override;
    void Deserialize() override;

 private:
    std::string KeyOf(std::string_view value) const;

    Color tubeSkinColor_{0, 0, 0, 1}, initColor_{0, 0, 0, 0};
    bool isOriginalTube_ = true, isDragging_ = false;
    Tween tubeTween_;
    RoutineHandle showing_;
};

}  // namespace game::Sandbox
