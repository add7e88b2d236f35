#include "engine/screen/coming_picture.h"

#include <vector>

#include <gtest/gtest.h>

namespace engine {

TEST(ComingPicture, ArrivesAsItWasWrittenAndKnowsItsSizeBefore) {
    std::vector<Picture> written;
    std::vector<ComingPicture> coming;
    for (int i = 1; i <= 50; i++) {
        written.emplace_back(i, 300, Color32(i, 2, 3, 255));
        coming.emplace_back(written.back().EncodePng());
        ComingPicture forgotten(written.back().EncodePng());
    }
    for (size_t i = written.size(); i-- > 0;) {
        EXPECT_EQ(coming[i].width(), written[i].width);
        EXPECT_EQ(coming[i].Take().pixels, written[i].pixels);
        EXPECT_FALSE(coming[i]);
    }
}

TEST(ComingPicture, TellsOfDamageAtTheLatestWhenItIsTaken) {
    std::string png = Picture(64, 64, {1, 2, 3, 255}).EncodePng();
    EXPECT_THROW(ComingPicture(png.substr(0, png.size() / 2)), std::runtime_error);
    EXPECT_THROW(ComingPicture("no picture"), std::runtime_error);
    png[png.find("IDAT") + 8] ^= 0x55;
    ComingPicture damaged(png);
    EXPECT_EQ(damaged.height(), 64);
    EXPECT_THROW(damaged.Take(), std::runtime_error);
}

}  // namespace engine
