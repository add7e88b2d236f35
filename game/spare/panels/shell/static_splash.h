// A picture over the whole screen, until the game behind it is ready.
//
//     StaticSplash::Show("Splash");      with Default-Landscape.png and Default-Portrait.png in there
//     StaticSplash::Hide();
#pragma once

#include <string>

#include "engine/drawing/camera.h"
#include "engine/drawing/mesh_renderer.h"

namespace game::Shell {

using namespace engine;

class StaticSplash final : public Component {
 public:
    // The folder lies among the files that come with the package. Without a picture in there, the screen is
    // white.
    static void Show(const std::string& splashPath);
    // It fades. Another one may be shown at once.
    static void Hide();

    void OnCreate() override;
    // Covers the view also when that changes.
    void OnLateFrame() override;

 private:
    void Load(const std::string& splashPath);

    // The one that is shown.
    static inline Ref<StaticSplash> sLastStaticSplash;

    Ref<Camera> camera_;
    Ref<MeshRenderer> mSplashQuad;
    Ref<Texture> picture_;
};

}  // namespace game::Shell
