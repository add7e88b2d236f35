#include "engine/screen/picture.h"

#include <array>
#include <cstdio>
#include <cstdlib>
#include <stdexcept>

#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>
#include <fmt/core.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <jpeglib.h>

#include "engine/base/random.h"
#include "engine/screen/large_jpeg.h"

using namespace engine;

namespace {

// A photo of a red wall, 40 by 20 pixels.
std::string Jpeg() {
    SDL_Surface* wall = SDL_CreateRGBSurfaceWithFormat(0, 40, 20, 24, SDL_PIXELFORMAT_RGB24);
    SDL_FillRect(wall, nullptr, SDL_MapRGB(wall->format, 255, 0, 0));
    std::string bytes(10'000, 0);
    SDL_RWops* file = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
    IMG_SaveJPG_RW(wall, file, 0, 90);
    bytes.resize(SDL_RWtell(file));
    SDL_RWclose(file);
    SDL_FreeSurface(wall);
    return bytes;
}

// The same photo as a camera writes it that was held in that way, with a white corner at the top left.
std::string JpegOf(char orientation) {
    SDL_Surface* wall = SDL_CreateRGBSurfaceWithFormat(0, 64, 32, 24, SDL_PIXELFORMAT_RGB24);
    const SDL_Rect corner{0, 0, 16, 16};
    SDL_FillRect(wall, &corner, SDL_MapRGB(wall->format, 255, 255, 255));
    std::string bytes(10'000, 0);
    SDL_RWops* file = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
    IMG_SaveJPG_RW(wall, file, 0, 90);
    bytes.resize(SDL_RWtell(file));
    SDL_RWclose(file);
    SDL_FreeSurface(wall);
    // A list with one entry: tag 0x112, a short number, one of them, its value.
    std::string notes("Exif\0\0MM\0*\0\0\0\x8\0\x1\x1\x12\0\x3\0\0\0\x1\0\x1\0\0\0\0\0\0", 32);
    notes[25] = orientation;
    return bytes.substr(0, 2) + std::string("\xff\xe1\0\x22", 4) + notes + bytes.substr(2);
}

// A photo for the press, 16 by 16 pixels, of the inks cyan, magenta, yellow and black. As programs do, it
// tells how much of each is missing.
std::string PressJpeg(std::array<JSAMPLE, 4> inks) {
    jpeg_error_mgr errors;
    jpeg_compress_struct writer;
    writer.err = jpeg_std_error(&errors);
    jpeg_create_compress(&writer);
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&writer, &bytes, &size);
    constexpr int side = 16;
    writer.image_width = writer.image_height = side;
    writer.input_components = 4;
    writer.in_color_space = JCS_CMYK;
    jpeg_set_defaults(&writer);
    jpeg_start_compress(&writer, TRUE);
    std::vector<JSAMPLE> pixels;
    for (int x = 0; x < side; x++)
        for (const JSAMPLE ink : inks) pixels.push_back(255 - ink);
    for (JSAMPROW row = pixels.data(); writer.next_scanline < side;) jpeg_write_scanlines(&writer, &row, 1);
    jpeg_finish_compress(&writer);
    jpeg_destroy_compress(&writer);
    std::string file(reinterpret_cast<const char*>(bytes), size);
    std::free(bytes);
    return file;
}

// Why it can't be read.
std::string Complaint(std::string_view bytes) {
    try {
        Picture::Decode(bytes);
        return "";
    } catch (const std::runtime_error& error) {
        return error.what();
    }
}

}  // namespace

TEST(Picture, ComesBackFromItsFile) {
    Picture picture(3, 2, {200, 100, 50, 255});
    picture.At(0, 0) = {1, 2, 3, 0};
    picture.At(2, 1) = {9, 8, 7, 6};
    EXPECT_EQ(Picture::Decode(picture.EncodePng()).pixels, picture.pixels);
    const Picture solid(3, 2, {200, 100, 50, 255});
    constexpr size_t kindOfPixels = 25;
    EXPECT_EQ(solid.EncodePng()[kindOfPixels], 2) << "red, green and blue";
    EXPECT_EQ(Picture::Decode(solid.EncodePng()).pixels, solid.pixels);

    // Some cameras write more marks than they need.
    const Picture photo = Picture::Decode(Jpeg().insert(2, "\xff\xff"));
    ASSERT_EQ(photo.pixels.size(), 40 * 20);
    EXPECT_GT(photo.At(3, 3).r, 250);
    EXPECT_LT(photo.At(3, 3).g, 5);
}

TEST(Picture, PhotosStandUprightHoweverTheCameraWasHeld) {
    // Where the corner goes, by the ways in which a camera can be held.
    const struct {
        char orientation;
        bool isUpright, isLeft, isTop;
    } cases[] = {{1, false, true, true},  {2, false, false, true}, {3, false, false, false},
                 {4, false, true, false}, {5, true, true, true},   {6, true, false, true},
                 {7, true, false, false}, {8, true, true, false}};
    for (const auto& each : cases) {
        const std::string file = JpegOf(each.orientation);
        for (const int length : {64, 16}) {
            SCOPED_TRACE(fmt::format("held in way {}, {} pixels", int{each.orientation}, length));
            // Large ones can be read smaller at once.
            const Picture photo = Picture::Decode(length < 64 ? SmallerJpeg(file, {8, 5}) : file);
            ASSERT_EQ(photo.width, each.isUpright ? length / 2 : length);
            const int edge = length / 16, x = each.isLeft ? edge : photo.width - 1 - edge,
                      y = each.isTop ? photo.height - 1 - edge : edge;
            EXPECT_GT(photo.At(x, y).r, 200);
            EXPECT_LT(photo.At(photo.width - 1 - x, photo.height - 1 - y).r, 50);
        }
    }
}

TEST(Picture, PhotosForThePressHaveTheirColours) {
    const Picture photo = Picture::Decode(PressJpeg({0, 255, 255, 51}));
    const Color32 red = photo.At(8, 8);
    EXPECT_NEAR(red.r, 204, 4);
    EXPECT_LT(std::max(red.g, red.b), 5);
    EXPECT_EQ(red.a, 255);
}

TEST(Picture, LongOnesAreReadByThoseWhoMakeThemSmaller) {
    const std::string panorama = Picture(9000, 2, {200, 100, 50, 255}).EncodePng();
    EXPECT_THAT(Complaint(panorama), testing::HasSubstr("too many"));
    EXPECT_EQ(Picture::Decode(panorama, Picture::anyLength).width, 9000);
}

TEST(Picture, ShrinksToTheMeanOfWhatEachPixelCovers) {
    Picture dots(4, 2, {0, 0, 0, 255});
    dots.At(0, 0) = dots.At(1, 1) = {200, 0, 0, 255};
    // Clear pixels have no say in the colour.
    dots.At(2, 0) = dots.At(3, 1) = {255, 255, 255, 0};
    const Picture small = dots.Shrunk(2, 1);
    EXPECT_EQ(small.At(0, 0), Color32(100, 0, 0, 255));
    EXPECT_EQ(small.At(1, 0), Color32(0, 0, 0, 128));
}

TEST(Picture, DamagedFilesAreRefusedBeforeTheyCostAnything) {
    const std::string png = Picture(30, 20, {200, 100, 50, 255}).EncodePng(), jpeg = Jpeg();
    const auto with = [](std::string bytes, size_t place, std::string_view patch) {
        return bytes.replace(place, patch.size(), patch);
    };
    const size_t jpegSize = jpeg.find("\xff\xc0") + 5;
    struct {
        const char* what;
        std::string bytes, reason;
    } cases[] = {
        {"nothing", "", "no PNG or JPEG"},
        {"a text", "no picture", "no PNG or JPEG"},
        {"half a PNG", png.substr(0, png.size() / 2), ""},
        {"half a JPEG", jpeg.substr(0, jpeg.size() / 2), "missing"},
        {"a huge PNG", with(png, 16, "\x7f\xff\xff\xff\x7f\xff\xff\xff"), "too many"},
        {"a large PNG without pixels", with(png, 16, std::string("\0\0\x10\0\0\0\x10\0", 8)), "missing"},
        {"a huge JPEG", with(jpeg, jpegSize, "\xff\xff\xff\xff"), "too many"},
        {"a PNG with a monstrous chunk", with(png, 33, "\x7f\xff\xff\xff"), "missing"},
        {"a JPEG without a size", with(jpeg, jpeg.find("\xff\xc0"), "\xff\xec"), "size"},
        {"a large JPEG without pixels", with(jpeg, jpegSize, std::string("\x10\0\x10\0", 4)), "missing"},
    };
    for (const auto& each : cases) {
        const std::string complaint = Complaint(each.bytes);
        EXPECT_NE(complaint, "") << each.what;
        EXPECT_THAT(complaint, testing::HasSubstr(each.reason)) << each.what;
    }

    // Whatever else is wrong with a file, it is refused or read, but never harms.
    for (const std::string& whole : {png, jpeg}) {
        for (int i = 0; i < 40; i++) {
            std::string bytes = whole;
            for (int change = Random::Int(1, 4); change > 0; change--)
                Random::Pick(bytes) = static_cast<char>(Random::Int(0, 256));
            Complaint(bytes);
        }
    }
}
