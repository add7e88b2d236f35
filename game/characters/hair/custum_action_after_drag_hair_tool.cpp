#include "game/characters/hair/custum_action_after_drag_hair_tool.h"

#include "engine/animation/animator.h"
#include "engine/skeleton/skeleton_player.h"
#include "game/characters/hair/hairdo.h"
#include "game/sandbox/objects/sandbox_object_tween.h"
#include "game/sandbox/touch/track_interact.h"

namespace game::Sandbox {

COMPONENT(CustumActionAfterDragHairTool, "Sandbox.CustumActionAfterDragHairTool");

namespace {

constexpr std::string_view clippers = "003", tongs = "004", scissors = "005", dryer = "007";

}  // namespace

bool CustumActionAfterDragHairTool::Is(std::string_view number) const {
    return object().name() == fmt::format("HairTool_P003_{}", number);
}
bool CustumActionAfterDragHairTool::isBrush() const { return Need<SandboxObject>().variety == "Brush"; }

// --- Carried

void CustumActionAfterDragHairTool::StartCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    if (isBrush()) Restart(wiggling_, Wiggle());
    if (Is(dryer)) object().NeedBelow<SkeletonPlayer>(Search::InactiveToo).Play("aniStart", true);
}

Routine CustumActionAfterDragHairTool::Wiggle() {
    co_await Seconds(0.2);
    auto& brush = Need<SandboxObject>();
    const float angle = brush.configs.drag.dragAngle;
    const auto turn = [&](float to, float seconds) {
        return SandboxObjectTween::DoLocalRotate(brush, to, seconds).Ease(Ease::Linear);
    };
    while (true) {
        co_await turn(angle - 3, 0.1f);
        co_await turn(angle + 6, 0.2f);
        co_await turn(angle, 0.1f);
    }
}

void CustumActionAfterDragHairTool::EndCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    wiggling_.Stop();
    haircutCor_.Stop();
    if (Is(dryer)) object().NeedBelow<SkeletonPlayer>(Search::InactiveToo).Clear();
    StopSpecialEffect();
}

// --- In somebody's hair

bool CustumActionAfterDragHairTool::Touches(const SandboxSlot& receiver) const {
    return receiver.sandboxObject()->variety == "Adult" && receiver.object().name() == "ParticleHair" &&
           !isBrush();
}

void CustumActionAfterDragHairTool::EnterCustomActionContact(SandboxSlot& receiver, SandboxObject& giver,
                                                             SandboxBehaviour&) {
    if (!Touches(receiver)) return;
    PlaySpecialEffect();
    const int hair = Is(clippers) ? 46 : Is(tongs) ? 61 : Is(scissors) ? 47 : 0;
    if (hair == 0) return;
    TrackInteract(giver, receiver.sandboxObject()->path);
    Restart(haircutCor_, DoHairCut(receiver, hair));
}

void CustumActionAfterDragHairTool::EndCustomActionContact(SandboxSlot& receiver, SandboxObject&,
                                                           SandboxBehaviour&) {
    if (Touches(receiver)) StopSpecialEffect();
}

void CustumActionAfterDragHairTool::Work(bool atWork) {
    const SceneObject* looks = Need<SandboxObject>().mainSlot()->object().children().front();
    const std::vector<SceneObject*> parts = looks->children();
    if (Is(scissors)) {
        object().NeedBelow<Animator>().enabled(atWork);
        if (atWork) return;
        for (SceneObject* half : parts) half->localRotation(0);
    } else if (parts.size() > 1) {
        parts[0]->active(!atWork);
        parts[1]->active(atWork);
    }
}

Routine CustumActionAfterDragHairTool::DoHairCut(Ref<SandboxSlot> receiver, int hairIndex) {
    co_await Seconds(0.5);
    if (!receiver) co_return;
    const SandboxObject& person = *receiver->sandboxObject();
    Characters::Hairdo::TakeOffCurlers(person);
    Characters::Hairdo::Change(person, hairIndex, "NpcHairDye",
                               Vec2(person.object().NeedBelow("Hair").worldPosition()));
}

}  // namespace game::Sandbox
