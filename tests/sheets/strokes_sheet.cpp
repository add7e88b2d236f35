// Draws the stroke of every pen into a picture, to look at them:
//
//     build/play/strokes-sheet strokes.png          with the slider in its middle
//     build/play/strokes-sheet strokes.png 1        with the widest brushes; 0 has the finest
#include <cstdio>
#include <cstdlib>

#include "engine/base/files.h"
#include "engine/storage/resources.h"
#include "game/data/config_table.h"
#include "game/painting/texture_painter_manager.h"
#include "tests/bench/unseen_screen.h"

using namespace engine;

int main(int count, char** words) {
    if (count < 2) {
        std::fputs("usage: strokes-sheet PICTURE.png [0..1]\n", stderr);
        return 2;
    }
    const float slider = count > 2 ? std::strtof(words[2], nullptr) : 0.5f;
    const bench::UnseenScreen screen;
    Resources::Open(bench::ProgramFolder() / "package");

    constexpr int columns = 9, width = 212, height = 126;
    const auto pens = game::PenTemplateByte::Instance()->Lis();
    const int rows = (static_cast<int>(pens.size()) + columns - 1) / columns;
    const Ref<RenderTexture> sheet = RenderTexture::Create(columns * width, rows * height);
    sheet->Clear({0.93f, 0.9f, 0.97f, 1});
    int place = 0;
    for (const auto& row : pens) {
        game::Pen pen;
        pen.Take(*row);
        pen.ScaleBy(slider);
        const Vec2 corner(place % columns * width, (rows - 1 - place / columns) * height);
        const Ref<Texture> stroke = game::TexturePainterManager::DrawSample(pen, width, height);
        if (stroke) sheet->Draw(Rect{corner, corner + stroke->size()}, *stroke);
        place++;
    }
    return WriteFile(words[1], sheet->Read().EncodePng()) ? 0 : 1;
}
