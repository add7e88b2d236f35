#include "engine/screen/picture.h"

#include <stdexcept>

#include <gtest/gtest.h>

using namespace engine;

TEST(Picture, ComesBackFromItsFile) {
    Picture picture(3, 2, {200, 100, 50, 255});
    picture.At(0, 0) = {1, 2, 3, 0};
    picture.At(2, 1) = {9, 8, 7, 6};
    const std::string png = picture.EncodePng();
    EXPECT_EQ(Picture::Decode(png).pixels, picture.pixels);
    EXPECT_THROW(Picture::Decode(png.substr(0, png.size() / 2)), std::runtime_error);
    EXPECT_THROW(Picture::Decode("no picture"), std::runtime_error);
    EXPECT_THROW(Picture::Decode(""), std::runtime_error);
}
