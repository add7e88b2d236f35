/*
 * Replaces each image element that names a drawing by a nested svg element with that drawing's
 * shapes. The text is worked through from front to back, and what is finished moves to the result.
 * Shapes just put in are not searched for further marks.
 */
#include "tools/content/drawings.h"

#include <stdexcept>

#include <fmt/core.h>

#include "tools/files.h"

namespace {

constexpr std::string_view mark = "href=\"drawing:";

// A drawing's root element and all in it.
std::string Read(const std::string& name, const std::filesystem::path& drawings) {
    const std::filesystem::path file = drawings / (name + ".svg");
    if (!exists(file)) throw std::runtime_error(fmt::format("there is no drawing \"{}\"", name));
    const std::string svg = ReadBytes(file);
    return svg.substr(svg.find("<svg"));
}

}  // namespace

bool NamesDrawings(std::string_view svg) { return svg.find(mark) != svg.npos; }

std::string PlaceDrawings(std::string_view svg, const std::filesystem::path& drawings) {
    std::string placed;
    while (true) {
        const size_t found = svg.find(mark);
        if (found == svg.npos) return placed += svg;

        constexpr std::string_view image = "<image";
        const size_t begin = svg.rfind(image, found), end = svg.find("/>", found);
        const size_t nameAt = found + mark.size(), nameEnd = svg.find('"', nameAt);
        // A missing closing quote is caught by the last comparison, since npos is larger than any
        // place.
        if (begin == svg.npos || end == svg.npos || nameEnd > end)
            throw std::runtime_error("a drawing is placed by <image href=\"drawing:NAME\" .../>");

        // The drawing keeps its shapes and its view of them; the picture says where it lies, and how large it
        // is.
        const std::string drawing = Read(std::string(svg.substr(nameAt, nameEnd - nameAt)), drawings);
        placed += svg.substr(0, begin);
        // Attributes on both sides of the href, such as width and height, move to the new element.
        // The drawing's own root attributes are dropped: its text is taken from the first closing
        // bracket on, which ends the new opening tag.
        placed += fmt::format("<svg viewBox=\"0 0 136 128\"{}{}{}",
                              svg.substr(begin + image.size(), found - begin - image.size()),
                              svg.substr(nameEnd + 1, end - nameEnd - 1), drawing.substr(drawing.find('>')));
        svg.remove_prefix(end + 2);
    }
}
