#include "engine/screen/picture.h"

#include <algorithm>
#include <cstring>
#include <memory>
#include <stdexcept>

#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>

namespace engine {

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// Files begin with the top row, our pictures with the bottom one.
void CopyUpsideDown(const uint8_t* from, size_t fromPitch, uint8_t* to, size_t toPitch, int rows,
                    size_t rowBytes) {
    for (int row = 0; row < rows; row++)
        std::memcpy(to + toPitch * (rows - 1 - row), from + fromPitch * row, rowBytes);
}

}  // namespace

Picture::Picture(int width, int height, Color32 color)
    : width(width), height(height), pixels(static_cast<size_t>(width) * height, color) {}

Picture Picture::Decode(std::string_view bytes) {
    SDL_RWops* file = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    if (!file) throw std::runtime_error("the file is empty");
    Surface read(IMG_Load_RW(file, 1), SDL_FreeSurface);
    if (!read) throw std::runtime_error(SDL_GetError());
    Surface rgba(SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    if (!rgba) throw std::runtime_error(SDL_GetError());

    Picture picture(rgba->w, rgba->h);
    const size_t rowBytes = sizeof(Color32) * picture.width;
    CopyUpsideDown(static_cast<uint8_t*>(rgba->pixels), rgba->pitch,
                   reinterpret_cast<uint8_t*>(picture.pixels.data()), rowBytes, picture.height, rowBytes);
    return picture;
}

std::string Picture::EncodePng() const {
    Surface surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32),
                    SDL_FreeSurface);
    if (!surface) throw std::runtime_error(SDL_GetError());
    const size_t rowBytes = sizeof(Color32) * width;
    CopyUpsideDown(reinterpret_cast<const uint8_t*>(pixels.data()), rowBytes,
                   static_cast<uint8_t*>(surface->pixels), surface->pitch, height, rowBytes);

    // The library writes into memory of a fixed size only; a PNG is at most a hundredth larger than its rows.
    std::string bytes((rowBytes + 1) * height / 100 * 101 + 4096, '\0');
    SDL_RWops* memory = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
    const bool written = memory && IMG_SavePNG_RW(surface.get(), memory, 0) == 0;
    bytes.resize(written ? SDL_RWtell(memory) : 0);
    if (memory) SDL_RWclose(memory);
    if (!written) throw std::runtime_error(SDL_GetError());
    return bytes;
}

void Picture::ColorClearPixels() {
    for (int y = 0; y < height; y++) {
        for (int x = 0; x < width; x++) {
            if (At(x, y).a > 0) continue;
            int r = 0, g = 0, b = 0, found = 0;
            for (int ny = std::max(y - 1, 0); ny <= std::min(y + 1, height - 1); ny++) {
                for (int nx = std::max(x - 1, 0); nx <= std::min(x + 1, width - 1); nx++) {
                    const Color32 near = At(nx, ny);
                    if (near.a == 0) continue;
                    r += near.r, g += near.g, b += near.b, found++;
                }
            }
            if (found == 0) continue;
            At(x, y) = {uint8_t(r / found), uint8_t(g / found), uint8_t(b / found), 0};
        }
    }
}

}  // namespace engine
