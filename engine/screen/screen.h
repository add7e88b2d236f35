// The window, or a picture in memory where there is no display, and the graphics that draw into it.
#pragma once

#include <optional>
#include <string>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/screen/picture.h"

namespace engine {

class FrameBuffer;

enum class ScreenKind { Full, Window, Offscreen };

class Screen {
 public:
    // Opens it with a size in pixels. A full screen has its own, and a window fits on the desktop. Throws
    // std::runtime_error when there is no display.
    static void Open(ScreenKind kind, int width, int height, const std::string& title);
    static void Close();
    static bool isOpen();
    // Does anybody look at it? Otherwise its picture is only needed when it is read.
    static bool isSeen();

    // In pixels, as it is now: it follows the window. 1920 by 1080 while none is open.
    static Vec2 size();
    // The part that no notch and no round corner covers: all of it, unless a test says otherwise.
    static Rect safeArea();
    static void safeArea(const std::optional<Rect>& pixels);
    // The shapes in which the game is drawn, as width to height. In another window it keeps to the middle,
    // and the rest stays dark.
    static void LimitShape(float narrowest, float widest);
    // The pixel below a place of the window, which is told in parts of its width and height.
    static Vec2 PixelAt(Vec2 place);
    // Draws at most so many pixels from bottom to top, and shows them as large as the screen is.
    static void LimitHeight(int pixels);
    // Its pixels to an inch; 0 when nobody knows.
    static float dpi();

    // What was drawn last, read back at once.
    static Picture Read();

    // Called around the drawing of a frame: takes over the size of the window, and shows the picture when it
    // is done.
    static void Begin();
    static void Show();
    // Where all that is drawn on it goes.
    static FrameBuffer& buffer();

    // Told before its picture is read: what was put off must be drawn now.
    static Event<>& OnRead();
    // Told before it closes: what lies on the GPU must leave it now.
    static Event<>& OnClose();
};

}  // namespace engine
