// A pair of shoes that lies in a room shows the pictures that a person would wear.
#pragma once

#include "game/characters/people/deployer.h"

namespace game::Characters {

class ShoesDeployer final : public Deployer {
 public:
    explicit ShoesDeployer(DeployersGenerator& generator);

    int ShoesIndex() const { return shoesIndex_; }

 private:
    int shoesIndex_ = 0;
};

}  // namespace game::Characters
