// A dress or suit that lies in a room: folded, but flat on a dummy and while it is carried.
#pragma once

#include "game/characters/people/deployer.h"

namespace game::Characters {

class SuitDeployer final : public Deployer {
 public:
    explicit SuitDeployer(DeployersGenerator& generator);

    int SuitIndex() const { return suitIndex_; }
    // Takes the look of that suit, or of that painted dress.
    void SuitInit(int index, bool onNpc);
    // Lies it on a dummy?
    bool isOnModel() const;
    // Can fingers feel it?
    void ColliderShowNHide(bool isPolyShow);

 private:
    int suitIndex_ = 0;
};

}  // namespace game::Characters
