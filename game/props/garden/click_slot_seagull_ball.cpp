#include "game/props/garden/click_slot_seagull_ball.h"

#include <fmt/format.h>

#include "game/frame/pages/function.h"
#include "game/props/pet_room/click_ball.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/behaviours/sandbox_behaviour_hold.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/behaviours/sandbox_behaviour_pack.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/memory.h"
#include "game/sandbox/records/sandbox_object_manager.h"

namespace game::Sandbox {

COMPONENT(ClickSlotSeagullBall, "P004.ClickSlotSeagullBall");
COMPONENT(ClickSlotGiftBox, "P004.ClickSlotGiftBox");

void ClickSlotSeagullBall::OnFirstFrame() {
    auto& slot = Need<SandboxSlot>();
    slot.onClick().Add(this, [this] { OnClickBall(); });
    if (slot.sandboxObject()->variety == "SeagullBall" && giftPrefab.empty()) object().GetOrAdd<ClickBall>();
}

void ClickSlotSeagullBall::OnClickBall() {
    if (giftPrefab.empty()) return;
    SandboxObject* gift = SandboxObjectManager::CreateObject(giftPrefab, &SandboxWorld::instance()->object());
    if (!gift) return;
    const Vec2 place = object().worldPosition();
    gift->object().worldPosition(place);
    SandboxObjectManager::MarkObjectCreatedType(*gift, CreatedType::New);
    SandboxObjectManager::SerializeObjectAndBehaviour(*gift, true, false);
    const auto scraps = Function::PlayParticleOnSandObject(
        "Particles/Prefabs/P003BedRoom/P003_PackagingBag.prefab", gift->object(), 999);
    if (scraps) scraps->worldPosition(Vec2(gift->object().NeedBelow("Main").worldPosition()));

    SandboxObject& wrapping = *Need<SandboxSlot>().sandboxObject();
    const bool isHeld = dynamic_cast<SandboxBehaviourHold*>(wrapping.currentBehaviour.get());
    const Ref<SandboxSlot> hand = isHeld ? wrapping.belongSlot : nullptr;
    Landing::TakeOut(wrapping);
    if (auto* packed =
            SandboxBehaviourManager::GetBehaviour<SandboxBehaviourPack>(*gift->mainSlot(), wrapping))
        packed->Start();

    auto* holds = hand ? SandboxBehaviourManager::GetBehaviour<SandboxBehaviourHold>(*hand, *gift) : nullptr;
    if (holds) {
        holds->Enter();
        holds->Start();
    } else {
        SandboxBehaviour::PutDown(*gift, place);
    }
}

// It is kept under the name of the whole ball.
static std::string KeyOf(const ClickSlotSeagullBall& ball) {
    return fmt::format("{}_{}", ball.object().NeedAbove<SandboxObject>().object().name(), ball.typeName());
}

void ClickSlotSeagullBall::Serialize() {
    Extensions::UpdateExtraData(RecordOf(object()), KeyOf(*this), giftPrefab.empty());
}
void ClickSlotSeagullBall::Deserialize() {
    const auto isEmpty = Extensions::GetExtraData<bool>(RecordOf(object()), KeyOf(*this));
    // Older saves have it under the name of the part.
    if (isEmpty ? *isEmpty : Recall<bool>(*this).value_or(false)) giftPrefab.clear();
}

}  // namespace game::Sandbox
