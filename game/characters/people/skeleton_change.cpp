#include "game/characters/people/skeleton_change.h"

#include "engine/base/log.h"
#include "engine/geometry/collider.h"
#include "engine/skeleton/skeleton_body.h"
#include "game/characters/look/cloth_deployer.h"
#include "game/characters/look/npc_tf_mgr.h"
#include "game/characters/look/scaled_bone_follower.h"
#include "game/characters/people/deployers_generator.h"
#include "game/characters/people/npc_manager.h"
#include "game/frame/helpers/utilities.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/behaviours/lasting_behaviour.h"
#include "game/sandbox/behaviours/sandbox_behaviour_hold.h"
#include "game/sandbox/behaviours/sandbox_behaviour_sit.h"
#include "game/sandbox/behaviours/sandbox_behaviour_sleep.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/records/sandbox_object_data.h"
#include "game/sound/sound_manager.h"

namespace game::Characters {

void SkeletonChange::PlayPar(std::string_view name) const {
    SceneObject& body = *manager_.Need<NpcTFMgr>().beChildPar;
    Function::PlayParticleOnSandObject(fmt::format("Particles/Prefabs/P007Magic/P007_{}.prefab", name), body,
                                       999);
}

void SkeletonChange::PlayMagic(std::string_view name) const {
    SoundManager::PlaySound("P007Magic_Magictransform", &manager_.sandboxObject().soundTransform());
    PlayPar(name);
}

void SkeletonChange::Save() const { manager_.sandboxObject().Save(); }

// --- Grown up or not

namespace {

bool Sits(const Sandbox::SandboxObject& person) {
    return dynamic_cast<const Sandbox::SandboxBehaviourSit*>(person.currentBehaviour.get());
}

// How the body lies on what carries it.
Vec2 RestOf(const Sandbox::SandboxObject& person) {
    const Sandbox::SandboxBehaviour* rest = person.currentBehaviour.get();
    const Sandbox::SandboxObjectConfigs& configs = person.configs;
    if (const auto* seat = dynamic_cast<const Sandbox::SandboxBehaviourSit*>(rest))
        return seat->OwnOffset(configs.sit.sitOffset);
    if (const auto* bed = dynamic_cast<const Sandbox::SandboxBehaviourSleep*>(rest))
        return bed->OwnOffset(configs.sleep.sleepOffset);
    if (dynamic_cast<const Sandbox::SandboxBehaviourHold*>(rest)) return configs.hold.holdOffset;
    return {0, 0};
}

}  // namespace

void SkeletonChange::ChangeAdult(bool isChild2Adult, bool serialize) {
    if (serialize) {
        if (manager_.isAdult() == isChild2Adult) return PlayPar("MagicBuling");
        PlayMagic("BeChild");
    }
    Sandbox::SandboxObject& person = manager_.sandboxObject();
    const Vec2 before = RestOf(person);
    TakeBody(isChild2Adult);
    // The record tells where on a seat somebody sits.
    if (serialize || !Sits(person)) person.localPosition(person.localPosition() + RestOf(person) - before);
    if (serialize && Sits(person)) person.objectSerializeInfo().LocalPosition = person.localPosition();
    if (serialize) Save();
}

void SkeletonChange::TakeBody(bool adult) const {
    const SceneObject &person = manager_.sandboxObject().object(), &main = manager_.object();
    // A child's body is small, and its head nearly as large as any.
    const Vec2 usual(0.7f), body = adult ? usual : Vec2(0.455f, 0.42f), head = adult ? usual : usual * 0.88f;
    const Vec2 lower(0, adult ? 0 : -1);
    const auto follow = [&](const char* name, Vec2 scale, Vec2 offset = {0, 0}) {
        auto& follower = person.NeedBelow(name).Need<ScaledBoneFollower>();
        follower.tarnLocalScale = scale;
        follower.tarnOffset = offset;
    };
    for (const char* bone : {"HandL", "HandR", "wingBone", "AdultMouth"}) follow(bone, body);
    for (const char* bone : {"ItemsOnFace", "hatBone"}) follow(bone, head, lower);
    follow("xiongBone", head);

    main.NeedPath("SpineLayers/bodyPart").localScale(adult ? Vec2(1) : Vec2(0.65f, 0.6f));
    SceneObject& others = main.NeedPath("SpineLayers/otherPart");
    others.localScale(adult ? Vec2(1) : Vec2(0.88f));
    others.localPosition(adult ? Vec2(0) : Vec2(0, -0.88f));

    main.Need<NpcTFMgr>().beChildPar->localScale(Vec2(adult ? 1.7857143f : 1.4285715f));
    auto& box = main.Need<BoxCollider>();
    box.offset(adult ? Vec2(0, 2.1f) : Vec2(0, 1.6f));
    box.size(adult ? Vec2(1.9f, 4.2f) : Vec2(1.8f, 3.2f));
    Sandbox::SandboxObjectConfigs& configs = manager_.sandboxObject().configs;
    configs.drag.dragOffset = {0, adult ? -1.7f : -1.5f};
    configs.hold.holdOffset = {-1.1f, adult ? -2 : -2.2f};
    configs.sit.sitOffset = {0, adult ? -0.85f : -0.5f};
    configs.sleep.sleepOffset = {0, adult ? -3.1f : -1.95f};
    configs.swimming.swimmingOffset = {0, adult ? 0 : -0.45f};
    manager_.sandboxObject().RefreshMainSlotInitialData();
    manager_.generator().isAdult = adult;
}

// --- Mermaids

void SkeletonChange::ChangeMermaid(bool isMermaid2Human, bool serialize) {
    if (isChanging()) return;
    if (!serialize) return TakeSkeleton(isMermaid2Human);
    if (manager_.generator().clothDeployer()->isMermaid != isMermaid2Human) return PlayPar("MagicBuling");
    PlayMagic("BeMermaid");
    changing_ = manager_.Start(BecomeMermaid(manager_, isMermaid2Human));
}

Routine SkeletonChange::BecomeMermaid(Ref<NpcManager> manager, bool isMermaid2Human) {
    co_await Seconds(isMermaid2Human ? 0.45 : 0.5);
    manager->sc.TakeSkeleton(isMermaid2Human);
    manager->sc.Save();
}

void SkeletonChange::TakeSkeleton(bool isMermaid2Human) const {
    const std::string path =
        fmt::format("Spines/Npc/{}_SkeletonData.asset", isMermaid2Human ? "Npc" : "Mermaid");
    const auto skeleton = Utilities::LoadByRelativePath<SkeletonData>(path);
    if (!skeleton) return LogError("There is no skeleton \"{}\"", path);
    if (!isMermaid2Human) TakeOffShoes();
    manager_.generator().clothDeployer()->isMermaid = !isMermaid2Human;
    manager_.Need<NpcTFMgr>().shoes->active(isMermaid2Human);
    // All that is worn is put on again by SpineAttachmentSwitchEx.
    manager_.Need<SkeletonBody>().data(skeleton);
}

void SkeletonChange::TakeOffShoes() const {
    auto& slot = manager_.Need<NpcTFMgr>().shoes->Need<Sandbox::SandboxSlot>();
    if (slot.objectCount() == 0) return;
    manager_.generator().clothDeployer()->ChangeShoes(0);

    Sandbox::SandboxObject& shoes = *slot.objects().front();
    SceneObject& body = shoes.mainSlot()->object();
    body.active(true);
    shoes.object().active(true);
    shoes.sortingGroup().enabled(true);
    const auto& look = body.Need<DeployersGenerator>();
    Sandbox::LastingBehaviour::CheckBehaviourWhenReplace(shoes, look.scale, look.offset);
}

}  // namespace game::Characters
