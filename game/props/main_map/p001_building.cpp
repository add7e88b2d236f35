#include "game/props/main_map/p001_building.h"

#include "engine/scene/scene_object.h"
#include "game/frame/buttons/adaptable_event.h"
#include "game/frame/pages/function.h"
#include "game/frame/views/control_manager.h"

namespace game::P001 {

COMPONENT(P001Building, "P001.P001Building");

void P001Building::OnFirstFrame() {
    using Framework::GetEvent;
    GetEvent(object(), Framework::InteractionType::OnClick).call([self = Ref<P001Building>(this)] {
        if (self) self->Start(self->Enter());
    });
}

Routine P001Building::Enter() {
    const auto control = Framework::ControlObject::Create();
    control->isLocked(true);
    // It has sounded already, when it was touched.
    co_await Seconds(Function::PlayQAction(object(), {.originscale = object().localScale(),
                                                      .power = 1.1f,
                                                      .playSound = false,
                                                      .isP001Building = true}));
    control->isLocked(false);
    if (pageNumber != PageNumber::None) Function::GotoPage(pageNumber);
}

}  // namespace game::P001
