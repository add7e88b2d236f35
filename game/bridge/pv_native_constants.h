// Sizes, places and colours, as the host knows them.
#pragma once

#include <string_view>

namespace game::PAVEN {

// Holds the codes for banner sizes, special places, text colours and the way a device is held, all
// fixed at compile time.
struct PVNativeConstants {
    // Banners; AUTO lets the host choose the size.
    static constexpr char ADSIZE_BANNER = '1';
    // The sizes are characters, not numbers: '2' is 50 in ASCII and does not equal 2.
    static constexpr char ADSIZE_IAB_MRECT = '2';
    static constexpr char ADSIZE_IAB_BANNER = '3';
    static constexpr char ADSIZE_IAB_LEADERBOARD = '4';
    static constexpr char ADSIZE_BANNER_AUTO = '5';
    // The values repeat between the axes: -1 is left for x, but top for y.
    static constexpr int ADPOS_X_LEFT = -1;
    static constexpr int ADPOS_X_CENTER = -2;
    static constexpr int ADPOS_Y_TOP = -1;
    static constexpr int ADPOS_Y_BOTTOM = -2;

    // The button that leads to other games.
    static constexpr int MOREGAME_BUTTON_POS_X_RIGHT = -1;
    // For the button, -1 means right or bottom, the opposite of a banner's -1.
    static constexpr int MOREGAME_BUTTON_POS_Y_BOTTOM = -1;
    static constexpr char MOREGAME_TEXT_HIDE = '0';
    static constexpr char MOREGAME_TEXT_COLOR_WHITE = '1';
    static constexpr char MOREGAME_TEXT_COLOR_BLACK = '2';

    static constexpr std::string_view DEVICE_ORIENTATION_UNKNOWN = "0";
    static constexpr std::string_view DEVICE_ORIENTATION_FACEUP = "1";
    static constexpr std::string_view DEVICE_ORIENTATION_FACEDOWN = "2";
    static constexpr std::string_view DEVICE_ORIENTATION_LandscapeLeft = "3";
    static constexpr std::string_view DEVICE_ORIENTATION_LandscapeRight = "4";
    static constexpr std::string_view DEVICE_ORIENTATION_Portrait = "5";
    static constexpr std::string_view DEVICE_ORIENTATION_PortraitUpsideDown = "6";
};

}  // namespace game::PAVEN
