#include "game/props/magic_room/custom_action_paper_txt.h"

#include <fmt/format.h>

#include "engine/skeleton/skeleton_body.h"

namespace game::Sandbox {

COMPONENT(CustomActionPaperTxt, "CustomActionPaperTxt");
STATE_BEHAVIOUR(PaperTxtAnimatorBehaviour, "PaperTxtAnimatorBehaviour");

void CustomActionPaperTxt::OnFirstFrame() {
    slot->onClick().Add(this, [this] { animator->SetBool("isIn", !animator->GetBool("isIn")); });
}

void PaperTxtAnimatorBehaviour::OnEnter(Animator& animator, const Controller::State&, int) {
    constexpr int texts = 3;
    animator.Need<SkeletonBody>().skin(fmt::format("0{}", tuanIndex));
    tuanIndex = tuanIndex % texts + 1;
}

}  // namespace game::Sandbox
