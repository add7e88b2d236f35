// A tool changes how somebody looks while it is carried over them: lipstick, dye, remover, comb. Where it is
// let go, it only falls.
#pragma once

#include "engine/base/event.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"

namespace game::Characters {
class AnimatorDeployer;
class DeployersGenerator;
}  // namespace game::Characters

namespace game::Sandbox {

class SandboxBehaviourErase final : public SandboxBehaviour {
 public:
    // Lips, skin or hair got another colour by this tool, there.
    static inline Event<SandboxObject&, SandboxSlot&> onColored;

    bool Filt() const override;
    bool IsEnabled() const override;
    bool Overlap() const override;

 protected:
    void OnEnter(const BehaviourArgs* args) override;
    void OnStart(const BehaviourArgs* args) override;
    void OnEnd() override;

 private:
    // Each answers whether it changed anything: only then there are sounds and sparks.
    bool PaintLips();
    bool Wipe();
    bool RemoveMakeup();
    bool ColorSkin();
    // Nobody who is only passed gets other hair.
    Routine DyeSoon();
    void Dye();
    void Comb();

    // Is there a lipstick that the person was not born with?
    bool HasForeignLipstick() const;
    void CleanLips();
    // What is painted on the face, or lies on it.
    void TakeOffFace();
    // Gives back the skin that the person was born with. False when they have it.
    bool CleanSkin();
    void UseUpTissue();
    // Where it was cleaned, or got wet.
    void Bubble() const;
    void Sparkle(std::string_view at) const;
    void Sound(std::string_view name) const;
    // It begins at one head and may end at another.
    void CombSound(std::string_view name) const;

    const Characters::DeployersGenerator& person() const;
    Characters::AnimatorDeployer& face() const;

    // Statistics hear of each pair once for each time that the tool is picked up.
    void TellDressup() const;
    void TellInteract() const;
    bool wasTold() const { return dragIndex_ == giver().dragIndex; }

    int dragIndex_ = -1;
    RoutineHandle dyeing_;
};

}  // namespace game::Sandbox
