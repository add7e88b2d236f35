/*
 * Compares RgbToHsl with known colours; hue, saturation and lightness run from 0 to 1, and grey
 * has hue and saturation 0.
 */
#include "game/spare/frame/helpers/color_handle.h"

#include <gtest/gtest.h>

using engine::Vec3;
using game::ColorHandle;

TEST(ColorHandleTest, ColoursHaveHueSaturationAndLightness) {
    EXPECT_EQ(ColorHandle::RgbToHsl(1, 0, 0), Vec3(0, 1, 0.5f));
    EXPECT_EQ(ColorHandle::RgbToHsl(0.5f, 0.5f, 0.5f), Vec3(0, 0, 0.5f));
    // Lightness is (0.75 + 0.5) / 2, saturation 0.25 / 0.75 and hue 300 of 360 degrees.
    const Vec3 plum = ColorHandle::RgbToHsl(0.75f, 0.5f, 0.75f);
    EXPECT_NEAR(plum.x, 5 / 6.0f, 1e-6f);
    EXPECT_NEAR(plum.y, 1 / 3.0f, 1e-6f);
    EXPECT_NEAR(plum.z, 0.625f, 1e-6f);
}
