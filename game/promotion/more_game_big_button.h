// The large button that leads to other games. It goes when there are none to show, and doesn't come back on
// the same page.
#pragma once

#include "engine/scene/component.h"
#include "engine/ui/raw_image.h"

namespace game {

using namespace engine;

class MoreGameBigButton final : public Component {
 public:
    // Its Chinese and its English face.
    Ref<RawImage> zh, en;

    FIELDS(zh, en)

    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroy() override;
};

}  // namespace game
