#include "game/characters/look/cloth_deployer.h"

#include <algorithm>
#include <utility>

#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/drawing/sprite_mask.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/skeleton/skeleton.h"
#include "engine/skeleton/skeleton_renderer.h"
#include "game/characters/face/animator_hash_ids.h"
#include "game/characters/look/npc_tf_mgr.h"
#include "game/characters/look/spine_attachment_switch_ex.h"
#include "game/characters/people/deployers_generator.h"
#include "game/frame/pages/function.h"
#include "game/painting/doodling_data.h"
#include "game/painting/texture_2d_io.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Characters {

namespace {

// No camera sees what is so much nearer.
constexpr float outOfSight = 200;
// All pictures of people share one canvas; so high above the ground lies its middle.
constexpr Vec2 middleOfCanvas(0, 4);

std::string PathOf(std::string_view folder, std::string_view slot, int index, std::string_view pose = "") {
    return fmt::format("{}{}/cloth{:03}{}_{}.dyn", folder, slot, index, pose, slot);
}

Ref<Sprite> OrNothing(Ref<Sprite> picture) { return picture ? picture : ClothManager::Alpha0(); }

}  // namespace

ClothDeployer::ClothDeployer(DeployersGenerator& itsGenerator)
    : Deployer(itsGenerator), npcConfig_(DressOutfitByte::Instance()->Tem(itsGenerator.outfitKey())) {
    if (npcConfig_) return;
    LogError("There is no outfit \"{}\"", itsGenerator.outfitKey());
    npcConfig_ = std::make_shared<rows::DressOutfit>();
}

SceneObject& ClothDeployer::person() const { return generator().sandboxObject()->object(); }
SceneObject& ClothDeployer::spineLayer() const { return generator().object().NeedPath("SpineLayers"); }

void ClothDeployer::Begin() { generator().Start(InitAfterSpineChangeInit()); }

Routine ClothDeployer::InitAfterSpineChangeInit() {
    co_await Deployer::InitAfterSpineChangeInit();
    hairIndex_ = npcConfig().Hair;
    beardIndex_ = npcConfig().Beard;
    hairMatIndex_ = ReadNumber<int>(npcConfig().HairColor).value_or(0);
    isMermaid |= npcConfig().Type == "mermaid";
    if (isMermaid) generator().Need<NpcTFMgr>().shoes->active(false);
    for (auto* part : spineLayer().GetAllBelow<SkeletonRenderer>()) {
        if (part->object().name().find("hair") == std::string::npos) continue;
        hairPartsRenderers_.push_back(part);
        part->onRebuilt.Add(this, [this, part] { UpdateUV8(*part); });
    }
    ChangeFace(npcConfig().Face);
    ChangeBeard(beardIndex_);
    ChangeHair(hairIndex_, false);
    ChangeMultiHairColor(hairMatIndex_, false);
    ChangeEffects();
    MermaidCheck();
    // Until the clothes come that lie in the person's slots.
    ChangeCloth(npcConfig().Suit, false);
    ChangeShoes(npcConfig().Shoes);
    isClothInitCompleted_ = true;
}

void ClothDeployer::Save() const { generator().sandboxObject()->Save(); }

// --- Head

void ClothDeployer::ChangeFace(int faceIndex) {
    const Ref<Sprite> face = OrNothing(
        ClothManager::FindPicture(fmt::format("{}cloth{:03}_face.dyn", ClothManager::partsRoot, faceIndex)));
    spineChange().ChangeTexture("face", face);
    // What is painted on the face ends where that does.
    if (SceneObject* mask = person().FindBelow("SpriteMask")) mask->Need<SpriteMask>().sprite = face;
}

void ClothDeployer::ChangeHead(bool is2Male) { ChangeFace(is2Male ? 2 : 1); }

void ClothDeployer::ChangeBeard(int beardIndex) {
    beardIndex_ = beardIndex;
    spineChange().ChangeTexture(
        "beard", OrNothing(ClothManager::FindPicture(
                     fmt::format("{}cloth{:03}_beard.dyn", ClothManager::partsRoot, beardIndex))));
}

void ClothDeployer::ChangeHair(int hairIndex, bool canSerialize) {
    hairIndex_ = hairIndex;
    const std::vector<Ref<Sprite>> pictures = ChangePart("hair/", ClothManager::faSlots, hairIndex);
    hairBounds_.reset();
    for (const Ref<Sprite>& picture : pictures) {
        if (pictures.size() == 1) break;
        const Rect place{picture->place().min + middleOfCanvas, picture->place().max + middleOfCanvas};
        hairBounds_ = hairBounds_ ? hairBounds_->With(place) : place;
    }
    for (const Ref<SkeletonRenderer>& part : hairPartsRenderers_) part->mesh()->shaderUvs.clear();
    if (canSerialize) Save();
}

void ClothDeployer::UpdateUV8(SkeletonRenderer& partsRenderer) const {
    Mesh& mesh = *partsRenderer.mesh();
    // They stay the same until the hair is changed.
    if (!hairBounds_ || mesh.shaderUvs.size() == mesh.vertices.size()) return;
    Skeleton& skeleton = spineChange().GetSkeleton();
    const Affine moved = skeleton.FindBone("head")->world.Inverse();
    const Affine rest = Skeleton(skeleton.data()).FindBone("head")->world;
    mesh.shaderUvs.clear();
    for (const Vec2 corner : mesh.vertices)
        mesh.shaderUvs.push_back((rest.Apply(moved.Apply(corner)) - hairBounds_->min) / hairBounds_->size());
}

void ClothDeployer::ChangeMultiHairColor(int index, bool canSerialize) {
    const Ref<Material> dye = ClothManager::FindDye(index);
    if (!dye) return;
    hairMatIndex_ = index;
    // The hair that somebody came with is drawn in the colour that grows there. Without a shader it is shown
    // much quicker.
    const bool isAsDrawn = hairIndex_ == npcConfig().Hair && dye->Get<std::vector<float>>("_Grown");
    const Ref<Material> color = isAsDrawn ? Material::Create() : dye;
    for (const std::string_view slot : ClothManager::faSlots)
        if (Material* hair = spineChange().TryGetMaterialBySlotName(slot))
            ClothManager::ChangeMultiColor(*hair, *color, hairIndex_);
    // Curlers come with hair of their own, which is brown.
    constexpr int brown = 0;
    const SceneObject& curlers = generator().Need<NpcTFMgr>().hairroll->NeedPath("Sprite");
    for (auto* picture : curlers.GetAllBelow<SpriteRenderer>(Search::InactiveToo))
        ClothManager::ChangeMultiColor(picture->material(), *dye, brown);
    if (canSerialize) Save();
}

void ClothDeployer::ChangeEffects() {
    if (const Ref<Sprite> antler = ClothManager::FindPicture("Spines/Npc/images/deer.dyn"))
        for (const char* slot : {"deer", "deer2"}) spineChange().ChangeTexture(slot, antler);
}

void ClothDeployer::MermaidCheck() {
    // Only a mermaid's skeleton has these.
    for (const std::string slot : {"st_weiy", "st_weiz"})
        spineChange().ChangeTexture(slot, ClothManager::FindPicture("Spines/Npc/images/" + slot + ".dyn"));
}

// --- Clothes

std::vector<Ref<Sprite>> ClothDeployer::ChangePart(std::string_view part, ClothManager::Slots partSlots,
                                                   int partIndex) {
    const std::string folder = std::string(ClothManager::partsRoot).append(part);
    std::vector<Ref<Sprite>> found;
    for (const std::string_view slot : partSlots) {
        const Ref<Sprite> picture = ClothManager::FindPicture(PathOf(folder, slot, partIndex));
        if (picture) found.push_back(picture);
        spineChange().ChangeTexture(slot, OrNothing(picture));
    }
    return found;
}

void ClothDeployer::ChangeShoes(int shoesIndex) {
    shoesIndex_ = shoesIndex;
    ChangePart("shoes/", ClothManager::shoesSlots, shoesIndex);
}

void ClothDeployer::ChangeNecklace(int necklaceIndex) {
    static constexpr std::array<std::string_view, 1> slots{"necklace"};
    ChangePart("", slots, necklaceIndex);
}

void ClothDeployer::ChangeCloth(int suitIndex, bool diy) {
    changingInList_.Stop();
    const DoodlingDataInfo* design =
        diy ? DoodlingData::Instance().GetDoodlingDataInfo(std::to_string(suitIndex)) : nullptr;
    if (diy && !design) return LogError("There is no painted dress {}", suitIndex);
    suitIndex_ = suitIndex;
    diySuit_ = diy;
    if (design) return ChangeClothDiy(*design);
    const bool isSitting = animator().GetBool(AnimatorHashIDs::sittingBool);
    for (const std::string_view slot : ClothManager::dressSlots) ShowSuit(slot, isSitting);
}

void ClothDeployer::ChangeClothInList(int suitIndex) {
    changingInList_.Stop();
    changingInList_ = generator().Start(PutOnSlowly(suitIndex));
}

Routine ClothDeployer::PutOnSlowly(int suitIndex) {
    suitIndex_ = suitIndex;
    diySuit_ = false;
    for (const std::string_view slot : ClothManager::dressSlots) {
        ShowSuit(slot, animator().GetBool(AnimatorHashIDs::sittingBool));
        co_await NextFrame();
    }
}

void ClothDeployer::ChangeClothDiy(const DoodlingDataInfo& design) {
    for (const std::string_view slot : ClothManager::dressSlots)
        spineChange().ChangeTexture(slot, ClothManager::Alpha0());

    const auto show = [&](const char* slot, const auto& path, const auto& offset, const auto& canvas,
                          float size) {
        const Ref<Texture> texture = path ? Texture2DIO::LoadTexture2DByIO(*path, wornSize) : nullptr;
        if (!texture || !offset || !canvas) return;
        const Ref<Sprite> picture = Sprite::Create(texture);
        picture->trimOffset = Vec2(offset->xx, offset->yy) * wornSize;
        picture->fullSize = Vec2(canvas->width, canvas->height) * wornSize;
        picture->pixelsPerUnit *= wornSize / size;
        spineChange().ChangeTexture(slot, picture);
    };
    show("TSskirt", design.skirtPath, design.skirtOffset, design.skirtOriginSize, 1);
    show("TSbody", design.bodyPath, design.bodyOffset, design.bodyOriginSize, 1);
    if (!design.hasArms()) return;
    // Sleeves are painted twice as large as they are worn.
    show("TSarmL", design.armLeftPath, design.armLOffset, design.armLOriginSize, 0.5f);
    show("TSarmR", design.armRightPath, design.armROffset, design.armROriginSize, 0.5f);
}

void ClothDeployer::SitStandChange(bool changedBySitting) {
    // Painted ones look the same.
    if (diySuit_) return;
    for (size_t i = ClothManager::firstSitSlotIndex; i < ClothManager::dressSlots.size(); i++)
        ShowSuit(ClothManager::dressSlots[i], changedBySitting);
}

void ClothDeployer::ShowSuit(std::string_view slot, bool isSitting) {
    const auto find = [&](std::string_view pose) {
        return ClothManager::FindPicture(PathOf(ClothManager::dressRoot, slot, suitIndex_, pose));
    };
    Ref<Sprite> picture = isSitting ? find("_sit") : nullptr;
    if (!picture) picture = find("");
    spineChange().ChangeTexture(slot, OrNothing(picture));
}

// --- In and out of view

void ClothDeployer::HideInList() {
    SceneObject& items = person().NeedPath("AllItems");
    for (SceneObject* each : {&items, &spineLayer()}) each->localScale({each->localScale().x, 0});
    items.active(false);
    MoveHeldThings(true);
}

void ClothDeployer::SetActiveInList() {
    if (generator().InList()) {
        const Ref<SceneObject> sparks =
            Function::PlayParticleOnSandObject("Particles/Prefabs/Common/UI/UIObjectIn.prefab", person());
        if (sparks) sparks->localPosition(Vec2(0, 1.2f));
    }
    SceneObject& items = person().NeedPath("AllItems");
    items.active(true);
    MoveHeldThings(false);
    items.localScale({items.localScale().x, 1});
    spineLayer().localScale({spineLayer().localScale().x, 0.7f});
}

void ClothDeployer::MoveHeldThings(bool away) {
    for (const char* name : {"HandL", "HandR"}) {
        const SceneObject* hand = person().FindChild(name);
        SceneObject* held = hand && hand->childCount() > 0 ? hand->child(0) : nullptr;
        if (!held || (held->localPosition().z < -outOfSight / 2) == away) continue;
        held->localPosition(held->localPosition() + Vec3(0, 0, away ? -outOfSight : outOfSight));
    }
}

}  // namespace game::Characters
