#include "game/props/common/painted_dresses/custum_action_after_drag_magic_pen.h"

#include "engine/base/clock.h"
#include "game/characters/people/deployers_generator.h"
#include "game/characters/people/npc_manager.h"
#include "game/data/config_table.h"
#include "game/frame/pages/function.h"
#include "game/painting/doodling_data.h"
#include "game/painting/doodling_scene_info.h"
#include "game/props/common/painted_dresses/wand_mat_controller.h"
#include "game/sandbox/records/extensions.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(CustumActionAfterDragMagicPen, "CustumActionAfterDragMagicPen");

using Characters::DeployersGenerator;
using Characters::NpcManager;

namespace {

// The board, if it is one.
WandMatController* MatOf(const SandboxSlot& slot) {
    return slot.sandboxObject()->variety == "WandMat"
               ? slot.sandboxObject()->object().Get<WandMatController>()
               : nullptr;
}

struct PaintedDress {
    int index;
    std::string style;
};

// The painted dress that is touched; nothing when there is none, or when its design or style is gone.
std::optional<PaintedDress> PaintedDressAt(const SandboxSlot& slot) {
    const SandboxObject& thing = *slot.sandboxObject();
    const DeployersGenerator* suit = thing.variety == "Suit" ? DeployersGenerator::Of(thing) : nullptr;
    const NpcManager* person = thing.variety == "Adult" && slot.object().name() == "SuitDiy"
                                   ? thing.mainSlot()->object().Get<NpcManager>()
                                   : nullptr;
    int index = 0;
    if (suit && suit->diyDress) index = suit->SuitIndex;
    if (person && person->isDiyDress) index = person->diyIndex;
    const DoodlingDataInfo* design = DoodlingData::Instance().GetDoodlingDataInfo(std::to_string(index));
    if (!design || !DoodlingTemplateByte::Instance()->Tem(design->style)) return std::nullopt;
    return PaintedDress{index, design->style};
}

}  // namespace

void CustumActionAfterDragMagicPen::EnterCustomActionContact(SandboxSlot& receiver, SandboxObject& giver,
                                                             SandboxBehaviour&) {
    WandMatController* const mat = MatOf(receiver);
    if (mat) mat->BeginSwitch(false);
    if (!mat && !PaintedDressAt(receiver)) return;
    touched_ = receiver;
    _castDuration = 0;
    Sparkle(*receiver.sandboxObject());
    SoundManager::PlaySound("Particle_Magic", &giver.soundTransform());
}

void CustumActionAfterDragMagicPen::Sparkle(const SandboxObject& target) {
    const std::string_view place = target.variety == "WandMat" ? "Sprite"
                                   : target.variety == "Adult" ? "SuitDiy"
                                                               : "Main";
    const SceneObject* middle = target.object().FindBelow(place);
    Destroy(_curPar);
    _curPar = Function::PlayParticleOnSandObject(collisionParticleRoot, target.object(), 100, 0, false);
    if (_curPar && middle) _curPar->worldPosition(Vec2(middle->worldPosition()));
}

void CustumActionAfterDragMagicPen::OnFrame() {
    if (!touched_ || _magicSuccess) return;
    _castDuration += Clock::Delta();
    if (_castDuration >= 0.5f - timeSlack) Cast();
}

void CustumActionAfterDragMagicPen::Cast() {
    DoodlingSceneInfo next = DoodlingSceneInfo::Instance();
    SandboxObject& thing = *touched_->sandboxObject();
    if (const WandMatController* mat = MatOf(*touched_)) {
        next.enterType = 1;
        next.colorStart = 1;
        if (const SceneObject* style = mat->CurrentIcon()) next.style = style->name();
        next.index = DoodlingSceneInfo::DressIndex();
    } else if (const std::optional<PaintedDress> dress = PaintedDressAt(*touched_)) {
        next.enterType = thing.variety == "Suit" ? 2 : 3;
        next.colorStart = 3;
        next.index = dress->index;
        next.style = dress->style;
        next.objectId = Extensions::UpdateObjectId(thing.objectSerializeInfo());
    } else {
        // It was taken off meanwhile.
        return;
    }
    _magicSuccess = true;
    Function::DelayActionWithLock(1.25f, [next] {
        DoodlingSceneInfo::Instance() = next;
        Function::GotoPage(PageNumber::P008);
    });
}

void CustumActionAfterDragMagicPen::EndCustomActionContact(SandboxSlot& receiver, SandboxObject& giver,
                                                           SandboxBehaviour&) {
    if (WandMatController* mat = MatOf(receiver)) mat->BeginSwitch(true);
    // It may touch something else besides.
    if (touched_ != &receiver) return;
    touched_ = nullptr;
    _castDuration = 0;
    Destroy(_curPar);
    _curPar = nullptr;
    SoundManager::PlaySound("Particle_Magic_Stop", &giver.soundTransform());
}

}  // namespace game::Sandbox
