// Keeps all fingers from what lies below, while input is locked.
#pragma once

#include "engine/scene/component.h"

namespace engine {
class Image;
}

namespace game {

using namespace engine;

class GlobalEventBlock final : public Component {
 public:
    static Ref<GlobalEventBlock> instance();

    // Can't be seen, and blocks while it is enabled.
    Image& panelImage() const { return *panelImage_; }

    void OnCreate() override;

 private:
    Ref<Image> panelImage_;
};

}  // namespace game
