// What makes somebody a person: it answers for them in the sandbox, keeps how they look, and lets them
// breathe.
#pragma once

#include <string>
#include <string_view>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "game/characters/people/skeleton_change.h"
#include "game/sandbox/objects/i_object_serializable.h"
#include "game/sandbox/objects/interfaces.h"

namespace game::Sandbox {
class SandboxObject;
}  // namespace game::Sandbox

namespace game::Characters {

class DeployersGenerator;

class NpcManager final : public Component, public Sandbox::IObjectSerializable, public Sandbox::IPerson {
 public:
    // Turns them into a child, a mermaid, and back.
    SkeletonChange sc{*this};
    // Is their suit a painted one? And which number has it?
    bool isDiyDress = false;
    int diyIndex = 0;

    DeployersGenerator& generator() const;
    Sandbox::SandboxObject& sandboxObject() const;

    // Grows and shrinks a little, without end.
    void DOPlayBreathing();

    // How they look, in the record.
    void Serialize() override;
    void Deserialize() override;

    bool isAdult() const override;
    bool isReady() const override;
    void Landed() override;
    void CameFromList() override;
    void Mask(MaskMode interaction) override;

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

 private:
    Routine Restore();
    // Where the record has a part of the looks.
    std::string KeyOf(std::string_view part) const;

    Tween breathTween_;
    // Has the record looks that the person does not have yet?
    bool isToBeRestored_ = false;
    RoutineHandle restoring_;
};

}  // namespace game::Characters
