/*
 * Answers the hide and show events by setting the alpha of the object's canvas group to 0 or 1,
 * with a group added where there is none. The object itself stays active.
 */
#include "game/spare/frame/views/canvas_group_agent.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/canvas_group.h"
#include "game/frame/pages/kite_tale_atlas.h"

namespace game {

COMPONENT(CanvasGroupAgent, "CanvasGroupAgent");

void CanvasGroupAgent::OnCallHideUI(const HideUI&) { object().GetOrAdd<CanvasGroup>()->alpha(0); }
void CanvasGroupAgent::OnCallShowUI(const ShowUI&) { object().GetOrAdd<CanvasGroup>()->alpha(1); }

Architecture& CanvasGroupAgent::GetArchitecture() const { return KiteTaleAtlas::Interface(); }

}  // namespace game
