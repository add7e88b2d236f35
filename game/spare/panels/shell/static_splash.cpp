/*
 * Shows a textured quad through a camera of its own and fades it out on Hide. Show adds the
 * component, whose OnCreate builds camera and quad, and Load then puts the picture on them.
 * OnLateFrame keeps the quad as large as the view needs. The static reference admits one splash at
 * a time, and Hide gives it up before the fade starts.
 */
#include "game/spare/panels/shell/static_splash.h"

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/motion/tween.h"
#include "engine/scene/scenes.h"
#include "engine/screen/screen.h"
#include "game/data/file_helper.h"

namespace game::Shell {

COMPONENT(StaticSplash, "StaticSplash");

void StaticSplash::Show(const std::string& splashPath) {
    if (sLastStaticSplash) return LogError("仅能存在一个静态Splash!");
    sLastStaticSplash = SceneObject::Create("__StaticSplash__")->Add<StaticSplash>();
    sLastStaticSplash->Load(splashPath);
}

void StaticSplash::Hide() {
    if (!sLastStaticSplash) return LogError("需要先调用StaticSplash.Show");
    // Emptied at once, so that Show works while this one still fades; the functions below hold
    // their own reference.
    const Ref<StaticSplash> splash = std::exchange(sLastStaticSplash, nullptr);
    const auto alpha = [splash] { return splash->mSplashQuad->material().GetColor("_Color").a; };
    const auto fade = [splash](float to) {
        splash->mSplashQuad->material().Set("_Color", Color{1, 1, 1, to});
    };
    // It also goes when a change of pages kills all tweens.
    Animate(alpha, fade, 0, 0.3f).Delay(0.15f).Ease(Ease::Linear).OnEnded([splash] {
        // The object may be gone already when the tween ends.
        if (splash) Destroy(&splash->object());
    });
}

void StaticSplash::OnCreate() {
    Scenes::Keep(&object());
    // Far from everything that other cameras see, and over all that they draw.
    object().worldPosition(Vec2(1000, 1000));
    camera_ = object().Add<Camera>();
    camera_->depth = 99;

    mSplashQuad = SceneObject::Create("__splashQuad", &object())->Add<MeshRenderer>();
    mSplashQuad->object().localPosition(Vec3(0, 0, 1));
    mSplashQuad->mesh = Mesh::Create();
    // The quad is one unit wide and high around its middle, so its scale is also its size.
    mSplashQuad->mesh->vertices = {{-0.5f, -0.5f}, {-0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, -0.5f}};
    mSplashQuad->mesh->uvs = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
    // Two triangles that share the diagonal from corner 0 to corner 2.
    mSplashQuad->mesh->parts = {{0, 1, 2, 0, 2, 3}};
    mSplashQuad->materials = {Material::Create("PVShader/Color")};
}

void StaticSplash::Load(const std::string& splashPath) {
    const Vec2 screen = Screen::size();
    // 1920 by 1080 takes the landscape picture; a square screen takes the portrait one.
    const std::string path = fmt::format("{}/{}/Default-{}.png", Platform::STREAMING_ASSETS_PATH(),
                                         splashPath, screen.x > screen.y ? "Landscape" : "Portrait");
    if (const auto bytes = ReadFile(path)) {
        // A file that can't be decoded is logged, and the splash goes on without a picture.
        try {
            picture_ = Texture::Create(Picture::Decode(*bytes));
            mSplashQuad->material().Set("_MainTex", picture_);
        } catch (const std::exception& error) {
            LogError("{}: {}", path, error.what());
        }
    }
    // Sizes the quad right away instead of waiting for the next late frame.
    OnLateFrame();
}

void StaticSplash::OnLateFrame() {
    // Without a picture the view stands in for it, which makes the factor below 1.
    const Vec2 view = camera_->view().size(), picture = picture_ ? picture_->size() : view;
    // The larger factor fills the view and lets the rest hang over. For a view of 20 by 10 and a
    // picture of 1000 by 1000, it is 0.02, so the quad is 20 by 20.
    mSplashQuad->object().localScale(picture * std::max(view.x / picture.x, view.y / picture.y));
}

}  // namespace game::Shell
