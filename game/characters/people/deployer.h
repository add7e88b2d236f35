// One side of a person, or of what people wear: clothes, a face, the shape of a hat. Its DeployersGenerator
// makes and owns it.
#pragma once

#include "engine/base/ref.h"
#include "engine/motion/routine.h"

namespace engine {
class Animator;
}

namespace game::Characters {

using namespace engine;

class DeployersGenerator;
class SpineAttachmentSwitchEx;

class Deployer : public Object {
 public:
    explicit Deployer(DeployersGenerator& generator);

    // Fails when it is gone.
    DeployersGenerator& generator() const { return *generator_; }
    // Those on the generator's object.
    Animator& animator() const;
    SpineAttachmentSwitchEx& spineChange() const;

    // Once, when the generator has it. What takes time is started here, not in the constructor.
    virtual void Begin() {}
    // Each frame.
    virtual void OnUpdate() {}

    std::string Describe() const override;

 protected:
    // The first part of every set-up: whoever made the object has two frames to change it.
    virtual Routine InitAfterSpineChangeInit();

 private:
    const Ref<DeployersGenerator> generator_;
};

}  // namespace game::Characters
