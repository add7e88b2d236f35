// Tells things when they come near the view, and when they are far from it.
#pragma once

#include <utility>
#include <vector>

#include "engine/scene/component.h"
#include "game/sandbox/objects/i_renderer_clipper.h"

namespace game::Sandbox {

using namespace engine;

class RendererClipperManager final : public Component {
 public:
    // That of the current scene; null when it has none.
    static RendererClipperManager* instance() { return instance_.get(); }

    void OnCreate() override { instance_ = this; }
    void OnLateFrame() override;
    int latePriority() const override { return late::clipping; }

    // It counts as out of view until it is seen. False when the current scene has no manager.
    static bool AddClipper(IRendererClipper& clipper);
    static void RemoveClipper(const IRendererClipper& clipper);

    // Nothing is clipped until the page is built.
    bool valid = false;

 private:
    static inline Ref<RendererClipperManager> instance_;

    struct State {
        IRendererClipper* clipper;
        bool visible;
    };
    std::vector<State> states_, walked_;
    bool isFirstCheck_ = true;
};

}  // namespace game::Sandbox
