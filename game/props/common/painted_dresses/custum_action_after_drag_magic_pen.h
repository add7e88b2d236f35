// A pen that leads to the painting page: held against the wand mat it begins a new dress, held against a
// painted one it paints on.
#pragma once

#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

using namespace engine;

class CustumActionAfterDragMagicPen final : public Component,
                                            public ICustomActionDrag,
                                            public ICustomActionContact {
 public:
    // Sparkles for as long as the pen touches something that it can change.
    std::string collisionParticleRoot;

    FIELDS(collisionParticleRoot)

    HEARS(EnterCustomActionContact)
    HEARS(EndCustomActionContact)

    void OnFrame() override;

 private:
    void Sparkle(const SandboxObject& target);
    void Cast();

    Ref<SandboxSlot> touched_;
    Ref<SceneObject> _curPar;
    float _castDuration = 0;
    // It casts once only: the page goes then.
    bool _magicSuccess = false;
};

}  // namespace game::Sandbox
