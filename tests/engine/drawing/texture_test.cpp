/*
 * Checks that textures keep their own pixels while others are made, rewritten and freed around
 * them, and that filter, wrap and solid pixels come out as told. Drawn copies a texture into a
 * render texture and reads that, so a comparison covers what is drawn and not just what the
 * texture itself returns. ReleaseUnused and EmptyGraveyard follow once references are dropped, so
 * that places can be used again while a test still runs.
 */
#include "engine/drawing/texture.h"

#include <map>

#include "engine/base/random.h"
#include "engine/drawing/painter.h"
#include "engine/drawing/render_texture.h"
#include "tests/engine/drawing/small_screen.h"

using namespace engine;

using TextureTest = SmallScreen;

namespace {

// Every pixel differs from its neighbours and from those of other pictures.
Picture Pattern(int width, int height, int seed) {
    Picture pattern(width, height);
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
            pattern.At(x, y) = Color32(x * 3 + seed, y * 5 + seed, (x + y) * 7 + seed, 255);
    return pattern;
}

Picture Drawn(const Texture& texture) {
    const Ref<RenderTexture> copy = RenderTexture::Create(texture.width(), texture.height());
    copy->Copy(texture);
    return copy->Read();
}

}  // namespace

TEST_F(TextureTest, ManyComeAndGoWithoutTouchingEachOther) {
    Random::Seed(1);
    std::map<int, Ref<Texture>> textures;
    std::map<int, Picture> pictures;
    for (int i = 0; i < 400; i++) {
        const int number = Random::Int(0, 60);
        pictures[number] = Pattern(Random::Int(1, 300), Random::Int(1, 300), i);
        // An odd round rewrites the texture in place, often with another size; an even one drops
        // it and makes a new one. A number that comes up for the first time has an empty reference
        // and takes the second branch.
        if (textures[number] && i % 2) {
            textures[number]->Write(pictures[number]);
        } else {
            textures[number] = Texture::Create(pictures[number]);
        }
        EXPECT_EQ(Drawn(*textures[number]).pixels, pictures[number].pixels) << i;
        Resources::ReleaseUnused();
        EmptyGraveyard();
    }
    // So far each was checked right after it was filled; this finds those that a later one has
    // damaged.
    for (const auto& [number, texture] : textures) {
        EXPECT_EQ(texture->Read().pixels, pictures[number].pixels);
        EXPECT_EQ(Drawn(*texture).pixels, pictures[number].pixels);
    }
}

TEST_F(TextureTest, SolidPixelsAreKnownWhateverBecomesOfThem) {
    Picture picture(90, 2);
    picture.At(70, 1) = red;
    const Ref<Texture> texture = Texture::Create(picture);
    EXPECT_TRUE(texture->IsSolid(70, 1));
    const Ref<RenderTexture> board = RenderTexture::Create(90, 2);
    board->Copy(*texture);
    // The board got its pixels by copying, not from a picture, yet must give the same answers.
    for (const Ref<Texture>& each : {texture, Ref<Texture>(board)}) {
        EXPECT_TRUE(each->IsSolid(70, 1));
        EXPECT_FALSE(each->IsSolid(69, 1));
        EXPECT_FALSE(each->IsSolid(70, 0));
    }

    board->Clear({1, 0, 0, 1});
    EXPECT_TRUE(board->IsSolid(69, 1));
    texture->Write(Picture(80, 1, red));
    EXPECT_TRUE(texture->IsSolid(69, 0));
    EXPECT_FALSE(texture->IsSolid(69, 1)) << "it has become smaller";
}

TEST_F(TextureTest, EdgesAndPixelsAreDrawnAsTold) {
    Picture picture(2, 1, red);
    picture.At(1, 0) = blue;
    const Ref<Texture> texture = Texture::Create(picture);
    const auto row = [&](const Rect& uv) {
        const Ref<RenderTexture> board = RenderTexture::Create(8, 1);
        Painter& painter = Painter::Get();
        painter.Look(board.get(), {{0, 0}, {8, 1}});
        painter.Use();
        painter.Quad(*texture, CornersOf({{0, 0}, {8, 1}}, {}), uv, Color());
        std::string colors;
        for (const Color32 pixel : board->Read().pixels)
            colors += pixel == red ? 'r' : pixel == blue ? 'b' : '-';
        return colors;
    };
    // The middles of the two texels lie at 2 and 6 of the 8 pixels: outside them the colour is
    // plain, and the four pixels between are mixed.
    EXPECT_EQ(row({{0, 0}, {1, 1}}), "rr----bb");
    texture->filter(Filter::Point);
    EXPECT_EQ(row({{0, 0}, {1, 1}}), "rrrrbbbb");
    // With uv up to 2, a texel takes two pixels. Beyond 1 the last texel goes on, until
    // Wrap::Repeat starts the picture again.
    EXPECT_EQ(row({{0, 0}, {2, 1}}), "rrbbbbbb");
    texture->wrap(Wrap::Repeat);
    EXPECT_EQ(row({{0, 0}, {2, 1}}), "rrbbrrbb");
}

TEST_F(TextureTest, AFrameThatIsReadLateShowsWhatIsGoneSince) {
    SpriteRenderer* small = Put(Picture(20, 20, red), {-0.5f, 0, 0});
    SpriteRenderer* large = Put(Picture(600, 20, green), {3.2f, 0, 0});
    SpriteRenderer* painted = Put(Picture(1, 1), {0, 0, 0});
    const Ref<RenderTexture> board = RenderTexture::Create(20, 20);
    board->Clear({0, 0, 1, 1});
    painted->sprite = Sprite::Create(board);
    RunFrame();

    // The frame is drawn but not yet read. What it was drawn from is dropped now, and yellow
    // textures of the same widths follow, so yellow in the picture would mean that a place was
    // reused too early.
    for (SpriteRenderer* each : {small, large, painted}) each->sprite = nullptr;
    board->Release();
    Resources::ReleaseUnused();
    EmptyGraveyard();
    // What comes next may get the same place on the GPU.
    for (const int width : {20, 600}) Drawn(*Texture::Create(Picture(width, 20, yellow)));
    const Picture seen = Screen::Read();
    EXPECT_EQ(seen.At(50, 50), red);
    EXPECT_EQ(seen.At(150, 50), green);
    EXPECT_EQ(seen.At(100, 50), blue);
}
