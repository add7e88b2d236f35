/*
 * Gives each tube its colour and brings it onto the heads it is tilted over. OnCreate looks the
 * colour up by the object's name; mixing and Deserialize can replace it later, all by way of
 * ChangeLiquidColor, which keeps the liquid, the drips and the DrinkData in step. Contact with a
 * head tilts the tube and leads to PaintSkin, and the end of that contact tilts it back.
 * Deserialize has to run after OnCreate, which would otherwise put the table's colour over the
 * restored one.
 */
#include "game/props/magic_room/custum_action_skin_color_tube.h"

#include <algorithm>

#include "engine/base/log.h"
#include "game/characters/face/animator_deployer.h"
#include "game/characters/people/deployers_generator.h"
#include "game/data/config_table.h"
#include "game/foundation/color_text.h"
#include "game/foundation/extensions.h"
#include "game/props/common/custum_action_after_drag_and_play_particle.h"
#include "game/props/common/touch_effects.h"
#include "game/props/magic_room/paint_skin.h"
#include "game/sandbox/objects/sandbox_object_tween.h"
#include "game/sandbox/records/memory.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

using namespace Characters;

COMPONENT(CustumActionSkinColorTube, "CustumActionSkinColorTube");

namespace {

// That of a tube's number: 003 for "SkinColorTube_P007_003". Nothing when the table has none.
std::optional<Color> TableColorOf(std::string_view tube) {
    constexpr std::string_view beforeNumber = "SkinColorTube_P007_";
    const size_t at = tube.find(beforeNumber);
    // A name without the prefix is looked up by its own first three characters; with it, whatever
    // follows the three digits is cut off below.
    const std::string_view number = at == tube.npos ? tube : tube.substr(at + beforeNumber.size());
    const auto row = P007ColorMixByte::Instance()->Tem(number.substr(0, 3));
    if (!row) return {};
    // Some write the brackets broad.
    constexpr std::string_view digits = "0123456789";
    // Cuts from the first digit to the last, whatever stands around them: "(255,128,0,255)"
    // becomes "255,128,0,255".
    const size_t first = row->color.find_first_of(digits), last = row->color.find_last_of(digits);
    if (first == std::string::npos) return {};
    std::vector<float> rgba =
        PAVEN::Extensions::ToFloatArray(row->color.substr(first, last + 1 - first), ',');
    // Fills up with zeros, so that the four reads below stay inside the vector; a row of three
    // numbers gets alpha 0.
    rgba.resize(4);
    return Color{rgba[0] / 255, rgba[1] / 255, rgba[2] / 255, rgba[3] / 255};
}

// Paler than the liquid below it.
Color SurfaceOf(Color color) {
    // Adds 0.15 to the strongest channel and scales the others with it, so the hue stays: {0.6,
    // 0.3, 0} times 1.25 gives {0.75, 0.375, 0}. Nothing is clamped, so a channel of 1 becomes
    // 1.15.
    const float value = std::max({color.r, color.g, color.b});
    // Black has no channel to scale and would divide by zero; it gets the same 0.15 as grey.
    if (value == 0) return {0.15f, 0.15f, 0.15f};
    const float lighter = (value + 0.15f) / value;
    return {color.r * lighter, color.g * lighter, color.b * lighter};
}

}  // namespace

// --- Its colour

void CustumActionSkinColorTube::OnCreate() {
    const auto color = TableColorOf(object().name());
    if (!color) return LogError("No colour is known for {}", object().Describe());
    // Set nowhere else, so that Serialize can tell later whether the tube still holds its first
    // colour.
    initColor_ = *color;
    ChangeLiquidColor(*color);
}

void CustumActionSkinColorTube::ChangeLiquidColor(Color color) {
    tubeSkinColor_ = color;
    particleSystem->startColor = color;
    auto& drink = Need<DrinkData>();
    drink.currentcolor = color;
    drink.sufacecolor = SurfaceOf(color);
    // The DrinkData is up to date by now even if there is no liquid to paint. The clear tube's
    // liquid keeps the look of its material, whatever colour is recorded.
    if (!drink.liquid || isRevertTube) return;
    drink.liquid->material().Set("_Color1", drink.currentcolor);
    drink.liquid->material().Set("_Color0", drink.sufacecolor);
}

void CustumActionSkinColorTube::BecomeMixed(Color color) {
    isOriginalTube_ = false;
    ChangeLiquidColor(color);
}

// The keys are part of what is saved: with another text here, colours saved before are no longer
// found. The tube needs a main slot, whose object's name begins the key.
std::string CustumActionSkinColorTube::KeyOf(std::string_view value) const {
    return Need<SandboxObject>().mainSlot()->object().name() + "_SkinColorTubeSerialization_" +
           std::string(value);
}

void CustumActionSkinColorTube::Serialize() {
    SandboxObjectDataT& record = RecordOf(object());
    // A tube with its first colour writes none, and so follows the table when that changes. Alpha
    // is compared on its own, so a change in it alone is saved too.
    if (!AreAlike(tubeSkinColor_, initColor_) || tubeSkinColor_.a != initColor_.a)
        Extensions::UpdateExtraData(record, KeyOf("tubeColor"), TextOf(tubeSkinColor_));
    if (!isOriginalTube_) Extensions::UpdateExtraData(record, KeyOf("tubeOrigin"), false);
}

void CustumActionSkinColorTube::Deserialize() {
    const SandboxObjectDataT& record = RecordOf(object());
    const auto color = Extensions::GetExtraData<std::string>(record, KeyOf("tubeColor"));
    // Text that can't be read as a colour leaves the tube with the one it has.
    if (const auto read = ColorOf(color.value_or(""))) ChangeLiquidColor(*read);
    isOriginalTube_ = Extensions::GetExtraData<bool>(record, KeyOf("tubeOrigin")).value_or(isOriginalTube_);
}

// --- Over a head

void CustumActionSkinColorTube::DoTubeTween(bool isDumping, bool zeroAngle) {
    constexpr float pouring = 70;
    auto& tube = Need<SandboxObject>();
    // The carried angle is the object's own drag angle. An upright tube is asked for by zeroAngle,
    // which wins over isDumping.
    const float carried = isDumping ? pouring : tube.configs.drag.dragAngle;
    // The turn before may still be going on, and two at once would pull the tube to different
    // angles.
    tubeTween_.Kill();
    tubeTween_ = SandboxObjectTween::DoLocalRotate(tube, zeroAngle ? 0 : carried, tubeTweenDur).Owner(*this);
}

void CustumActionSkinColorTube::TiltBack() {
    // Still in the hand, it turns to its drag angle; already let go, it turns to 0.
    DoTubeTween(false, !isDragging_);
    // An upright tube doesn't drip, also while it is still held over the pot.
    HideEffect(Need<CustumActionAfterDragAndPlayParticle>().particleOnGiver.get());
}

void CustumActionSkinColorTube::EnterCustomActionContact(SandboxSlot& receiver, SandboxObject& giver,
                                                         SandboxBehaviour&) {
    // A contact in which another object is the giver is none of this tube's business.
    const DeployersGenerator* person = &giver.object() == &object() ? HeadOf(receiver) : nullptr;
    if (!person) return;
    // Comes before the skin is looked at, so the tube also pours over a head that already has its
    // colour.
    DoTubeTween(true);
    const std::optional<Skin> skin = isRevertTube ? OwnSkinOf(*person) : Skin{tubeSkinColor_, richColor};
    // Nothing is seen, heard or tracked when the skin wouldn't change, or when the clear tube
    // finds no skin to give back.
    if (!skin || AreAlike(person->animatorDeployer()->skinColor(), skin->color)) return;
    PaintSkin(*person, *skin, giver, *soundsTF);
}

void CustumActionSkinColorTube::EndCustomActionContact(SandboxSlot& receiver, SandboxObject&,
                                                       SandboxBehaviour&) {
    // The slot's name alone decides here, without HeadOf, so the tube also tilts back when the
    // person is no longer ready.
    if (receiver.object().name() == "ParticleHair") TiltBack();
}

// --- At rest

void CustumActionSkinColorTube::StartPartical() {
    if (!particleRoot) return;
    // The handle is kept so that StopPartical can still call off an effect whose delay isn't over.
    // The sound below doesn't wait for that delay.
    Restart(showing_, ShowEffectLater(particleRoot, delayTime));
    if (!parStartSoundEventName.empty()) SoundManager::PlaySound(parStartSoundEventName, soundsTF.get());
}

void CustumActionSkinColorTube::StopPartical() {
    if (!particleRoot) return;
    // Comes before the hiding, or an effect still waiting could appear after it.
    showing_.Stop();
    HideEffect(particleRoot.get());
    if (!parStopSoundEventName.empty()) SoundManager::PlaySound(parStopSoundEventName, soundsTF.get());
}

}  // namespace game::Sandbox
