#include "game/spare/panels/shell/static_splash.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>

#include "engine/base/files.h"
#include "engine/motion/tween.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/temporary_folder.h"
#include "tests/engine/ui/page.h"

using namespace engine;
using game::Shell::StaticSplash;

namespace {

// Landscapes are red and twice as wide as high, portraits green and the other way round.
class StaticSplashTest : public Page {
 protected:
    StaticSplashTest() {
        const std::filesystem::path shader = "Shaders/PVShader/Color.glsl";
        package.Put(shader.string(), *ReadFile(std::getenv("KITE_PACKAGE_DIR") / shader));
        package.Put("StreamingAssets/Splash/Default-Landscape.png", Picture(64, 32, red).EncodePng());
        package.Put("StreamingAssets/Splash/Default-Portrait.png", Picture(32, 64, green).EncodePng());
        package.Put("StreamingAssets/Broken/Default-Landscape.png", "no picture");
        Resources::Open(package.path);
    }

    static void Wait(float seconds) {
        for (int i = 0; i < seconds * 60; i++) RunFrame();
    }
    static void Resize(int width, int height) {
        Screen::Close();
        Screen::Open(ScreenKind::Offscreen, width, height, "test");
        RunFrame();
    }
    // Does it cover the screen from corner to corner?
    static bool Covers(Color32 color) {
        RunFrame();
        const Picture seen = Screen::Read();
        return std::ranges::all_of(seen.pixels, [&](const Color32& pixel) { return pixel == color; });
    }

    TemporaryFolder package;
};

}  // namespace

TEST_F(StaticSplashTest, CoversEveryScreen) {
    for (const auto& [width, height, color] :
         {std::tuple(200, 150, red), std::tuple(320, 180, red), std::tuple(400, 180, red),
          std::tuple(150, 200, green), std::tuple(180, 400, green)}) {
        SCOPED_TRACE(width);
        Resize(width, height);
        StaticSplash::Show("Splash");
        EXPECT_TRUE(Covers(color));
        Resize(300, 100);
        EXPECT_TRUE(Covers(color)) << "the window has another size now";
        StaticSplash::Hide();
        Wait(0.5f);
        EXPECT_TRUE(Covers(black));
    }
}

TEST_F(StaticSplashTest, FadesWhileTheNextMayCome) {
    const ErrorLines errors;
    StaticSplash::Hide();
    StaticSplash::Show("Splash");
    StaticSplash::Show("Nowhere");
    EXPECT_EQ(errors.lines,
              (std::vector<std::string>{"需要先调用StaticSplash.Show", "仅能存在一个静态Splash!"}));
    Scenes::CreateEmpty("next");
    Scenes::Unload(Scenes::Named("test"));
    Wait(0.1f);
    EXPECT_TRUE(Covers(red)) << "it stays when the scenes change";

    StaticSplash::Hide();
    Wait(0.3f);
    const Color32 fading = PixelAt(100, 50);
    EXPECT_GT(fading.r, 20);
    EXPECT_LT(fading.r, 235);
    KillAllTweens();
    EXPECT_TRUE(Covers(black)) << "no change of pages leaves it half clear";

    StaticSplash::Show("Nowhere");
    EXPECT_TRUE(Covers(white));
    StaticSplash::Hide();
    StaticSplash::Show("Broken");
    Wait(0.5f);
    EXPECT_TRUE(Covers(white));
    EXPECT_EQ(errors.lines.size(), 3u);
    StaticSplash::Hide();
}
