#include "engine/screen/screen.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <memory>
#include <optional>

#include <malloc.h>

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>

#include "engine/base/fail.h"
#include "engine/base/log.h"
#include "engine/screen/frame_buffer.h"

namespace engine {

namespace {

// What LimitShape has told.
float narrowest = 0, widest = std::numeric_limits<float>::infinity();

// All that is open at once, and closes in the reverse order.
struct Display {
    ScreenKind kind;
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    std::unique_ptr<FrameBuffer> buffer;
    int heightLimit = std::numeric_limits<int>::max();

    explicit Display(ScreenKind kind) : kind(kind) {}
    ~Display() {
        buffer.reset();
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    // Its own pixels, however many of them are drawn.
    SDL_Point size() const {
        SDL_Point size{0, 0};
        SDL_GL_GetDrawableSize(window, &size.x, &size.y);
        return {std::max(size.x, 1), std::max(size.y, 1)};
    }
    // Where the picture is shown in it.
    SDL_Rect shown() const {
        const SDL_Point full = size();
        const auto width = static_cast<int>(std::min<float>(full.x, std::round(full.y * widest))),
                   height = static_cast<int>(std::min<float>(full.y, std::round(full.x / narrowest)));
        return {(full.x - width) / 2, (full.y - height) / 2, width, height};
    }
};

// Never destroyed: when the program ends without closing it, those who would take back what is theirs may be
// gone.
std::unique_ptr<Display>& display = *new std::unique_ptr<Display>;

Uint32 WindowFlags(ScreenKind kind) {
    const Uint32 always = SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI;
    switch (kind) {
        case ScreenKind::Full:
            return always | SDL_WINDOW_FULLSCREEN_DESKTOP;
        case ScreenKind::Window:
            return always | SDL_WINDOW_RESIZABLE;
        case ScreenKind::Offscreen:
            break;
    }
    return always;
}

// Without a GPU, drawing takes and gives back megabytes in each frame. To have them from the system
// anew every time would take longer than many a frame.
void KeepMemory() {
    constexpr int megabyte = 1 << 20;
    mallopt(M_MMAP_THRESHOLD, 4 * megabyte);
    mallopt(M_TRIM_THRESHOLD, 64 * megabyte);
    // What one thread has left, all others can use.
    mallopt(M_ARENA_MAX, 1);
}

}  // namespace

void Screen::Open(ScreenKind kind, int width, int height, const std::string& title) {
    Close();
    KeepMemory();
    if (kind == ScreenKind::Offscreen)
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    // Fingers are told as fingers only, and the mouse as the mouse.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    const bool begun = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    auto opening = std::make_unique<Display>(kind);
    // Where there is no display, the library would draw unseen.
    const std::string driver = begun ? SDL_GetCurrentVideoDriver() : "";
    if (!begun || (kind != ScreenKind::Offscreen && (driver == "offscreen" || driver == "dummy")))
        Fail("There is no display to play on.");

    SDL_Rect desktop;
    if (kind == ScreenKind::Full && SDL_GetDisplayBounds(0, &desktop) == 0) {
        width = desktop.w;
        height = desktop.h;
    }
    if (kind == ScreenKind::Window && SDL_GetDisplayUsableBounds(0, &desktop) == 0 &&
        (width > desktop.w || height > desktop.h)) {
        // A smaller one of the same shape, with room for its frame.
        const double fit = 0.9 * std::min(double(desktop.w) / width, double(desktop.h) / height);
        width = static_cast<int>(width * fit);
        height = static_cast<int>(height * fit);
    }
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    // Nothing but a finished picture comes onto the window itself.
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    opening->window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width,
                                       height, WindowFlags(kind));
    if (opening->window) opening->context = SDL_GL_CreateContext(opening->window);
    if (!opening->context) Fail("This display can't show the game's pictures: {}.", SDL_GetError());
    SDL_GL_SetSwapInterval(1);
    display = std::move(opening);
    Begin();
    Log("The screen has {} by {} pixels, drawn by {}", size().x, size().y,
        reinterpret_cast<const char*>(glGetString(GL_RENDERER)));
}

void Screen::Close() {
    if (!display) return;
    OnClose()();
    display.reset();
}

bool Screen::isOpen() { return display != nullptr; }
bool Screen::isSeen() { return display && display->kind != ScreenKind::Offscreen; }

Vec2 Screen::size() {
    if (!display) return {1920, 1080};
    const SDL_Rect shown = display->shown();
    const int height = std::min(shown.h, display->heightLimit);
    return {std::max(shown.w * height / shown.h, 1), height};
}

static std::optional<Rect> knownSafeArea;
Rect Screen::safeArea() { return knownSafeArea.value_or(Rect{{0, 0}, size()}); }
void Screen::safeArea(const std::optional<Rect>& pixels) { knownSafeArea = pixels; }

void Screen::LimitShape(float narrowestShape, float widestShape) {
    narrowest = narrowestShape;
    widest = widestShape;
}

Vec2 Screen::PixelAt(Vec2 place) {
    if (!display) return place * size();
    const SDL_Point full = display->size();
    const SDL_Rect shown = display->shown();
    return (place * Vec2(full.x, full.y) - Vec2(shown.x, shown.y)) / Vec2(shown.w, shown.h) * size();
}

void Screen::LimitHeight(int pixels) {
    if (display) display->heightLimit = pixels;
}

float Screen::dpi() {
    float dpi = 0;
    if (isSeen()) SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(display->window), &dpi, nullptr, nullptr);
    return dpi;
}

Picture Screen::Read() {
    OnRead()();
    const FrameBuffer& buffer = *display->buffer;
    Picture picture(buffer.width, buffer.height);
    buffer.Bind();
    glReadPixels(0, 0, buffer.width, buffer.height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    return picture;
}

void Screen::Begin() {
    const int width = static_cast<int>(size().x), height = static_cast<int>(size().y);
    std::unique_ptr<FrameBuffer>& buffer = display->buffer;
    if (buffer && buffer->width == width && buffer->height == height) return;
    buffer.reset();
    buffer = std::make_unique<FrameBuffer>(width, height);
}

FrameBuffer& Screen::buffer() { return *display->buffer; }

Event<>& Screen::OnRead() {
    static Event<> event;
    return event;
}

Event<>& Screen::OnClose() {
    static Event<> event;
    return event;
}

void Screen::Show() {
    // Where nobody waits for a frame to be seen, the driver would hoard them.
    if (!isSeen()) return glFlush();
    const FrameBuffer& buffer = *display->buffer;
    buffer.Bind();
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    const SDL_Rect shown = display->shown();
    if (shown.x > 0 || shown.y > 0) {
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    glBlitFramebuffer(0, 0, buffer.width, buffer.height, shown.x, shown.y, shown.x + shown.w,
                      shown.y + shown.h, GL_COLOR_BUFFER_BIT,
                      shown.h == buffer.height ? GL_NEAREST : GL_LINEAR);
    SDL_GL_SwapWindow(display->window);
}

}  // namespace engine
