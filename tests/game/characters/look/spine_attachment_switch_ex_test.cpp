/*
 * Swaps pictures and materials in the slots of a skeleton and reads the result back from the
 * skeleton itself. A change is kept by slot name, so it can be taken back, and it outlives the
 * replacement of the skeleton data. Materials of their own come to changed slots when somebody
 * asks for them; the others go on sharing the source material.
 */
#include "game/characters/look/spine_attachment_switch_ex.h"

#include "engine/base/log.h"
#include "engine/skeleton/skeleton_body.h"
#include "game/characters/look/cloth_manager.h"
#include "tests/game/characters/people_fixture.h"

using namespace game::Characters;

class Pictures : public PeopleFixture {
 protected:
    Pictures() {
        SceneObject& object = *SceneObject::Create("Somebody");
        body = object.Add<SkeletonBody>();
        body->data(Resources::Load<SkeletonData>("Spines/Npc/Npc_SkeletonData"));
        change = object.Add<SpineAttachmentSwitchEx>();
    }

    // The slot must exist and show something, since neither result is checked for null.
    const Sprite* Seen(std::string_view slot) const {
        return body->skeleton().ShownBy(*body->skeleton().FindSlot(slot))->picture.get();
    }

    // Initialised after the base constructor has opened the package, so the path can already be
    // resolved.
    const Ref<Sprite> hair = ClothManager::FindPicture("Spines/Npc/images/hair/faD/cloth001_faD.dyn");
    Ref<SkeletonBody> body;
    Ref<SpineAttachmentSwitchEx> change;
};

TEST_F(Pictures, ComeAndGo) {
    const Sprite* own = Seen("torso");
    change->ChangeTexture("torso", hair);
    change->ChangeTexture("wheel", hair);  // no such slot
    EXPECT_EQ(Seen("torso"), hair.get());
    change->ChangeTexture("torso", nullptr);
    EXPECT_EQ(Seen("torso"), own);
    // Nothing in place of what was never changed is nothing to be seen.
    change->ChangeTexture("neck", nullptr);
    EXPECT_EQ(Seen("neck")->name, "none");
}

TEST_F(Pictures, StayOnAnotherSkeleton) {
    change->ChangeTexture("faD", hair);
    change->TryGetMaterialBySlotName("faD")->Set("_Hue", 30);
    // New data brings new slots, so they are looked up again below instead of being kept from
    // before.
    body->data(Resources::Load<SkeletonData>("Spines/Npc/Mermaid_SkeletonData"));
    EXPECT_EQ(Seen("faD"), hair.get());
    EXPECT_EQ(body->skeleton().FindSlot("faD")->material->GetFloat("_Hue"), 30);
}

TEST_F(Pictures, HaveColoursOfTheirOwn) {
    // A slot whose picture was not changed has no material to give out.
    EXPECT_FALSE(change->TryGetMaterialBySlotName("faD"));
    for (const char* slot : {"faD", "faL", "body", "legL"}) change->ChangeTexture(slot, hair);
    EXPECT_EQ(change->TryGetMaterialBySlotName("faD"), change->TryGetMaterialBySlotName("faL"));
    EXPECT_NE(change->TryGetMaterialBySlotName("faD"), change->TryGetMaterialBySlotName("body"));
    // Nobody asked for a colour there: it can be drawn at once with others.
    EXPECT_NE(body->skeleton().FindSlot("legL")->material, body->skeleton().FindSlot("body")->material);
    EXPECT_EQ(body->skeleton().FindSlot("thighL")->material.get(), &change->sourceMaterialInstance());
}
