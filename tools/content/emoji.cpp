/*
 * Finds the PNG picture of a character in the colour emoji font and writes it into SVG text as a
 * data URL. The character leads to a glyph number through the cmap table, the number to a place
 * through CBLC, and the place to the picture in CBDT. The font is read once and kept, and all else
 * is views into it, so a returned picture stays valid until the program ends.
 */
#include "tools/content/emoji.h"

#include <cstdint>
#include <stdexcept>

#include <fmt/core.h>

#include "engine/base/numbers.h"
#include "tools/files.h"

namespace {

constexpr const char* fontPath = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";

// Part of the font's file. All its numbers are big-endian, and all places in it are counted from the start of
// a table.
class Bytes {
 public:
    explicit Bytes(std::string_view bytes) : bytes_(bytes) {}

    Bytes From(size_t place) const {
        // A place right at the end is allowed and gives an empty part, from which any number then
        // fails to be read.
        if (place > bytes_.size()) throw std::runtime_error("the emoji font is damaged");
        return Bytes(bytes_.substr(place));
    }
    uint32_t Number(size_t place, size_t size) const {
        uint32_t number = 0;
        // The bytes 01 02 give 1 * 256 + 2 = 258. The cast keeps bytes from 128 up from turning
        // negative.
        for (char byte : Cut(place, size)) number = number << 8 | static_cast<uint8_t>(byte);
        return number;
    }
    uint32_t Short(size_t place) const { return Number(place, 2); }
    uint32_t Long(size_t place) const { return Number(place, 4); }
    std::string_view Cut(size_t place, size_t size) const {
        // substr shortens a cut that runs past the end instead of failing, so the length has to be
        // compared.
        std::string_view cut = From(place).bytes_.substr(0, size);
        if (cut.size() != size) throw std::runtime_error("the emoji font is damaged");
        return cut;
    }

 private:
    std::string_view bytes_;
};

[[noreturn]] void ThrowUnknownFormat() {
    throw std::runtime_error("the emoji font is of a kind that can't be read");
}

Bytes Table(std::string_view name) {
    static const std::string file = ReadBytes(fontPath);
    const Bytes font(file);
    const uint32_t tables = font.Short(4);
    for (uint32_t i = 0; i < tables; i++) {
        // The list of tables starts at byte 12 with 16 bytes for each: the name comes first, and
        // the place, counted from the file's start, at byte 8. The view returned runs on to the
        // end of the file, not of the table.
        const Bytes entry = font.From(12 + 16 * i);
        if (entry.Cut(0, 4) == name) return font.From(entry.Long(8));
    }
    ThrowUnknownFormat();
}

// The number of the character's glyph, or 0.
uint32_t FindGlyph(char32_t character) {
    constexpr uint32_t rangesOfAllCharacters = 12;
    const Bytes map = Table("cmap");
    const uint32_t parts = map.Short(2);
    for (uint32_t i = 0; i < parts; i++) {
        const Bytes part = map.From(map.Long(4 + 8 * i + 4));
        // The same characters may be mapped in several formats. Those in others are passed over.
        if (part.Short(0) != rangesOfAllCharacters) continue;
        const uint32_t ranges = part.Long(12);
        for (uint32_t r = 0; r < ranges; r++) {
            const Bytes range = part.From(16 + 12 * r);
            const uint32_t first = range.Long(0), last = range.Long(4), glyph = range.Long(8);
            // Glyphs run along with the characters: if a range starts at 1f9f0 with glyph 500,
            // 1f9f8 has glyph 508.
            if (character >= first && character <= last) return glyph + (character - first);
        }
    }
    return 0;
}

std::string Base64(std::string_view bytes) {
    constexpr char digits[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t i = 0; i < bytes.size(); i += 3) {
        uint32_t three = 0;
        for (size_t j = i; j < i + 3; j++)
            three = three << 8 | (j < bytes.size() ? static_cast<uint8_t>(bytes[j]) : 0);
        for (int shift = 18; shift >= 0; shift -= 6) text += digits[three >> shift & 63];
    }
    // A single byte "M" first gives "TQAA". Two bytes are missing, so it ends as "TQ==". A length
    // divisible by 3 needs no sign.
    for (size_t missing = (3 - bytes.size() % 3) % 3; missing > 0; missing--)
        text[text.size() - missing] = '=';
    return text;
}

}  // namespace

std::string_view EmojiPicture(char32_t character) {
    constexpr uint32_t longOffsets = 1, smallMetricsAndPng = 17;
    const uint32_t glyph = FindGlyph(character);

    // One table tells where in the other each picture lies, for ranges of glyphs.
    const Bytes places = Table("CBLC");
    // Takes the first size of pictures that the font lists, and no other.
    const Bytes list = places.From(places.Long(8));
    const uint32_t ranges = places.Long(16);
    // Glyph 0 stands for a missing character, so it skips the search and ends at the error below.
    for (uint32_t i = 0; glyph != 0 && i < ranges; i++) {
        const Bytes entry = list.From(8 * i);
        const uint32_t first = entry.Short(0), last = entry.Short(2);
        if (glyph < first || glyph > last) continue;

        const Bytes range = list.From(entry.Long(4));
        if (range.Short(0) != longOffsets || range.Short(2) != smallMetricsAndPng) ThrowUnknownFormat();
        // The places follow 8 bytes of header, 4 bytes each. For glyph 12 in a range from 10, they
        // are at 16 and 20. The next glyph's place is the end of this one, and two equal places
        // mean that it has no picture.
        const uint32_t begin = range.Long(8 + 4 * (glyph - first)),
                       end = range.Long(8 + 4 * (glyph - first) + 4);
        if (begin == end) break;
        const Bytes picture = Table("CBDT").From(range.Long(4) + begin);
        constexpr uint32_t metrics = 5;
        // The metrics are followed by the length in 4 bytes, and then by the PNG itself.
        return picture.Cut(metrics + 4, picture.Long(metrics));
    }
    throw std::runtime_error(fmt::format("there is no emoji {:x}", static_cast<uint32_t>(character)));
}

std::string PlaceEmoji(std::string_view svg) {
    constexpr std::string_view mark = "href=\"emoji:";
    std::string placed;
    while (true) {
        const size_t found = svg.find(mark);
        if (found == svg.npos) return placed += svg;
        placed += svg.substr(0, found);
        svg.remove_prefix(found + mark.size());

        const std::string_view name = svg.substr(0, svg.find('"'));
        // The number is hexadecimal, without a prefix: "1f9f8" is 129528.
        const auto character = engine::ReadNumber<uint32_t>(name, 16);
        if (!character) throw std::runtime_error(fmt::format("\"{}\" is no character's number", name));
        placed += "href=\"data:image/png;base64," + Base64(EmojiPicture(*character));
        // Only the name is skipped. Its closing quote is still in the text and ends the new href.
        svg.remove_prefix(name.size());
    }
}
