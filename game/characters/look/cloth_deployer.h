// Dresses a person: clothes, shoes, hair, beard, and what shape the face has.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/drawing/sprite.h"
#include "engine/scene/scene_object.h"
#include "game/characters/look/cloth_manager.h"
#include "game/characters/people/deployer.h"
#include "game/data/config_table.h"

namespace engine {
class SkeletonRenderer;
}

namespace game {
struct DoodlingDataInfo;
}

namespace game::Characters {

class ClothDeployer final : public Deployer {
 public:
    explicit ClothDeployer(DeployersGenerator& generator);

    // How the person looks at first. A missing row is logged, and reads as an empty one.
    const rows::DressOutfit& npcConfig() const { return *npcConfig_; }

    // --- How the person looks now

    int suitIndex() const { return suitIndex_; }
    int shoesIndex() const { return shoesIndex_; }
    int beardIndex() const { return beardIndex_; }
    int hairIndex() const { return hairIndex_; }
    int hairMatIndex() const { return hairMatIndex_; }
    // Is the suit a painted one, and suitIndex() its design?
    bool diySuit() const { return diySuit_; }
    bool isMermaid = false;

    // --- canSerialize: the child did it, so that it is kept

    void ChangeFace(int faceIndex);
    void ChangeHead(bool is2Male);
    void ChangeBeard(int beardIndex);
    void ChangeHair(int hairIndex, bool canSerialize);
    void ChangeMultiHairColor(int index, bool canSerialize);
    void ChangeShoes(int shoesIndex);
    void ChangeNecklace(int necklaceIndex);
    void ChangeCloth(int suitIndex, bool diy);
    // The same, a picture each frame: for many people at once.
    void ChangeClothInList(int suitIndex);
    // Some clothes fall in another way when somebody sits.
    void SitStandChange(bool changedBySitting);

    // Is everything put on?
    bool isClothInitCompleted() const { return isClothInitCompleted_; }
    // Makes the person flat, and takes what they hold out of sight: while they are set up, or not there. What
    // they wear is inactive until then, so that who looks for it now has to look again later.
    void HideInList();
    // Shows them again.
    void SetActiveInList();

    void Begin() override;

 protected:
    Routine InitAfterSpineChangeInit() override;

 private:
    // The person's root, and what draws them.
    SceneObject& person() const;
    SceneObject& spineLayer() const;
    void Save() const;
    void MoveHeldThings(bool away);
    // Answers the pictures that there are.
    std::vector<Ref<Sprite>> ChangePart(std::string_view part, ClothManager::Slots partSlots, int partIndex);
    // Tells the shader of the dye where each corner of a part of the hair lies in all of it.
    void UpdateUV8(SkeletonRenderer& partsRenderer) const;
    void ChangeEffects();
    void MermaidCheck();
    void ChangeClothDiy(const DoodlingDataInfo& design);
    Routine PutOnSlowly(int suitIndex);
    void ShowSuit(std::string_view slot, bool isSitting);

    std::shared_ptr<const rows::DressOutfit> npcConfig_;
    int suitIndex_ = 0, shoesIndex_ = 0, beardIndex_ = 0, hairIndex_ = 0, hairMatIndex_ = 0;
    RoutineHandle changingInList_;
    bool diySuit_ = false, isClothInitCompleted_ = false;
    // What draws the hair, and what it covers while nothing moves; nothing when a single picture is all of
    // it.
    std::vector<Ref<SkeletonRenderer>> hairPartsRenderers_;
    std::optional<Rect> hairBounds_;
};

}  // namespace game::Characters
