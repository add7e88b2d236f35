#include "game/painting/texture_painter.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/random.h"

using namespace game;
using testing::ElementsAre;

namespace {

constexpr Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1}, white{1, 1, 1, 1};

Ref<Texture> Plain(int width, int height) { return Texture::Create(Picture(width, height)); }

struct Painting {
    std::unique_ptr<TexturePainter> painter;

    Painting(PaintTypes type, const Pen& pen) : painter(TexturePainter::Create(type)) {
        Random::Seed(1);
        painter->canvasSize = {512, 512};
        painter->Take(pen);
    }
    // A tap there, and on through the other points, one in a frame.
    std::vector<Print> Stroke(const std::vector<Vec2>& points) const {
        std::vector<Print> all = painter->ClickDraw(points.front());
        for (const Vec2 point : points) std::ranges::move(painter->Drawing(point), std::back_inserter(all));
        painter->EndDraw();
        return all;
    }
    // To the right, one step in a frame; where each print lies then, as seen from the first point.
    std::vector<Vec2> Right(int steps, float length) const {
        std::vector<Vec2> points, middles;
        for (int i = 0; i <= steps; i++) points.push_back({100 + static_cast<float>(i) * length, 200});
        for (const Print& print : Stroke(points))
            middles.push_back(glm::round(BoundsOf(print.place).center() - points.front()));
        return middles;
    }
};

std::vector<Color> ColorsOf(const std::vector<Print>& prints) {
    std::vector<Color> colors;
    for (const Print& print : prints) colors.push_back(print.color);
    return colors;
}

}  // namespace

TEST(TexturePainter, PrintsABrushAllAlongTheWay) {
    const Painting line(PaintTypes::Line, {.penTexs = {Plain(40, 20)}, .drawLerpDamp = 0.5f});
    const Vec2 tap(0, 0);
    EXPECT_THAT(line.Right(1, 35), ElementsAre(tap, Vec2(0, 0), Vec2(10, 0), Vec2(20, 0), Vec2(30, 0)));
    EXPECT_THAT(line.Right(1, 8), ElementsAre(tap, Vec2(0, 0)));
    EXPECT_THAT(line.Right(3, 0), ElementsAre(tap)) << "a finger that rests";
    EXPECT_TRUE(line.Stroke({{512, 10}}).empty()) << "beside the canvas";
    EXPECT_EQ(line.Stroke({{511, 10}}).size(), 1);
    EXPECT_TRUE(line.Stroke({{-500, 10}, {-100, 10}}).empty());
}

TEST(TexturePainter, ColoursDriftOrChangeWithTaps) {
    Pen pen{.penColors = {red, blue}, .penTexs = {Plain(10, 10)}, .drawLerpDamp = 0.1f};
    const Painting drifting(PaintTypes::Line, pen);
    drifting.painter->frameTime = 0.03f;
    const std::vector<Color> way = ColorsOf(drifting.Stroke({{100, 100}, {150, 100}}));
    ASSERT_EQ(way.size(), 51);
    EXPECT_EQ(way[33], red);
    EXPECT_LT(way[50].r, way[40].r);

    pen.penColors = {red, green, blue};
    for (const PaintTypes type : {PaintTypes::SCLine, PaintTypes::SCSpray}) {
        const Painting changing(type, pen);
        for (const Color& color : {red, green, blue, red})
            EXPECT_THAT(ColorsOf(changing.Stroke({{100, 100}, {101, 100}})), ElementsAre(color, color));
        changing.painter->Take(pen);
        EXPECT_EQ(changing.Stroke({{100, 100}})[0].color, green) << "the same pen goes on";
    }
}

TEST(TexturePainter, LightLiesUnderTheNewestCores) {
    const Painting glow(PaintTypes::GlowLine,
                        {.penColors = {red}, .penTexs = {Plain(20, 20), Plain(9, 9)}, .drawLerpDamp = 0.5f});
    const std::vector<Print> tap = glow.painter->ClickDraw({100, 100});
    ASSERT_EQ(tap.size(), 2);
    EXPECT_EQ(BoundsOf(tap[0].place), (Rect{{40, 40}, {160, 160}}));
    EXPECT_EQ(BoundsOf(tap[1].place), (Rect{{90, 90}, {110, 110}}));
    EXPECT_THAT(ColorsOf(tap), ElementsAre(red, white));

    glow.painter->Drawing({100, 100});
    // 25 lights, the core of the tap, and 25 new cores, of which ten are printed again the next time.
    EXPECT_EQ(glow.painter->Drawing({350, 100}).size(), 51);
    EXPECT_EQ(glow.painter->Drawing({360, 100}).size(), 1 + 1 + 10 + 1);
    // A slow hand leaves no more light than a quick one: else that would cover the older cores.
    const auto quick = glow.Right(20, 10), slow = glow.Right(200, 1);
    EXPECT_EQ(quick, slow);

    const Painting dark(PaintTypes::GlowLine, {.penTexs = {Plain(20, 20)}});
    EXPECT_TRUE(dark.Stroke({{100, 100}, {200, 100}}).empty()) << "a pen without light";
}

TEST(TexturePainter, PicturesFollowTheStroke) {
    Pen pen{.penTexs = {Plain(30, 40), Plain(30, 40)}, .drawLerpDamp = 1 / 3.0f, .changeRate = 100};
    const Painting trail(PaintTypes::SequenceImage, pen);
    // The fourth part of the way reaches 120, and all its steps have a picture.
    EXPECT_THAT(trail.Right(5, 30), ElementsAre(Vec2(0), Vec2(90, 0), Vec2(100, 0), Vec2(110, 0)));
    const std::vector<Print> prints = trail.Stroke({{100, 100}, {220, 100}});
    for (size_t i = 1; i < prints.size(); i++) EXPECT_NE(prints[i].picture, prints[i - 1].picture);
    EXPECT_EQ(BoundsOf(prints[0].place).size(), Vec2(50)) << "room for turning";

    const Painting sticker(PaintTypes::StickerPainter, pen);
    const std::vector<Print> stuck = sticker.Stroke({{100, 100}, {300, 100}});
    ASSERT_EQ(stuck.size(), 1);
    EXPECT_EQ(BoundsOf(stuck[0].place), (Rect{{85, 80}, {115, 120}}));
}

TEST(TexturePainter, PicturesLieBesideALine) {
    // The line has no texture that could be printed, so that only the pictures are left.
    Pen pen{.penTexs = {nullptr, Plain(10, 8)}, .changeRate = 50};
    const auto beside = [&](PaintTypes type) { return Painting(type, pen).Right(6, 20); };
    EXPECT_THAT(beside(PaintTypes::URImageLine), ElementsAre(Vec2(60, 15), Vec2(120, 15)));
    EXPECT_THAT(beside(PaintTypes::DLImageLine), ElementsAre(Vec2(60, -15), Vec2(120, -15)));
    EXPECT_THAT(beside(PaintTypes::DottedImageLine), ElementsAre(Vec2(60, 0), Vec2(120, 0)));
    pen.penTexs.push_back(Plain(10, 8));
    for (const Print& print :
         Painting(PaintTypes::RelatedImageLine, pen).Stroke({{0, 200}, {60, 200}, {120, 200}}))
        EXPECT_EQ(BoundsOf(print.place).center().y, print.picture == pen.penTexs[1] ? 185 : 215);

    pen = {.penTexs = {Plain(2, 2)}, .drawLerpDamp = 2, .changeRate = 1000};
    EXPECT_THAT(Painting(PaintTypes::DottedImageLine, pen).Right(1, 30),
                ElementsAre(Vec2(0), Vec2(5, 0), Vec2(15, 0), Vec2(25, 0)));
}

TEST(TexturePainter, ThreeLinesRunSideBySide) {
    const Painting lines(PaintTypes::MoreLine,
                         {.penColors = {red, green, blue}, .penTexs = {Plain(10, 10)}, .drawLerpDamp = 0.5f});
    // The tap and the first part of the way only show where they begin.
    EXPECT_THAT(lines.Right(2, 10), ElementsAre(Vec2(10, 0), Vec2(15, 0), Vec2(10, -20), Vec2(15, -20),
                                                Vec2(10, 20), Vec2(15, 20)));
    EXPECT_THAT(ColorsOf(lines.Stroke({{100, 100}, {103, 100}, {106, 100}})), ElementsAre(red, green, blue));
}

TEST(TexturePainter, PatternsKeepTheirSizeAndPicturesFit) {
    Pen pen{.penTexs = {Plain(10, 10)}, .sourceTex = Plain(128, 1024)};
    const auto part = [&](PaintTypes type, bool magic = false) {
        const auto painter = TexturePainter::Create(type, magic);
        painter->canvasSize = {512, 512};
        painter->Take(pen);
        return painter->source().part;
    };
    EXPECT_EQ(part(PaintTypes::GlitterLine), Vec2(4, 0.5f));
    EXPECT_EQ(part(PaintTypes::Scribble), Vec2(1, 0.5f));
    EXPECT_EQ(part(PaintTypes::Scribble, true), Vec2(1, 1));
}
