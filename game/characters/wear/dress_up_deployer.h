// What is worn on the head, in the face and on the back lies in the rooms as a thing of its own: it looks
// like the picture of its name, and stands on its lower edge.
#pragma once

#include <string>
#include <string_view>

#include "engine/drawing/sprite_renderer.h"
#include "game/characters/people/deployer.h"

namespace game::Characters {

// A thing to wear has below its "Main" an object "PivotOffset", in that "Parts", and there the pictures.
// Whoever wears it has it where it was drawn on a person.
class DressUpDeployer : public Deployer {
 public:
    // order: where its picture lies between the parts of a person.
    DressUpDeployer(DeployersGenerator& generator, int order);

    // How far it was moved to stand on its lower edge, without what its template adds.
    Vec2 PivotOffset() const;
    // Moves the pictures to where they are worn, or back to where they lie.
    void Wear(bool worn, float seconds);

 protected:
    explicit DressUpDeployer(DeployersGenerator& generator) : Deployer(generator) {}

    // Shows the picture that is called like the thing. False when there is none.
    bool Show(std::string_view object, std::string_view suffix, int order);
    // When all pictures are there.
    void Fit();
    SceneObject& Below(std::string_view name) const;
    // "HeadWear12"
    const std::string& name() const;
};

class WingsDeployer final : public DressUpDeployer {
 public:
    explicit WingsDeployer(DeployersGenerator& generator);
    void OnUpdate() override;
};
class FaceWearDeployer final : public DressUpDeployer {
 public:
    explicit FaceWearDeployer(DeployersGenerator& generator);
};
class FacePaintingDeployer final : public DressUpDeployer {
 public:
    explicit FacePaintingDeployer(DeployersGenerator& generator);
};
// A hat may have a second picture, of what lies behind the head.
class HeadWearDeployer final : public DressUpDeployer {
 public:
    explicit HeadWearDeployer(DeployersGenerator& generator);
};
// Masks bring their own pictures: the packet, and what is in it.
class MaskDeployer final : public DressUpDeployer {
 public:
    explicit MaskDeployer(DeployersGenerator& generator) : DressUpDeployer(generator) { Fit(); }
};

}  // namespace game::Characters
