#include "game/characters/people/skeleton_change.h"

#include "engine/geometry/collider.h"
#include "engine/skeleton/skeleton_body.h"
#include "game/characters/look/cloth_deployer.h"
#include "game/characters/look/npc_tf_mgr.h"
#include "game/characters/look/scaled_bone_follower.h"
#include "game/characters/people/deployers_generator.h"
#include "game/characters/people/npc_manager.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sound/sound_manager.h"

namespace game::Characters {

void SkeletonChange::PlayPar(std::string_view name) const {
    SceneObject& body = *manager_.object().Get<NpcTFMgr>()->beChildPar;
    Function::PlayParticleOnSandObject(fmt::format("Particles/Prefabs/P007Magic/P007_{}.prefab", name), body,
                                       999);
}

void SkeletonChange::PlayMagic(std::string_view name) const {
    SoundManager::PlaySound("P007Magic_Magictransform", &manager_.sandboxObject().soundTransform());
    PlayPar(name);
}

void SkeletonChange::Save() const {
    Sandbox::SandboxObjectManager::SerializeObjectAndBehaviour(manager_.sandboxObject(), false, false);
}

// --- Grown up or not

void SkeletonChange::ChangeAdult(bool isChild2Adult, bool serialize) {
    if (serialize) {
        if (manager_.isAdult() == isChild2Adult) return PlayPar("MagicBuling");
        PlayMagic("BeChild");
    }
    TakeBody(isChild2Adult);
    if (serialize) Save();
}

void SkeletonChange::TakeBody(bool adult) const {
    const SceneObject &person = manager_.sandboxObject().object(), &main = manager_.object();
    // A child's body is small, and its head nearly as large as any.
    const Vec2 usual(0.7f), body = adult ? usual : Vec2(0.455f, 0.42f), head = adult ? usual : usual * 0.88f;
    const Vec2 lower(0, adult ? 0 : -1);
    const auto follow = [&](const char* name, Vec2 scale, Vec2 offset = {0, 0}) {
        auto& follower = *person.FindBelow(name)->Get<ScaledBoneFollower>();
        follower.tarnLocalScale = scale;
        follower.tarnOffset = offset;
    };
    for (const char* bone : {"HandL", "HandR", "wingBone", "AdultMouth"}) follow(bone, body);
    for (const char* bone : {"ItemsOnFace", "hatBone"}) follow(bone, head, lower);
    follow("xiongBone", head);

    main.FindPath("SpineLayers/bodyPart")->localScale(adult ? Vec2(1) : Vec2(0.65f, 0.6f));
    SceneObject& others = *main.FindPath("SpineLayers/otherPart");
    others.localScale(adult ? Vec2(1) : Vec2(0.88f));
    others.localPosition(adult ? Vec2(0) : Vec2(0, -0.88f));

    auto& box = *main.Get<BoxCollider>();
    box.offset(adult ? Vec2(0, 1.75f) : Vec2(0, 1.2f));
    box.size(adult ? Vec2(1.77f, 3.55f) : Vec2(1.66f, 2.45f));
    manager_.sandboxObject().RefreshMainSlotInitialData();
    manager_.generator().isAdult = adult;

    const NpcTFMgr& parts = *main.Get<NpcTFMgr>();
    parts.beChildPar->localScale(Vec2(adult ? 1.7857143f : 1.4285715f));
    auto& hair = *parts.particleHair->Get<BoxCollider>();
    hair.offset(adult ? Vec2(0.8905457f, -0.01746163f) : Vec2(-0.602734f, -0.01746166f));
    hair.size(adult ? Vec2(1.908008f, 1.873085f) : Vec2(1.784304f, 1.873085f));
    parts.particleCloth->Get<BoxCollider>()->offset({adult ? -0.7961833f : -2.224755f, 0.04708076f});
}

// --- Mermaids

void SkeletonChange::ChangeMermaid(bool isMermaid2Human, bool serialize) {
    if (isChanging()) return;
    const ClothDeployer& cloth = *manager_.generator().clothDeployer();
    if (serialize && cloth.isMermaid != isMermaid2Human) return PlayPar("MagicBuling");
}

}  // namespace game::Characters
