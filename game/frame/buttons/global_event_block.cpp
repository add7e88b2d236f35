/*
 * Keeps one screen panel above the pages to catch touches. It starts disabled, so whoever locks
 * input has to enable panelImage() and disable it again afterwards.
 */
#include "game/frame/buttons/global_event_block.h"

#include "engine/ui/image.h"
#include "game/foundation/kept.h"
#include "game/frame/views/screen_panel.h"

namespace game {

COMPONENT(GlobalEventBlock, "GlobalEventBlock");

Ref<GlobalEventBlock> GlobalEventBlock::instance() {
    return FindOrKeep<GlobalEventBlock>("[GlobalEventBlock]");
}

void GlobalEventBlock::OnCreate() {
    constexpr int abovePages = 2000;
    panelImage_ = AddScreenPanel(object(), abovePages);
    panelImage_->enabled(false);
}

}  // namespace game
