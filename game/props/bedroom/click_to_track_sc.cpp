/*
 * Listens to the slot's taps and reports each as "interact", with the current page's name and
 * `TrackID`, both read at the moment of the tap.
 */
#include "game/props/bedroom/click_to_track_sc.h"

#include "game/foundation/data_page.h"
#include "game/sandbox/objects/sandbox_slot.h"
#include "game/services/ktasc_helper.h"

namespace game::Sandbox {

COMPONENT(ClickToTrackSC, "ClickToTrackSC");

void ClickToTrackSC::OnFirstFrame() {
    Need<SandboxSlot>().onClick().Add(this, [this] {
        if (!TrackID.empty())
            KTASCHelper::Track("interact", {NameOf(DataPage::instance().currentPage()), TrackID});
    });
}

}  // namespace game::Sandbox
