#include <cmath>
#include <string>

#include "engine/drawing/dyn_file.h"
#include "engine/drawing/sprite.h"
#include "tests/bench/bench.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;

namespace {

// Drawn as the game's pictures are: soft shapes on clear ground.
Picture Draw(int number) {
    Picture picture(256, 256);
    for (int y = 0; y < 256; y++) {
        for (int x = 0; x < 256; x++) {
            const float far = std::hypot(x - 128.0f, y - 128.0f) - 90 - 20 * std::sin(x * 0.1f + number);
            const float solid = std::clamp(1 - far, 0.0f, 1.0f);
            const auto shade = static_cast<uint8_t>(120 + y / 4 + (x / 16 + number) % 3 * 30);
            picture.At(x, y) = {shade, static_cast<uint8_t>(255 - shade), static_cast<uint8_t>(y / 2),
                                static_cast<uint8_t>(solid * 255)};
        }
    }
    picture.ColorClearPixels();
    return picture;
}

}  // namespace

// What a page needs before it can be shown.
BENCH(pictures) {
    const TemporaryFolder folder;
    for (int i = 0; i < 300; i++) {
        const std::string name = std::to_string(i), png = Draw(i).EncodePng();
        DynFile file;
        file.width = file.height = file.originWidth = file.originHeight = 256;
        file.spriteInfos = {
            {.name = name, .rect = {0, 0, 256, 256}, .originWidth = 256, .originHeight = 256}};
        file.png = png;
        folder.Put(name + ".dyn", file.Write());
    }
    report.Time("load_300_pictures", 300, [&] {
        Resources::Open(folder.path);
        for (int i = 0; i < 300; i++) bench::Keep(Resources::Load<Sprite>(std::to_string(i)));
        Resources::ReleaseUnused();
        EmptyGraveyard();
    });
}
