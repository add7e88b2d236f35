#include "game/characters/wear/sandbox_behaviour_wear.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/geometry/colliders.h"
#include "game/characters/look/cloth_deployer.h"
#include "game/characters/people/deployers_generator.h"
#include "game/characters/people/npc_manager.h"
#include "game/characters/wear/dress_up_deployer.h"
#include "game/characters/wear/shoes_deployer.h"
#include "game/characters/wear/suit_deployer.h"
#include "game/frame/helpers/utilities.h"
#include "game/frame/pages/function.h"
#include "game/painting/doodling_data.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/objects/body_shape.h"
#include "game/sandbox/objects/sandbox_object_maskable.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/extensions.h"
#include "game/services/ktasc_helper.h"
#include "game/sound/audio_manager.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

using namespace Characters;

BEHAVIOUR(SandboxBehaviourWear);

struct SandboxBehaviourWear::Kind {
    std::string_view variety;
    // Where it lies among the parts of its wearer.
    int order;
    const char *sound, *sparkle;
    // Where the sparkles are; without it, on the wearer.
    std::string_view anchor;
    // Also on a dummy?
    bool sparklesOnAll = false;
};

namespace {

constexpr float seconds = 0.1f;

void Show(const SceneObject& below, std::string_view name, bool shown) {
    if (SceneObject* found = below.FindBelow(name)) found->active(shown);
}

}  // namespace

const SandboxBehaviourWear::Kind& SandboxBehaviourWear::kind() const {
    static constexpr Kind kinds[] = {
        {"Suit", ClothManager::bodySort, "Particle_DressUp", "Particles/Prefabs/Common/Dress/NpcSuit.prefab",
         ""},
        {"Shoes", ClothManager::bodySort, "Particle_DressUp",
         "Particles/Prefabs/Common/Dress/NpcShoes.prefab", "Shoes"},
        {"HeadWear", ClothManager::bodySort, "Particle_DressUp",
         "Particles/Prefabs/Common/Dress/NpcHeadWear.prefab", "hatBone"},
        {"Wings", ClothManager::hairHSort + 1, "Particle_DressUp",
         "Particles/Prefabs/Common/Dress/NpcWings.prefab", "wingBone"},
        {"FaceWear", ClothManager::hairQSort + 1, "Particle_DressUp",
         "Particles/Prefabs/Common/Dress/NpcFaceWear.prefab", "FaceWear"},
        {"FacePainting", ClothManager::faceSort + 1, "Particle_MakeUp",
         "Particles/Prefabs/P003BedRoom/P003_FaciaMask.prefab", "FacePainting", true},
        {"Hairroll", ClothManager::bodySort, "Particle_DressUp",
         "Particles/Prefabs/Common/Dress/NpcHair.prefab", "Hairroll", true},
        {"FaciaMask", ClothManager::hairQSort, "Particle_Glitter",
         "Particles/Prefabs/P003BedRoom/P003_FaciaMask.prefab", "FacePainting", true},
        {"EyesMask", ClothManager::hairQSort + 1, "Particle_Glitter",
         "Particles/Prefabs/P003BedRoom/P003_EyesMask.prefab", "EyesMask", true}};
    const auto found = std::ranges::find(kinds, receiver().object().name(), &Kind::variety);
    return found == std::end(kinds) ? kinds[0] : *found;
}

bool SandboxBehaviourWear::isOnPerson() const { return receiverObject().variety == "Adult"; }

// --- Does it fit?

bool SandboxBehaviourWear::Filt() const {
    const std::string &name = receiver().object().name(), &variety = giver().variety;
    return receiver().slotTag == SandboxSlot::SlotTag::Wearable && name.find("Pet") == name.npos &&
           (name == variety || name == variety.substr(0, variety.find_first_of("0123456789")));
}

bool SandboxBehaviourWear::IsEnabled() const {
    const IPacked* packed = giver().object().Get<IPacked>();
    return (!packed || packed->isOpen()) && !receiver().isFull() && receiver().object().active();
}

bool SandboxBehaviourWear::Overlap() const {
    if (receiver().isFull()) return false;
    const Collider *place = receiver().eventCollider(), *thing = giver().mainSlot()->eventCollider();
    if (!place || !thing) return false;
    // Whoever is touched by it may be meant, wherever on the body that is.
    return receiver().main()->IsUnder(giver()) ||
           std::ranges::count(Colliders::Overlapping(*place), thing) > 0;
}

// --- Putting it on

void SandboxBehaviourWear::OnStart(const BehaviourArgs*) {
    KillTweens(giver().object());
    receiver().AddObject(giver());
    PutOn(seconds);
    Travel({0, 0}, SandboxObjectTween::DoLocalMove(giver(), {0, 0}, seconds));
    const SceneObject* sounds = receiverObject().object().FindChild("Sounds");
    SoundManager::PlaySound(kind().sound, sounds);
    DeployersGenerator* wearer = DeployersGenerator::Of(receiverObject());
    if (wearer && isOnPerson() && kind().variety == "Suit") AudioManager::PlayVO(*wearer, sounds, false);
    Track();
}

void SandboxBehaviourWear::OnArrive() {
    if (isOnPerson() || kind().sparklesOnAll) {
        SceneObject& wearer = receiverObject().object();
        const SceneObject* anchor = kind().anchor.empty() ? nullptr : wearer.FindBelow(kind().anchor);
        const auto made = Function::PlayParticleOnSandObject(kind().sparkle, wearer, 999);
        if (made && anchor) made->worldPosition(Vec2(anchor->worldPosition()));
    }
    Serialize();
    if (isOnPerson()) onDressed(giver(), receiver());
}

void SandboxBehaviourWear::PutOn(float within) {
    giver().localEulerAngles(0);
    giver().localScale({1, 1});
    receiver().order(kind().order);

    DeployersGenerator* generator = DeployersGenerator::Of(giver());
    if (auto* worn = generator ? generator->Get<DressUpDeployer>() : nullptr) worn->Wear(true, within);
    const std::string_view name = kind().variety;
    if (name == "Wings") {
        // A finger on the person finds them first, and the wings only where these stand out.
        constexpr float behind = 0.01f;
        SceneObject& back = receiver().object();
        back.localPosition(Vec3(Vec2(back.localPosition()), behind));
    } else if (name == "HeadWear") {
        // Its pictures lie before and behind the head.
        giver().sortingGroup().enabled(false);
        receiver().sortingGroup().enabled(false);
    } else if (name == "FacePainting") {
        // Only now it lies on a face, which masks it, in the cart as well.
        auto& maskable = SandboxObjectMaskable::GetMaskable(giver());
        maskable.SetMask(maskable.maskInteraction(), true, false);
        if (isOnPerson()) giver().mainSlot()->eventCollider()->enabled(false);
    } else if (name == "Suit") {
        PutOnSuit();
    } else if (name == "Shoes") {
        PutOnShoes();
    } else if (name == "Hairroll") {
        PutOnHairroll();
    }
    if (receiver().isFull()) TakeOffOldOne();
}

void SandboxBehaviourWear::PutOnSuit() {
    DeployersGenerator* suit = DeployersGenerator::Of(giver());
    DeployersGenerator* person = DeployersGenerator::Of(receiverObject());
    if (!suit || !isOnPerson() || !person || !person->clothDeployer()) {
        Show(giver().object(), "drag", true);
        Show(giver().object(), "fold", false);
        return;
    }
    giver().mainSlot()->object().active(false);
    if (auto* manager = person->object().Get<NpcManager>()) {
        manager->isDiyDress = suit->diyDress;
        manager->diyIndex = suit->SuitIndex;
    }
    person->clothDeployer()->ChangeCloth(suit->SuitIndex, suit->diyDress);
    Log("[WearSuit] : NpcName : {} ; SuitIndex : {}", receiverObject().object().name(), suit->SuitIndex);
}

void SandboxBehaviourWear::PutOnShoes() {
    DeployersGenerator* shoes = DeployersGenerator::Of(giver());
    DeployersGenerator* person = DeployersGenerator::Of(receiverObject());
    const auto* pair = shoes ? shoes->Get<ShoesDeployer>() : nullptr;
    if (!pair || !isOnPerson() || !person || !person->clothDeployer()) return;
    giver().mainSlot()->object().active(false);
    person->clothDeployer()->ChangeShoes(pair->ShoesIndex());
}

// --- Curlers: all other hair hides below them

void SandboxBehaviourWear::PutOnHairroll() {
    // One kind looks like the next one on the head; the last like the first.
    int look =
        Utilities::GetNumberIntFromString(giver().object().name().substr(sizeof "Hairroll_P003_" - 1)) + 1;
    if (look > 3) look = 1;
    const std::string picture = fmt::format("Spines/Npc/images/hair/cloth038_{:02}_faDQB.dyn", look);
    if (const SceneObject* shown = receiver().object().FindBelow("Sprite1")) {
        auto& curlers = shown->Need<SpriteRenderer>();
        curlers.sprite = Utilities::LoadByRelativePath<Sprite>(picture);
        // Fingers take them by it.
        giver().object().Need<BodyShape>().felt = curlers;
    }
    Show(giver().object(), "Common", false);
    ShowHair(false);
}

void SandboxBehaviourWear::ShowHair(bool shown) const {
    for (const std::string_view part : {"hairH", "hair2", "hairQ"})
        Show(receiverObject().object(), part, shown);
    Show(receiver().object(), "Sprite", !shown);
}

// --- Taking it off

void SandboxBehaviourWear::TakeOffOldOne() {
    SandboxObject& old = *receiver().objects().front();
    if (&old == &giver()) return;
    const DeployersGenerator* look = DeployersGenerator::Of(old);
    CheckBehaviourWhenReplace(old, look ? look->scale : Vec2(1, 1), look ? look->offset : Vec2(0, 0));
}

void SandboxBehaviourWear::OnEnd() {
    if (!complete() || lastStatus() != BehaviourStatus::Started) return;
    LookLikeAThing();
    if (kind().variety == "Hairroll" && receiver().objectCount() == 0) ShowHair(true);
}

void SandboxBehaviourWear::LookLikeAThing() const {
    giver().mainSlot()->object().active(true);
    giver().sortingGroup().enabled(true);
    if (Collider* body = giver().mainSlot()->eventCollider()) body->enabled(true);
    DeployersGenerator* generator = DeployersGenerator::Of(giver());
    if (auto* worn = generator ? generator->Get<DressUpDeployer>() : nullptr) worn->Wear(false, 0.2f);
    Show(giver().object(), "Common", true);
    if (kind().variety == "Hairroll") giver().object().Need<BodyShape>().felt = {};
    if (kind().variety == "FacePainting")
        giver().object().NeedBelow("sprite").Need<SpriteRenderer>().isFramed = false;
    if (receiver().objectCount() == 0) receiver().sortingGroup().enabled(true);
}

// --- The next day

void SandboxBehaviourWear::Deserialize() {
    receiver().AddObject(giver());
    giver().localPosition({0, 0});
    // What a person wears sleeps until they are set up, and in the cart they may sleep meanwhile, too.
    SandboxWorld::instance()->Start(WearAgain());
}

Routine SandboxBehaviourWear::WearAgain() {
    const Ref<SandboxBehaviourWear> self = this;
    // Nobody can be dressed before they are set up.
    const auto isReady = [&] {
        const DeployersGenerator* thing = DeployersGenerator::Of(giver());
        const IPerson* person = receiverObject().person();
        return (!thing || thing->isInited()) && (!person || person->isReady());
    };
    while (self && complete() && !isReady()) co_await NextFrame();
    if (self && complete() && status() == BehaviourStatus::Started) PutOn(0);
}

void SandboxBehaviourWear::Track() const {
    const bool isClothing =
        kind().variety != "FacePainting" && kind().variety != "FaciaMask" && kind().variety != "EyesMask";
    std::string item(Extensions::TemplateName(giver().objectSerializeInfo()));
    const DeployersGenerator* suit = DeployersGenerator::Of(giver());
    if (suit && suit->diyDress && kind().variety == "Suit")
        if (const auto* painted =
                DoodlingData::Instance().GetDoodlingDataInfo(std::to_string(suit->SuitIndex)))
            item += "Diy" + painted->style;
    KTASCHelper::Track("dressup", {Extensions::TemplateName(receiverObject().objectSerializeInfo()),
                                   isClothing ? "1" : "2", item});
}

}  // namespace game::Sandbox
