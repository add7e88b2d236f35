// A rainbow that comes and goes by day, while the weather is right for it.
#pragma once

#include "engine/drawing/mesh_renderer.h"
#include "engine/motion/tween.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class Rainbow final : public Component {
 public:
    void OnFirstFrame() override;

    // It grows from one side, and withdraws to the other: 0 is nothing, 1 all of it.
    Tween SetProgressWithAnimation(float progress, float duration);
    // Lets it come and go until it is told otherwise.
    void SetVisible(bool visible);

 private:
    void UpdateView();
    void SetProgress(float progress);

    Ref<SandboxObject> _sandboxObject;
    Ref<MeshRenderer> _meshRenderer;
    float _progress = 0;
    // How far it is, and the show around it.
    Tween _tween, _tween2;
    bool _visible = false;
    int _weatherIndex = 0;
};

}  // namespace game::Sandbox
