#include "engine/app/events.h"

#include <string>

#include <SDL2/SDL.h>

#include "engine/app/app.h"
#include "engine/base/utf8.h"
#include "engine/input/fingers.h"
#include "engine/input/keys.h"
#include "engine/input/wheel.h"
#include "engine/scene/world.h"
#include "engine/screen/screen.h"

namespace engine {

namespace {

// From parts of the width and height, counted from the top left.
Vec2 ScreenPoint(float x, float y) { return Screen::PixelAt({x, 1 - y}); }

Vec2 MousePoint(Uint32 windowId, int x, int y) {
    int width = 1, height = 1;
    SDL_GetWindowSize(SDL_GetWindowFromID(windowId), &width, &height);
    return ScreenPoint((x + 0.5f) / width, (y + 0.5f) / height);
}

// The left button is a finger. While a control key is held it has a second one, mirrored through the screen's
// middle.
struct Mouse {
    Vec2 position{0, 0};
    bool held = false;
    bool down[2] = {false, false};

    void Tell() {
        Put(0, held, position);
        Put(1, held && (SDL_GetModState() & KMOD_CTRL), Screen::size() - position);
    }

    void Put(int number, bool wanted, Vec2 at) {
        const FingerSource source{FingerSource::Mouse, number};
        if (down[number]) Fingers::Move(source, at);
        if (wanted && !down[number]) Fingers::Press(source, at);
        if (!wanted && down[number]) Fingers::Release(source);
        down[number] = wanted;
    }
} mouse;

std::string KeyName(SDL_Keycode key) {
    if (key == SDLK_APPLICATION) return "menu";  // so it is called on the keyboard
    return Lower(SDL_GetKeyName(key));
}

void Handle(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            world::TellFocus(true);
            break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            world::TellFocus(false);
            break;
        case SDL_WINDOWEVENT_MINIMIZED:
            App::Background(true);
            break;
        case SDL_WINDOWEVENT_RESTORED:
            App::Background(false);
            break;
    }
}

void Handle(const SDL_Event& event) {
    const FingerSource touch{FingerSource::Touch, event.tfinger.fingerId};
    switch (event.type) {
        case SDL_QUIT:
            App::Quit();
            break;
        case SDL_WINDOWEVENT:
            Handle(event.window);
            break;

        case SDL_FINGERDOWN:
            Fingers::Press(touch, ScreenPoint(event.tfinger.x, event.tfinger.y));
            break;
        case SDL_FINGERMOTION:
            Fingers::Move(touch, ScreenPoint(event.tfinger.x, event.tfinger.y));
            break;
        case SDL_FINGERUP:
            Fingers::Move(touch, ScreenPoint(event.tfinger.x, event.tfinger.y));
            Fingers::Release(touch);
            break;

        case SDL_MOUSEMOTION:
            mouse.position = MousePoint(event.motion.windowID, event.motion.x, event.motion.y);
            mouse.Tell();
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) break;
            mouse.position = MousePoint(event.button.windowID, event.button.x, event.button.y);
            mouse.held = event.button.state == SDL_PRESSED;
            mouse.Tell();
            break;
        case SDL_MOUSEWHEEL:
            Wheel::Turn({event.wheel.preciseX, event.wheel.preciseY}, mouse.position);
            break;

        case SDL_KEYDOWN:
            Keys::Press(KeyName(event.key.keysym.sym));
            mouse.Tell();
            break;
        case SDL_KEYUP:
            Keys::Release(KeyName(event.key.keysym.sym));
            mouse.Tell();
            break;
        case SDL_TEXTINPUT:
            Keys::Type(event.text.text);
            break;
    }
}

}  // namespace

void HandleEvents() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) Handle(event);
}

}  // namespace engine
