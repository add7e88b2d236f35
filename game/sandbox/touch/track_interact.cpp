#include "game/sandbox/touch/track_interact.h"

#include "game/foundation/data_page.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/services/ktasc_helper.h"

namespace game::Sandbox {

void TrackInteract(const SandboxObject& thing, const std::string& other) {
    KTASCHelper::Track("interact", {NameOf(DataPage::instance().currentPage()), 2, thing.path, other});
}

}  // namespace game::Sandbox
