#include "game/sandbox/behaviours/sandbox_behaviour_pet_wear.h"

#include <fmt/format.h>

#include "engine/drawing/sprite_renderer.h"
#include "engine/motion/sequence.h"
#include "game/frame/helpers/utilities.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/objects/body_shape.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

BEHAVIOUR(SandboxBehaviourPetWear);

namespace {

struct Kind {
    std::string_view variety;
    // Where it lies among the pet's parts.
    int order;
    const char* sparkle;
};
constexpr Kind kinds[] = {{"Pet_Necklace", 0, "Particles/Prefabs/Common/Pet/PetNecklace.prefab"},
                          {"Pet_Facewear", 11, "Particles/Prefabs/Common/Pet/PetFacewear.prefab"},
                          {"Pet_Headwear", 16, "Particles/Prefabs/Common/Pet/PetHeadwear.prefab"},
                          {"", 0, nullptr}};

const Kind& KindOf(const SandboxObject& decoration) {
    for (const Kind& kind : kinds)
        if (kind.variety == decoration.variety) return kind;
    return std::end(kinds)[-1];
}

bool HasUnicornFace(const SandboxObject& wearer) {
    const IPet* pet = wearer.object().Get<IPet>();
    return pet && (pet->key() == "Unicorn" || pet->key() == "Rainbow" || pet->key() == "Evil");
}

}  // namespace

bool SandboxBehaviourPetWear::Filt() const {
    const IPet* pet = receiverObject().object().Get<IPet>();
    if (!pet || pet->grade() == IPet::Egg) return false;
    const std::string &name = receiver().object().name(), &variety = giver().variety;
    if (name == variety) return true;
    return name == variety.substr(0, variety.find_first_of("0123456789")) &&
           receiver().slotTag == SandboxSlot::SlotTag::Wearable &&
           receiver().main()->object().activeInScene();
}

bool SandboxBehaviourPetWear::Overlap() const {
    const SandboxSlot& body = *receiver().main();
    if (body.IsUnder(giver()) || receiver().IsUnder(giver())) return true;
    // Small hands put a hat on by its brim.
    const auto* shown = giver().mainSlot()->object().GetBelow<SpriteRenderer>();
    constexpr float over = 0.2f;
    const Rect hat = shown ? shown->worldBounds() : Rect();
    return shown && body.Covers({hat.center().x, hat.min.y - over});
}

void SandboxBehaviourPetWear::OnStart(const BehaviourArgs*) {
    // It may still be turning back to how it lay before it was carried.
    KillTweens(giver().object());
    const IPet::Placement place = PutOn();
    constexpr float seconds = 0.1f;
    Travel(place.offset, Sequence()
                             .Append(SandboxObjectTween::DoLocalMove(giver(), place.offset, seconds))
                             .Join(SandboxObjectTween::DoLocalRotate(giver(), place.rotate, seconds))
                             .Join(SandboxObjectTween::DoLocalScale(giver(), place.scale, seconds)));
}

void SandboxBehaviourPetWear::OnArrive() {
    SoundManager::PlaySound("Particle_DressUp", receiverObject().object().FindChild("Sounds"));
    if (const char* sparkle = KindOf(giver()).sparkle)
        Function::PlayParticleOnSandObject(sparkle, giver().object());
    Serialize();
}

void SandboxBehaviourPetWear::Deserialize() {
    const IPet::Placement place = PutOn();
    giver().localPosition(place.offset);
    giver().localEulerAngles(place.rotate);
    giver().localScale(place.scale);
}

IPet::Placement SandboxBehaviourPetWear::PutOn() {
    receiver().AddObject(giver());
    receiver().order(KindOf(giver()).order);
    if (HasUnicornFace(receiverObject())) ShowGlasses("Unicorn/");
    if (receiver().isFull()) TakeOffOldOne();
    const IPet* pet = receiverObject().object().Get<IPet>();
    const IPet::Placement asItIs{giver().localPosition(), giver().localEulerAngles(), giver().localScale()};
    return pet->PlaceFor(giver().object().name()).value_or(asItIs);
}

void SandboxBehaviourPetWear::TakeOffOldOne() {
    SandboxObject& old = *receiver().objects().front();
    if (&old == &giver()) return;
    CheckBehaviourWhenReplace(old);
    old.sortingGroup().enabled(true);
}

void SandboxBehaviourPetWear::OnEnd() {
    if (!complete()) return;
    if (HasUnicornFace(receiverObject())) ShowGlasses("");
    if (receiver().objectCount() > 0) return;
    giver().sortingGroup().enabled(true);
    receiver().sortingGroup().enabled(true);
}

void SandboxBehaviourPetWear::ShowGlasses(std::string_view folder) {
    if (giver().variety != "Pet_Facewear") return;
    auto* shown = giver().mainSlot()->object().GetBelow<SpriteRenderer>(Search::InactiveToo);
    const auto picture = Utilities::LoadByRelativePath<Sprite>(fmt::format(
        "Contents/P006PetRoom/Textures/DressUp/Facewear/{}{}.dyn", folder, giver().object().name()));
    if (!shown || !picture) return;
    shown->sprite = picture;
    giver().object().Need<BodyShape>().Fit();
}

}  // namespace game::Sandbox
