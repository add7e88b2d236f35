#include "game/characters/wear/suit_deployer.h"

#include <algorithm>
#include <utility>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/geometry/collider.h"
#include "game/characters/look/cloth_manager.h"
#include "game/characters/people/deployers_generator.h"
#include "game/characters/wear/animated_mesh_animator.h"
#include "game/characters/wear/fold_cloth.h"
#include "game/frame/helpers/utilities.h"
#include "game/painting/doodling_data.h"
#include "game/painting/texture_2d_io.h"
#include "game/sandbox/behaviours/sandbox_behaviour_drag.h"
#include "game/sandbox/objects/body_shape.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Characters {

DEPLOYER(SuitDeployer, "Suit", AtCreation);

SuitDeployer::SuitDeployer(DeployersGenerator& generator) : Deployer(generator) {
    if (generator.Wait4Init) return;
    const int own = Utilities::GetNumberIntFromString(generator.sandboxObject()->object().name());
    SuitInit(generator.SuitIndex == -1 ? own : generator.SuitIndex, false);
}

void SuitDeployer::SuitInit(int index, bool) {
    suitIndex_ = generator().SuitIndex = index;
    if (generator().diyDress) {
        ShowPaintedDress();
    } else {
        ShowSuit();
    }
    Sandbox::SandboxObject& thing = *generator().sandboxObject();
    Shrink(1);
    Lower(0);
    auto& shape = thing.object().Need<Sandbox::BodyShape>();
    shape.Fit();
    thing.RefreshMainSlotInitialData();
    // Painted dresses are larger than others, but not where they lie.
    constexpr float widest = 1.5f;
    shape.lyingScale = generator().diyDress ? std::min(widest / thing.initialMainSlotRect().x, 1.0f) : 1;
    Lie(ShouldBeFlat(), true);
}

void SuitDeployer::ShowSuit() const {
    const SceneObject& drag = generator().object().NeedBelow("drag");
    const std::string path =
        fmt::format("{}Suit/Suit{}", ClothManager::dressUpRoot, ClothManager::NNN(suitIndex_));
    drag.NeedPath("Sprite").Need<SpriteRenderer>().sprite = ClothManager::FindPicture(path);
    drag.NeedPath("SpriteS").Need<SpriteRenderer>().sprite = ClothManager::FindPicture(path + "_s");
}

void SuitDeployer::ShowPaintedDress() const {
    const DoodlingDataInfo* design = DoodlingData::Instance().GetDoodlingDataInfo(std::to_string(suitIndex_));
    if (!design) return LogError("There is no painted dress {}", suitIndex_);
    // Dresses are painted larger than they lie in the rooms.
    constexpr float size = 0.42f, pixelsPerUnit = 100;
    const auto show = [&](std::string_view part, const std::optional<std::string>& picture,
                          const std::optional<DressOffset>& offset, Vec3 place, int order) {
        SceneObject& shown = generator().object().NeedBelow("drag").NeedPath(part);
        const DressOffset away = offset.value_or(DressOffset());
        shown.localPosition((place + Vec3(away.xx, away.yy, 0) / pixelsPerUnit) * size);
        shown.localScale({size, size});
        auto& renderer = shown.Need<SpriteRenderer>();
        renderer.order(order);
        const Ref<Texture> painted = picture ? Texture2DIO::LoadTexture2DByIO(*picture, wornSize) : nullptr;
        renderer.sprite = painted ? Sprite::Create(painted) : nullptr;
        if (painted) renderer.sprite->pixelsPerUnit *= wornSize;
    };
    // They lie over each other as on the painting page, and on who wears them.
    show("SpriteS", design->skirtPath, design->skirtOffset, {0.245f, -1.02f, -0.001f}, 12);
    show("Sprite", design->bodyPath, design->bodyOffset, {0.178f, 1.876f, -0.1f}, 13);
    // Painted over, it may have lost its sleeves.
    const bool hasArms = design->hasArms();
    show("ArmL", hasArms ? design->armLeftPath : std::nullopt, design->armLOffset, {-0.588f, 2.551f, 0}, 14);
    show("ArmR", hasArms ? design->armRightPath : std::nullopt, design->armROffset, {0.966f, 2.551f, 0}, 14);
}

// --- Folded or flat

void SuitDeployer::OnUpdate() {
    if (const bool flat = ShouldBeFlat(); flat != isFlat_) Lie(flat, false);
    if (isFlat_) return Lower(HangsLower().value_or(0));
    // While it folds itself.
    const float least = generator().sandboxObject()->object().Need<Sandbox::BodyShape>().lyingScale;
    if (scale_ > least) Shrink(std::max(scale_ - Clock::Delta(), least));
}

void SuitDeployer::Shrink(float scale) {
    const float factor = scale / std::exchange(scale_, scale);
    lowered_ *= factor;
    for (const std::string_view name : {"drag", "fold"}) {
        SceneObject& part = generator().object().NeedBelow(name);
        part.localPosition(Vec2(part.localPosition()) * factor);
        part.localScale(Vec2(part.localScale()) * factor);
    }
}

std::optional<float> SuitDeployer::HangsLower() const {
    const Sandbox::SandboxObject& suit = *generator().sandboxObject();
    if (!suit.belongSlot) return {};
    return suit.object().Need<Sandbox::BodyShape>().HangsLower(*suit.belongSlot);
}

bool SuitDeployer::ShouldBeFlat() const {
    return isWorn() || Sandbox::SandboxBehaviourDrag::Of(*generator().sandboxObject()) || HangsLower();
}

void SuitDeployer::Lower(float by) {
    if (by == lowered_) return;
    const Vec2 way{0, lowered_ - by};
    lowered_ = by;
    SceneObject& drag = generator().object().NeedBelow("drag");
    drag.localPosition(Vec2(drag.localPosition()) + way);
    if (!isFlat_) return;
    auto& touched = generator().sandboxObject()->object().NeedPath("Main").Need<BoxCollider>();
    touched.offset(touched.offset() + way);
}

void SuitDeployer::Lie(bool flat, bool atOnce) {
    Shrink(1);
    Lower(0);
    isFlat_ = flat;
    SceneObject &drag = generator().object().NeedBelow("drag"),
                &fold = generator().object().NeedBelow("fold");
    // Of a painted dress only the skirt is folded. The rest looks out behind it.
    SceneObject &body = drag.NeedPath("Sprite"), &skirt = drag.NeedPath("SpriteS");
    const bool isSkirt = generator().diyDress && skirt.Need<SpriteRenderer>().sprite;
    const SceneObject& top = isSkirt ? skirt : body;
    const Ref<Sprite> picture = top.Need<SpriteRenderer>().sprite;
    const bool folded = !flat && picture;
    drag.active(!folded || isSkirt);
    skirt.active(!folded || !isSkirt);
    fold.active(folded);
    auto& shape = generator().sandboxObject()->object().Need<Sandbox::BodyShape>();
    shape.Fold(folded);
    if (!folded) return;

    // The cloth covers the flat picture.
    const Rect place = picture->place();
    const Vec2 size = top.localScale();
    fold.localPosition(Vec2(drag.localPosition()) + Vec2(top.localPosition()) + place.center() * size);
    fold.localScale(place.size() * size / Vec2(FoldCloth::width, FoldCloth::height));
    if (isSkirt) {
        constexpr float hidden = 0.6f;
        constexpr int aboveTheRest = 15;
        Lower(hidden * place.size().y * size.y);
        fold.Need<MeshRenderer>().order(aboveTheRest);
    }
    auto& cloth = fold.Need<AnimatedMeshAnimator>();
    cloth.Texture(picture->texture);
    if (const Ref<Sprite> below = body.Need<SpriteRenderer>().sprite)
        fold.Need<MeshRenderer>().material(0).Set("_MainTex", below->texture);
    if (atOnce) {
        Shrink(shape.lyingScale);
        return cloth.SetFoldState(2);
    }
    // It may have been picked up before it was folded.
    cloth.Stop();
    cloth.Play();
}

bool SuitDeployer::isWorn() const {
    const SceneObject* items = generator().object().FindAbove("AllItems");
    return items && items->parent() && items->parent()->Get<Sandbox::SandboxObject>();
}

void SuitDeployer::ColliderShowNHide(bool isPolyShow) {
    generator().sandboxObject()->mainSlot()->eventCollider()->enabled(isPolyShow);
}

}  // namespace game::Characters
