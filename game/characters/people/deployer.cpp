#include "game/characters/people/deployer.h"

#include "engine/animation/animator.h"
#include "game/characters/look/spine_attachment_switch_ex.h"
#include "game/characters/people/deployers_generator.h"

namespace game::Characters {

Deployer::Deployer(DeployersGenerator& generator) : generator_(generator) {}

Animator& Deployer::animator() const { return generator().Need<Animator>(); }
SpineAttachmentSwitchEx& Deployer::spineChange() const { return generator().Need<SpineAttachmentSwitchEx>(); }

std::string Deployer::Describe() const {
    return generator_ ? "a deployer of " + generator_->Describe() : "a deployer";
}

Routine Deployer::InitAfterSpineChangeInit() {
    co_await NextFrame();
    co_await NextFrame();
}

}  // namespace game::Characters
