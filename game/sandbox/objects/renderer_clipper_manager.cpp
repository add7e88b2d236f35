#include "game/sandbox/objects/renderer_clipper_manager.h"

#include <algorithm>

#include "game/sandbox/objects/sandbox_camera.h"

namespace game::Sandbox {

COMPONENT(RendererClipperManager, "Sandbox.RendererClipperManager");

bool RendererClipperManager::AddClipper(IRendererClipper& clipper) {
    if (!instance_) return false;
    std::vector<State>& states = instance_->states_;
    const auto known = std::ranges::find(states, &clipper, &State::clipper);
    if (known != states.end()) {
        known->visible = false;
    } else {
        states.push_back({&clipper, false});
    }
    return true;
}

void RendererClipperManager::RemoveClipper(const IRendererClipper& clipper) {
    if (instance_)
        std::erase_if(instance_->states_, [&](const State& state) { return state.clipper == &clipper; });
}

void RendererClipperManager::OnLateFrame() {
    const SandboxCamera* camera = SandboxCamera::instance();
    if (!valid || !camera) return;
    const Rect view = camera->view();
    const Vec2 reach = view.size() * 0.75f;
    const Rect clip{view.center() - reach, view.center() + reach};
    const bool isFirst = std::exchange(isFirstCheck_, false);

    walked_ = states_;
    for (const State& was : walked_) {
        // One that was told before may have taken it away.
        const auto state = std::ranges::find(states_, was.clipper, &State::clipper);
        if (state == states_.end()) continue;
        const Rect area = was.clipper->GetRendererRect();
        const bool visible = area.max.x > clip.min.x && area.min.x < clip.max.x && area.max.y > clip.min.y &&
                             area.min.y < clip.max.y;
        if (visible == state->visible && !isFirst) continue;
        state->visible = visible;
        was.clipper->Cull(clip, visible);
    }
}

}  // namespace game::Sandbox
