// A dress or suit that lies in a room: it folds itself up, and is flat on who wears it, on a rail and while
// it is carried.
#pragma once

#include <optional>

#include "game/characters/people/deployer.h"

namespace game::Characters {

class SuitDeployer final : public Deployer {
 public:
    explicit SuitDeployer(DeployersGenerator& generator);

    int SuitIndex() const { return suitIndex_; }
    // Takes the look of that suit, or of that painted dress.
    void SuitInit(int index, bool onNpc);
    // Can fingers feel it?
    void ColliderShowNHide(bool isPolyShow);

    void OnUpdate() override;

 private:
    void ShowSuit() const;
    // One that the child painted.
    void ShowPaintedDress() const;
    bool ShouldBeFlat() const;
    // By a dummy or a person.
    bool isWorn() const;
    // Nothing while it isn't on a rail.
    std::optional<float> HangsLower() const;
    void Lie(bool flat, bool atOnce);
    // Shows the flat pictures so much lower. Fingers feel them there, too, while nothing is folded.
    void Lower(float by);

    // Shows all of it so much smaller, around its foot.
    void Shrink(float scale);

    int suitIndex_ = 0;
    bool isFlat_ = true;
    float lowered_ = 0, scale_ = 1;
};

}  // namespace game::Characters
