#include "engine/drawing/font.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <memory>
#include <tuple>

#include <SDL2/SDL_ttf.h>

#include "engine/base/fail.h"
#include "engine/base/log.h"
#include "engine/base/utf8.h"
#include "engine/base/value.h"
#include "engine/scene/fields.h"

namespace engine {

namespace {

// Strokes grow by whole pixels only, so letters are drawn larger first.
constexpr int fineness = 2;
// In letters of this size, whole pixels are exact enough to measure a line.
constexpr float measuringSize = 256;
// Fonts stay open for each size in use, up to so many.
constexpr size_t mostOpen = 32;

using Letters = std::shared_ptr<TTF_Font>;

// Where the fonts of this machine are, by the names of their files.
const std::map<std::string, std::string>& Installed() {
    static const auto& installed = *new std::map<std::string, std::string>([] {
        std::map<std::string, std::string> found;
        const char* home = std::getenv("HOME");
        for (const std::string& folder :
             {std::string(home ? home : "") + "/.local/share/fonts", std::string("/usr/local/share/fonts"),
              std::string("/usr/share/fonts")}) {
            std::error_code none;
            for (const auto& entry : std::filesystem::recursive_directory_iterator(
                     folder, std::filesystem::directory_options::skip_permission_denied, none))
                found.emplace(entry.path().filename(), entry.path());
        }
        return found;
    }());
    return installed;
}

// Letters of so many pixels, or only the line around them when it has a thickness. Null when the font is not
// installed, or damaged.
Letters Open(const std::string& file, float size, int outline = 0) {
    // The library wants whole points, of which there are 72 in an inch, but any number of pixels in one.
    const auto resolution = static_cast<unsigned>(std::lround(size * 72));
    static auto& open = *new std::map<std::tuple<std::string, unsigned, int>, Letters>;
    const std::tuple key(file, resolution, outline);
    if (const auto found = open.find(key); found != open.end()) return found->second;

    const auto path = Installed().find(file);
    if (path == Installed().end()) return nullptr;
    if (!TTF_WasInit()) TTF_Init();
    TTF_Font* font = TTF_OpenFontDPI(path->second.c_str(), 1, resolution, resolution);
    if (!font) return nullptr;
    TTF_SetFontHinting(font, TTF_HINTING_NONE);
    TTF_SetFontOutline(font, outline);
    if (open.size() == mostOpen) open.clear();
    return open[key] = Letters(font, TTF_CloseFont);
}

// Ink on paper, a byte a pixel, the top row first.
class Sheet {
 public:
    Sheet(int width, int height)
        : width_(width), height_(height), ink_(static_cast<size_t>(width) * height) {}

    // Writes a text whose line begins there.
    void Write(const std::string& text, TTF_Font* letters, int x, int y) {
        const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> drawn(
            TTF_RenderUTF8_Blended(letters, text.c_str(), {255, 255, 255, 255}), SDL_FreeSurface);
        if (!drawn) return;  // it has no width
        const int outline = TTF_GetFontOutline(letters), left = x - outline,
                  top = y - TTF_FontAscent(letters) + outline;
        for (int row = std::max(0, -top); row < std::min(drawn->h, height_ - top); row++) {
            const auto* from = static_cast<const uint8_t*>(drawn->pixels) + row * drawn->pitch;
            uint8_t* to = &ink_[static_cast<size_t>(top + row) * width_];
            for (int column = std::max(0, -left); column < std::min(drawn->w, width_ - left); column++)
                to[left + column] = std::max(to[left + column], from[4 * column + 3]);
        }
    }

    // The same in white, and smaller.
    Picture Shrink() const {
        Picture picture(width_ / fineness, height_ / fineness, {255, 255, 255, 0});
        for (int y = 0; y < picture.height; y++) {
            for (int x = 0; x < picture.width; x++) {
                int sum = 0;
                for (int i = 0; i < fineness * fineness; i++)
                    sum += ink_[static_cast<size_t>(y * fineness + i / fineness) * width_ + x * fineness +
                                i % fineness];
                picture.At(x, picture.height - 1 - y).a = static_cast<uint8_t>(sum / (fineness * fineness));
            }
        }
        return picture;
    }

 private:
    int width_, height_;
    std::vector<uint8_t> ink_;
};

struct FontFile {
    std::vector<std::string> files;
    float weight = 0;

    FIELDS(files, weight)
};

Ref<Asset> ReadFont(std::string_view bytes, const std::string& path) {
    FontFile file;
    ReadRecord(file, ReadJson(bytes), path);
    return new Font(std::move(file.files), file.weight);
}
ASSET(Font, ReadFont, ".font");

}  // namespace

Font::Font(std::vector<std::string> files, float weight) : files_(std::move(files)), weight_(weight) {
    std::erase_if(files_, [](const std::string& file) {
        if (Open(file, measuringSize)) return false;
        LogWarning("The font {} is not installed: texts look different, or lack letters", file);
        return true;
    });
    if (files_.empty()) Fail("none of its fonts is installed");
    const Letters letters = Open(files_[0], measuringSize);
    ascent_ = static_cast<float>(TTF_FontAscent(letters.get())) / measuringSize;
    descent_ = static_cast<float>(-TTF_FontDescent(letters.get())) / measuringSize;
}

Ref<Font> Font::Default() { return Resources::Load<Font>("Font/Default"); }

std::string Font::FileOf(const std::string& name) {
    const auto found = Installed().find(name);
    return found == Installed().end() ? "" : found->second;
}

std::vector<Font::Run> Font::Divide(std::string_view line) const {
    std::vector<Run> runs;
    while (!line.empty()) {
        const std::string_view before = line;
        const char32_t character = TakeCharacter(line);
        const auto has = [&](const std::string& file) {
            return TTF_GlyphIsProvided32(Open(file, measuringSize).get(), character) != 0;
        };
        // What none has is shown as a box.
        const auto found = std::ranges::find_if(files_, has);
        const std::string& file = found == files_.end() ? files_[0] : *found;
        if (runs.empty() || runs.back().file != &file) runs.push_back({&file, ""});
        runs.back().text += before.substr(0, before.size() - line.size());
    }
    return runs;
}

float Font::Measure(std::string_view line) const {
    float length = 0;
    for (const Run& run : Divide(line)) {
        int width = 0;
        TTF_SizeUTF8(Open(*run.file, measuringSize).get(), run.text.c_str(), &width, nullptr);
        length += static_cast<float>(width) / measuringSize;
    }
    return length;
}

Font::Drawn Font::Draw(std::string_view line, float size) const {
    const float fine = size * fineness;
    const auto outline = static_cast<int>(std::lround(weight_ * fine));
    // Letters may reach a little beyond their line.
    const int margin = static_cast<int>(size / 8) + 2;
    const int above = static_cast<int>(std::ceil(ascent_ * size)) + margin,
              below = static_cast<int>(std::ceil(descent_ * size)) + margin,
              width = static_cast<int>(std::ceil(Measure(line) * size)) + 2 * margin;

    Sheet sheet(width * fineness, (above + below) * fineness);
    float at = static_cast<float>(margin * fineness);
    for (const Run& run : Divide(line)) {
        const auto x = static_cast<int>(std::lround(at));
        sheet.Write(run.text, Open(*run.file, fine).get(), x, above * fineness);
        if (outline > 0) sheet.Write(run.text, Open(*run.file, fine, outline).get(), x, above * fineness);
        at += Measure(run.text) * fine;
    }
    return {sheet.Shrink(), Vec2(margin, below)};
}

}  // namespace engine
