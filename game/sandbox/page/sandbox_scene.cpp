#include "game/sandbox/page/sandbox_scene.h"

#include "engine/scene/template.h"
#include "game/frame/buttons/homebtn.h"
#include "game/frame/helpers/utilities.h"

namespace game::Sandbox {

COMPONENT(SandboxScene, "Sandbox.SandboxScene");

Routine SandboxScene::Preload() {
    co_await PBase::Preload();
    constexpr const char* rim = "Contents/Common/Prefabs/UI/SandboxAnchorUIGroup.prefab";
    if (const auto group = Utilities::LoadByRelativePath<Template>(rim)) {
        const SceneObject* made = group->Make(anchorUITrans());
        if (_currentScene == PageNumber::P001) made->GetBelow<Homebtn>()->SetStyle(false);
    }
    co_await NextFrame();
}

}  // namespace game::Sandbox
