#include "engine/screen/picture.h"

#include <algorithm>
#include <cstring>
#include <memory>

#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>

#include "engine/base/fail.h"

namespace engine {

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// Files begin with the top row, our pictures with the bottom one.
void CopyUpsideDown(const uint8_t* from, size_t fromPitch, uint8_t* to, size_t toPitch, int rows,
                    size_t rowBytes) {
    for (int row = 0; row < rows; row++)
        std::memcpy(to + toPitch * (rows - 1 - row), from + fromPitch * row, rowBytes);
}

// A number of two or four bytes, the highest first. What lies behind the end of the file counts as 0.
int64_t NumberAt(std::string_view bytes, size_t place, size_t length) {
    int64_t number = 0;
    for (const char byte : bytes.substr(std::min(place, bytes.size()), length))
        number = number << 8 | static_cast<uint8_t>(byte);
    return number;
}

// What a file says of itself, before memory is spent on it.
struct Claim {
    int64_t width = 0, height = 0;
    // However empty they are, no byte can stand for more.
    int64_t pixelsPerByte = 1;
};

constexpr std::string_view missing = "a part of it is missing";

// A PNG has chunks: their length, name and data, and a checksum.
Claim ReadPngHead(std::string_view bytes) {
    constexpr size_t signature = 8, frame = 12;
    std::string_view name;
    for (size_t at = signature; name != "IEND"; at += frame + NumberAt(bytes, at, 4)) {
        if (at + frame > bytes.size() || at + frame + NumberAt(bytes, at, 4) > bytes.size()) Fail(missing);
        name = bytes.substr(at + 4, 4);
        if (at == signature && name != "IHDR") Fail("it does not begin with its size");
    }
    constexpr int64_t bestCompression = 1032;
    constexpr int colors[] = {1, 1, 3, 1, 2, 1, 4, 1};
    const int64_t pixelBits = NumberAt(bytes, 24, 1) * colors[NumberAt(bytes, 25, 1) % 8];
    return {NumberAt(bytes, 16, 4), NumberAt(bytes, 20, 4),
            8 * bestCompression / std::max<int64_t>(pixelBits, 1)};
}

// A JPEG has sections, which begin with a mark of two bytes and their length. Its size comes before its
// pixels.
Claim ReadJpegHead(std::string_view bytes) {
    constexpr int64_t pixels = 0xffda, padding = 0xffff;
    for (size_t at = 2; at + 4 <= bytes.size();) {
        const int64_t mark = NumberAt(bytes, at, 2), length = NumberAt(bytes, at + 2, 2);
        if (mark == padding) {
            at++;
            continue;
        }
        if (mark < 0xffc0 || mark == pixels || length < 2) break;
        const bool isFrame = mark <= 0xffcf && mark != 0xffc4 && mark != 0xffc8 && mark != 0xffcc;
        // Squares of 8 by 8 pixels take at least a bit each.
        if (isFrame) return {NumberAt(bytes, at + 7, 2), NumberAt(bytes, at + 5, 2), 8 * 64};
        at += 2 + length;
    }
    Fail("it does not tell its size");
}

// Fails when a file can't hold what it claims, or too much.
void Check(const Claim& claim, std::string_view bytes, int64_t longestSide) {
    constexpr int64_t mostPixels = 1 << 25;
    if (std::max(claim.width, claim.height) > longestSide || claim.width * claim.height > mostPixels)
        Fail("{} by {} pixels are too many", claim.width, claim.height);
    if (claim.width * claim.height > static_cast<int64_t>(bytes.size()) * claim.pixelsPerByte) Fail(missing);
}

// How a camera was held: 1 is upright, the others are told in Turned. Photos tell it in a section that begins
// with "Exif", as the value of tag 0x112.
int OrientationOf(std::string_view jpeg) {
    constexpr int64_t exifMark = 0xffe1, pixels = 0xffda, tag = 0x112;
    for (size_t at = 2; at + 4 <= jpeg.size();) {
        const int64_t mark = NumberAt(jpeg, at, 2), length = NumberAt(jpeg, at + 2, 2);
        if (mark < 0xff00 || mark == pixels || length < 2) break;
        const std::string_view section = jpeg.substr(at + 4, static_cast<size_t>(length - 2));
        at += static_cast<size_t>(2 + length);
        if (mark != exifMark || !section.starts_with("Exif") || section.size() < 14) continue;

        const std::string_view notes = section.substr(6);
        const bool smallFirst = notes.starts_with("II");
        const auto number = [&](size_t place, size_t size) {
            std::string digits(notes.substr(std::min(place, notes.size()), size));
            if (smallFirst) std::ranges::reverse(digits);
            return NumberAt(digits, 0, size);
        };
        const auto list = static_cast<size_t>(number(4, 4));
        for (int64_t i = 0; i < number(list, 2); i++) {
            const size_t entry = list + 2 + static_cast<size_t>(i) * 12;
            if (entry + 12 > notes.size()) break;
            if (number(entry, 2) == tag) return static_cast<int>(number(entry + 8, 2));
        }
    }
    return 1;
}

// Photos for the press have four inks, and so much of each is missing: the library gives them in the wrong
// order, with the black one as the alpha channel.
void MixInks(Picture& photo) {
    for (Color32& pixel : photo.pixels) {
        const auto light = [&](int ink) { return static_cast<uint8_t>(ink * pixel.a / 255); };
        pixel = {light(pixel.b), light(pixel.g), light(pixel.r), 255};
    }
}

// Brings a photo upright.
Picture Turned(Picture photo, int orientation) {
    if (orientation < 2 || orientation > 8) return photo;
    const bool liesOnItsSide = orientation > 4;
    const int width = photo.width, height = photo.height;
    Picture upright(liesOnItsSide ? height : width, liesOnItsSide ? width : height);
    for (int y = 0; y < upright.height; y++) {
        for (int x = 0; x < upright.width; x++) {
            const int fromRight = upright.width - 1 - x, fromTop = upright.height - 1 - y;
            const auto [column, row] = [&]() -> std::pair<int, int> {
                switch (orientation) {
                    case 2:
                        return {fromRight, y};
                    case 3:
                        return {fromRight, fromTop};
                    case 4:
                        return {x, fromTop};
                    case 5:
                        return {fromTop, fromRight};
                    case 6:
                        return {fromTop, x};
                    case 7:
                        return {y, x};
                    default:
                        return {y, fromRight};
                }
            }();
            upright.At(x, y) = photo.At(column, row);
        }
    }
    return upright;
}

}  // namespace

Picture::Picture(int width, int height, Color32 color)
    : width(width), height(height), pixels(static_cast<size_t>(width) * height, color) {}

Picture Picture::Decode(std::string_view bytes, int longestSide) {
    const bool isPng = IsPng(bytes), isJpeg = bytes.starts_with("\xff\xd8");
    if (!isPng && !isJpeg) Fail("it is no PNG or JPEG picture");
    Check(isPng ? ReadPngHead(bytes) : ReadJpegHead(bytes), bytes, longestSide);
    // The JPEG library would show the missing part in grey.
    if (isJpeg && bytes.rfind("\xff\xd9") == bytes.npos) Fail(missing);

    // The library keeps the last error of every thread, and frees it only when it is told that the thread
    // ends.
    thread_local const struct ErrorOfThread {
        ~ErrorOfThread() { SDL_TLSCleanup(); }
    } error;
    // At first it looks for the libraries, which must not happen on two threads at once.
    [[maybe_unused]] static const int formats = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
    SDL_RWops* file = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    Surface read(isPng ? IMG_LoadPNG_RW(file) : IMG_LoadJPG_RW(file), SDL_FreeSurface);
    SDL_RWclose(file);
    if (!read) Fail("{}", SDL_GetError());
    const bool hasInks = isJpeg && read->format->Amask != 0;
    // Most have that format already.
    if (read->format->format != SDL_PIXELFORMAT_RGBA32)
        read.reset(SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!read) Fail("{}", SDL_GetError());

    Picture picture;
    picture.width = read->w;
    picture.height = read->h;
    // Large ones take long to fill: each pixel is written once.
    picture.pixels.reserve(static_cast<size_t>(read->w) * read->h);
    for (int row = read->h - 1; row >= 0; row--) {
        const auto* pixels = reinterpret_cast<const Color32*>(static_cast<const uint8_t*>(read->pixels) +
                                                              static_cast<size_t>(read->pitch) * row);
        picture.pixels.insert(picture.pixels.end(), pixels, pixels + read->w);
    }
    if (hasInks) MixInks(picture);
    if (isJpeg) return Turned(std::move(picture), OrientationOf(bytes));
    return picture;
}

std::pair<int, int> Picture::SizeOfPng(std::string_view bytes) {
    const Claim claim = ReadPngHead(bytes);
    Check(claim, bytes, longestOfGpu);
    if (claim.width < 1 || claim.height < 1) Fail("it has no pixels");
    return {static_cast<int>(claim.width), static_cast<int>(claim.height)};
}

std::string Picture::EncodePng() const {
    Surface surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32),
                    SDL_FreeSurface);
    if (!surface) Fail("{}", SDL_GetError());
    const size_t rowBytes = sizeof(Color32) * width;
    CopyUpsideDown(reinterpret_cast<const uint8_t*>(pixels.data()), rowBytes,
                   static_cast<uint8_t*>(surface->pixels), surface->pitch, height, rowBytes);
    if (std::ranges::all_of(pixels, [](Color32 pixel) { return pixel.a == 255; }))
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGB24, 0));

    // The library writes into memory of a fixed size only; a PNG is at most a hundredth larger than its rows.
    std::string bytes((rowBytes + 1) * height / 100 * 101 + 4096, '\0');
    SDL_RWops* memory = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
    const bool written = memory && IMG_SavePNG_RW(surface.get(), memory, 0) == 0;
    bytes.resize(written ? SDL_RWtell(memory) : 0);
    if (memory) SDL_RWclose(memory);
    if (!written) Fail("{}", SDL_GetError());
    return bytes;
}

Picture Picture::Shrunk(int newWidth, int newHeight) const {
    Picture small(newWidth, newHeight);
    // Where the pixel of that number begins, in the large one.
    const auto begin = [](int number, int count, int large) {
        return static_cast<int>(static_cast<int64_t>(number) * large / count);
    };
    for (int y = 0; y < newHeight; y++) {
        const int bottom = begin(y, newHeight, height),
                  top = std::max(begin(y + 1, newHeight, height), bottom + 1);
        for (int x = 0; x < newWidth; x++) {
            const int left = begin(x, newWidth, width),
                      right = std::max(begin(x + 1, newWidth, width), left + 1);
            // What is clear has no colour.
            int64_t red = 0, green = 0, blue = 0, solid = 0;
            for (int row = bottom; row < top; row++) {
                for (int column = left; column < right; column++) {
                    const Color32 pixel = At(column, row);
                    red += pixel.r * pixel.a;
                    green += pixel.g * pixel.a;
                    blue += pixel.b * pixel.a;
                    solid += pixel.a;
                }
            }
            if (solid == 0) continue;
            const int64_t count = static_cast<int64_t>(top - bottom) * (right - left);
            const auto part = [&](int64_t sum) { return static_cast<uint8_t>((sum + solid / 2) / solid); };
            small.At(x, y) = {part(red), part(green), part(blue),
                              static_cast<uint8_t>((solid + count / 2) / count)};
        }
    }
    return small;
}

Picture Picture::Shrunk(float scale) const {
    const auto side = [scale](int length) {
        return std::max(1, static_cast<int>(static_cast<float>(length) * scale));
    };
    return Shrunk(side(width), side(height));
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
